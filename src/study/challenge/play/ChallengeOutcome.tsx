import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { challengePath } from "../challengePaths";
import { BackHomeButton, ChallengePanel, PanelIcon, PanelTitle } from "../ChallengeStatusCard";
import { ChallengeAttemptStats } from "../ScoreStats";

interface ChallengeOutcomeProps {
  setToken: string;
  icon: ReactNode;
  title: string;
  /** Below the title. */
  text?: string;
  score: {
    correct_count?: number | null;
    total_count?: number | null;
    duration_ms?: number | null;
  };
  /** Below the score. */
  children?: ReactNode;
}

/** A finished attempt, now or earlier. */
export function ChallengeOutcome(props: ChallengeOutcomeProps) {
  const { setToken, icon, title, text, score, children } = props;
  const { t } = useI18n();
  return (
    <ChallengePanel>
      <PanelIcon className="bg-warning/14 text-warning">{icon}</PanelIcon>
      <PanelTitle title={title} text={text} />
      <ChallengeAttemptStats
        correct={score.correct_count}
        total={score.total_count}
        durationMs={score.duration_ms}
      />
      {children}
      <div className="flex w-full max-w-72 flex-col gap-2">
        <Button asChild variant="outline">
          <Link to={challengePath(setToken)}>{t("challengePlay.viewChallengeSet")}</Link>
        </Button>
        <BackHomeButton />
      </div>
    </ChallengePanel>
  );
}
