import { useState } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type {
  ReinforcementPracticeQuestion,
  ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";
import { filterRenderableQuestions } from "./practiceQuestion";
import { QuestionPlayer } from "./QuestionPlayer";

interface ReviewReinforcementPracticeProps {
  practice: { questions: ReinforcementPracticeQuestion[] | undefined; session_id: string };
  onFinished: (summary: ReinforcementResultSummary) => void;
  onAlreadySubmitted: () => void;
}

export function ReviewReinforcementPractice({
  practice,
  ...handlers
}: ReviewReinforcementPracticeProps) {
  const { t } = useI18n();
  const [questions] = useState(() => filterRenderableQuestions(practice.questions));

  if (questions.length > 0) {
    return <QuestionPlayer questions={questions} sessionId={practice.session_id} {...handlers} />;
  }
  return (
    <StatusCard
      title={
        <span className="font-sans text-lg font-medium">
          {t("review.reinforcement.noQuestionsAvailable")}
        </span>
      }
      actions={
        <Button asChild>
          <Link to="/review">{t("common.back")}</Link>
        </Button>
      }
    />
  );
}
