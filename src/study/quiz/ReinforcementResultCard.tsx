import { ArrowRight, BookOpen, Mic } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { ReinforcementResultSummary } from "@/study/api/reinforcement";
import { percentOf } from "@/study/challenge/score";
import { RoundResult } from "@/study/round/RoundResult";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { ChallengeShareButton } from "./ChallengeShareButton";

interface ReinforcementResultCardProps {
  summary: Partial<ReinforcementResultSummary> | null | undefined;
  /** The round's reference. */
  sessionRef: string;
  onContinue: () => void;
  continuing: boolean;
}

const TILES: { field: keyof ReinforcementResultSummary; labelKey: MessageKey; look: string }[] = [
  { field: "total_count", labelKey: "review.reinforcement.totalQuestions", look: "bg-muted" },
  {
    field: "correct_count",
    labelKey: "review.reinforcement.correctCount",
    look: "bg-success/10 text-success",
  },
  {
    field: "wrong_count",
    labelKey: "review.reinforcement.wrongCount",
    look: "bg-destructive/8 text-destructive",
  },
  {
    field: "skipped_count",
    labelKey: "review.reinforcement.skippedCount",
    look: "bg-warning/10 text-warning",
  },
];

export function ReinforcementResultCard({
  summary,
  sessionRef,
  onContinue,
  continuing,
}: ReinforcementResultCardProps) {
  const { t } = useI18n();
  const count = (field: keyof ReinforcementResultSummary) => summary?.[field] ?? 0;
  const total = count("total_count");
  const correct = count("correct_count");

  return (
    <RoundResult
      title={t("review.reinforcement.completeTitle")}
      percent={percentOf(correct, total)}
      percentLabel={t("review.reinforcement.correctCount")}
      score={
        <>
          {correct}
          <span className="text-xl text-muted-foreground"> / {total}</span>
        </>
      }
      caption={t("review.reinforcement.completeSubtitle")}
      counts={TILES.map(({ field, labelKey, look }) => ({
        label: t(labelKey),
        count: count(field),
        look,
      }))}
    >
      <div className="grid w-full gap-3 sm:grid-cols-2">
        <Button
          size="lg"
          busy={continuing}
          // An option of the next quiz comes to the same place.
          onClick={singly(onContinue, IMPATIENT_PRESS_MS)}
        >
          {t("review.reinforcement.continueButton")}
          <ArrowRight aria-hidden />
        </Button>
        <Button asChild size="lg" variant="outline">
          <Link to="/voice">
            <Mic aria-hidden />
            {t("review.reinforcement.practiceSpeakingButton")}
          </Link>
        </Button>
        <Button asChild size="lg" variant="outline">
          <Link to="/learn">
            <BookOpen aria-hidden />
            {t("review.reinforcement.learnNewWordsButton")}
          </Link>
        </Button>
        <ChallengeShareButton sessionRef={sessionRef} total={total} correct={correct} />
      </div>
    </RoundResult>
  );
}
