import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";

export function ChallengeSpinner({ label }: { label?: string }) {
  const { t } = useI18n();
  return (
    <output className="flex animate-late-in flex-col items-center gap-3 py-24">
      <Spinner className="size-7 text-primary" />
      <span className={label ? "text-muted-foreground" : "sr-only"}>
        {label ?? t("common.loading")}
      </span>
    </output>
  );
}

/** A panel in the middle of a challenge page. */
export function ChallengePanel({ children }: { children: ReactNode }) {
  return (
    <section className="flex w-full animate-pop-in flex-col items-center gap-5 rounded-3xl border border-border bg-card px-5 py-8 text-center shadow-md sm:px-8">
      {children}
    </section>
  );
}

export function PanelIcon({ children }: { children: ReactNode }) {
  return (
    <span
      aria-hidden
      className="flex size-16 items-center justify-center rounded-full bg-secondary text-secondary-foreground [&_svg]:size-7"
    >
      {children}
    </span>
  );
}

export function BackHomeButton({ variant = "ghost" }: { variant?: "ghost" | "outline" }) {
  const { t } = useI18n();
  return (
    <Button asChild variant={variant}>
      <Link to="/">{t("challengeLanding.backHome")}</Link>
    </Button>
  );
}

interface ChallengeStatusCardProps {
  icon: ReactNode;
  text: string;
  onRetry?: () => void;
  /** Stands above the retry. */
  action?: ReactNode;
}

/** A challenge that cannot go on, and the ways out. */
export function ChallengeStatusCard({ icon, text, onRetry, action }: ChallengeStatusCardProps) {
  const { t } = useI18n();
  return (
    <ChallengePanel>
      <PanelIcon>{icon}</PanelIcon>
      <p className="text-lg text-balance">{text}</p>
      <div className="flex w-full max-w-60 flex-col gap-2">
        {action}
        {onRetry && (
          <Button variant="outline" onClick={onRetry}>
            {t("common.retry")}
          </Button>
        )}
        <BackHomeButton />
      </div>
    </ChallengePanel>
  );
}
