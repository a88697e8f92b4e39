import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type {
  ReinforcementPracticeQuestion,
  ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { filterRenderableQuestions } from "./practiceQuestion";
import { QuestionPlayer } from "./QuestionPlayer";
import { QuizNotice } from "./QuizNotice";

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
  const [questions] = useState(() => filterRenderableQuestions(practice.questions ?? []));
  return questions.length > 0 ? (
    <QuestionPlayer questions={questions} sessionId={practice.session_id} {...handlers} />
  ) : (
    <QuizNotice>{t("review.reinforcement.noQuestionsAvailable")}</QuizNotice>
  );
}
