import { useState } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type {
  ReinforcementPracticeQuestion,
  ReinforcementResult,
  ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";
import { filterRenderableQuestions } from "./practiceQuestion";
import { QuestionPlayer } from "./QuestionPlayer";
import { ReinforcementResultCard, type NextRound } from "./ReinforcementResultCard";

interface ReviewReinforcementPracticeProps extends NextRound {
  practice: { questions: ReinforcementPracticeQuestion[] | undefined; session_id: string };
  /** The round's reference. */
  sessionRef: string;
  /** The backend has the answers already, though its reply never came. */
  onAlreadySubmitted: () => void;
}

/** A quiz from its first question to its result. */
export function ReviewReinforcementPractice({
  practice,
  sessionRef,
  onAlreadySubmitted,
  ...nextRound
}: ReviewReinforcementPracticeProps) {
  const { t } = useI18n();
  const [questions] = useState(() => filterRenderableQuestions(practice.questions));
  const [finished, setFinished] = useState<{
    result: Partial<ReinforcementResult>;
    totals: ReinforcementResultSummary;
  } | null>(null);

  if (finished) {
    return (
      <ReinforcementResultCard
        result={finished.result}
        fallbackTotals={finished.totals}
        sessionRef={sessionRef}
        {...nextRound}
      />
    );
  }
  if (questions.length === 0) {
    return (
      <StatusCard
        title={t("review.reinforcement.noQuestionsAvailable")}
        actions={
          <Button asChild>
            <Link to="/review">{t("common.back")}</Link>
          </Button>
        }
      />
    );
  }
  return (
    <QuestionPlayer
      questions={questions}
      sessionId={practice.session_id}
      onFinished={(result, totals) => setFinished({ result, totals })}
      onAlreadySubmitted={onAlreadySubmitted}
    />
  );
}
