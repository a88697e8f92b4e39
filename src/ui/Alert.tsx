import type { ReactNode } from "react";
import { cn } from "./cn";
import { TONE_ICONS, type Tone } from "./tones";

interface AlertProps {
  variant?: Tone;
  title?: ReactNode;
  /** Takes the place of the icon that belongs to the variant. */
  icon?: ReactNode;
  /** A small button at the end. */
  action?: ReactNode;
  className?: string;
  children?: ReactNode;
}

const TONES: Record<Tone, string> = {
  info: "[--tone:var(--info)]",
  success: "[--tone:var(--success)]",
  warning: "[--tone:var(--warning)]",
  destructive: "[--tone:var(--destructive)]",
};

export function Alert({ variant = "info", title, icon, action, className, children }: AlertProps) {
  const Icon = TONE_ICONS[variant];
  return (
    <div
      role={variant === "destructive" ? "alert" : "status"}
      className={cn(
        "flex flex-wrap items-center gap-x-3 gap-y-2.5 rounded-xl border border-(--tone)/25 bg-[color-mix(in_oklab,var(--tone)_7%,var(--card))] px-4 py-3 text-sm",
        TONES[variant],
        className,
      )}
    >
      <div className="flex min-w-0 flex-1 basis-48 items-start gap-2.5">
        <span aria-hidden className="mt-[0.15em] text-(--tone) [&_svg]:size-4.5">
          {icon ?? <Icon />}
        </span>
        <div className="min-w-0 flex-1">
          {title && <p className="font-medium">{title}</p>}
          {children && (
            <div className={cn(Boolean(title) && "text-muted-foreground")}>{children}</div>
          )}
        </div>
      </div>
      {action}
    </div>
  );
}
