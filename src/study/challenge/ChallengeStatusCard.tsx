import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { StatusCard } from "@/ui/StatusCard";
import { keepDashes } from "./keepDashes";

/** For a button whose text may need two lines on a narrow phone. */
export const LONG_LABEL = "h-auto min-h-11 px-4 py-2.5 leading-snug text-balance";

/** A panel in the middle of a challenge page. */
export function ChallengePanel({ children }: { children: ReactNode }) {
  return (
    <section className="my-auto flex w-full animate-pop-in flex-col items-center gap-5 rounded-3xl border border-border bg-card px-5 py-8 text-center wrap-anywhere shadow-md sm:px-8">
      {children}
    </section>
  );
}

export function PanelIcon({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <span
      aria-hidden
      className={cn(
        "flex size-16 items-center justify-center rounded-full bg-secondary text-secondary-foreground [&_svg]:size-7",
        className,
      )}
    >
      {children}
    </span>
  );
}

interface PanelTitleProps {
  title: string;
  text?: string | undefined;
}

export function PanelTitle({ title, text }: PanelTitleProps) {
  return (
    <div className="flex flex-col gap-1.5">
      <h2 className="font-title text-2xl font-semibold">{title}</h2>
      {text && <p className="text-balance break-keep text-muted-foreground">{keepDashes(text)}</p>}
    </div>
  );
}

/** `only`: there is no other way on. */
export function BackHomeButton({ only = false }: { only?: boolean }) {
  const { t } = useI18n();
  return (
    <Button asChild variant={only ? "outline" : "ghost"}>
      <Link to="/">{t("challengeLanding.backHome")}</Link>
    </Button>
  );
}

interface ChallengeStatusCardProps {
  icon: ReactNode;
  text: string;
  onRetry?: () => void;
  action?: ReactNode;
}

/** A challenge that cannot go on, and the ways out. */
export function ChallengeStatusCard({ icon, text, onRetry, action }: ChallengeStatusCardProps) {
  return (
    <StatusCard
      icon={icon}
      onRetry={onRetry}
      actions={
        <>
          {action}
          <BackHomeButton only={!action && !onRetry} />
        </>
      }
    >
      {text}
    </StatusCard>
  );
}
