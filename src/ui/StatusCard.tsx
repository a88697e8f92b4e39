import { RotateCw } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "./Button";
import { cn } from "./cn";
import { TONE_ICONS, type Tone } from "./tones";

interface StatusCardProps {
  tone?: Tone;
  /** Takes the place of the icon that belongs to the tone. */
  icon?: ReactNode;
  title?: ReactNode;
  /** The text below the title, or all there is to say. */
  children?: ReactNode;
  onRetry?: (() => void) | undefined;
  /** Further buttons, the main one first. */
  actions?: ReactNode;
  /** Stands alone in the window, without a layout around it. */
  alone?: boolean;
}

const TONES: Record<Tone, string> = {
  info: "bg-secondary text-secondary-foreground",
  success: "bg-success/12 text-success",
  warning: "bg-warning/14 text-warning",
  destructive: "bg-destructive/10 text-destructive",
};

/** The outcome of something as a whole page: done, expired, not allowed, not found. */
export function StatusCard(props: StatusCardProps) {
  const { tone = "info", icon, title, children, onRetry, actions, alone = false } = props;
  const { t } = useI18n();
  const Icon = TONE_ICONS[tone];
  const Frame = alone ? "main" : "div";
  return (
    <Frame
      className={cn(
        "flex w-full flex-1 items-center justify-center",
        alone ? "min-h-dvh p-4" : "min-h-[70dvh] py-4",
      )}
    >
      <div className="flex w-full max-w-md flex-col items-center rounded-3xl border border-border bg-card px-6 py-10 text-center wrap-anywhere shadow-md sm:px-10">
        <span
          aria-hidden
          className={cn(
            "flex size-16 items-center justify-center rounded-full [&_svg]:size-7",
            TONES[tone],
          )}
        >
          {icon ?? <Icon />}
        </span>
        {title && <h1 className="mt-5 font-title text-2xl font-semibold">{title}</h1>}
        {children && (
          <div
            className={cn(
              "w-full break-keep [&,&_p]:text-balance",
              title ? "mt-2 text-muted-foreground" : "mt-5 text-lg",
            )}
          >
            {children}
          </div>
        )}
        {(onRetry || actions) && (
          <div className="mt-8 flex w-full flex-col gap-3 [&>*]:w-full">
            {onRetry && (
              <Button onClick={onRetry}>
                <RotateCw aria-hidden />
                {t("common.retry")}
              </Button>
            )}
            {actions}
          </div>
        )}
      </div>
    </Frame>
  );
}
