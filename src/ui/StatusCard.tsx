import type { ReactNode } from "react";
import { cn } from "./cn";
import { TONE_ICONS, type Tone } from "./tones";

interface StatusCardProps {
  tone?: Tone;
  /** Takes the place of the icon that belongs to the tone. */
  icon?: ReactNode;
  title: ReactNode;
  /** The text below the title. */
  children?: ReactNode;
  /** Buttons, the main one first. */
  actions?: ReactNode;
  className?: string;
}

const TONES: Record<Tone, string> = {
  info: "bg-secondary text-secondary-foreground",
  success: "bg-success/12 text-success",
  warning: "bg-warning/14 text-warning",
  destructive: "bg-destructive/10 text-destructive",
};

/** The outcome of something as a whole page: done, expired, not allowed, not found. */
export function StatusCard({
  tone = "info",
  icon,
  title,
  children,
  actions,
  className,
}: StatusCardProps) {
  const Icon = TONE_ICONS[tone];
  return (
    <div
      className={cn("flex min-h-[70dvh] w-full flex-1 items-center justify-center p-4", className)}
    >
      <div className="flex w-full max-w-md flex-col items-center rounded-3xl border border-border bg-card px-6 py-10 text-center shadow-md sm:px-10">
        <span
          aria-hidden
          className={cn(
            "flex size-16 items-center justify-center rounded-full [&_svg]:size-7",
            TONES[tone],
          )}
        >
          {icon ?? <Icon />}
        </span>
        <h1 className="mt-5 font-title text-2xl font-semibold">{title}</h1>
        {children && <div className="mt-2 text-balance text-muted-foreground">{children}</div>}
        {actions && <div className="mt-8 flex w-full flex-col gap-3 [&>*]:w-full">{actions}</div>}
      </div>
    </div>
  );
}
