import { useState } from "react";
import { asErrorLike, errorBody } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { getMembershipUpsellMessage } from "@/session/membershipUpsell";
import { readableMessage } from "@/session/readableMessage";
import type { ReinforcementAnswer, ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { explainReviewQuestion } from "@/study/api/reviewExplanation";
import { buildRenderedQuestionText, getCorrectOption, getQuestionId } from "./practiceQuestion";

export type Explanation =
  | { status: "loading" }
  | { status: "failed"; error: string }
  | { status: "ready"; text: string; isExpanded: boolean };

type Question = ReinforcementPracticeQuestion;

/** In every locale: the backend's instructions for the AI know this word. */
const SKIPPED_ANSWER = "跳过";

const getExplanationKey = (question: Question, answer: ReinforcementAnswer) =>
  `${getQuestionId(question)}::${answer.skipped ? "skipped" : answer.selected_answer}`;

const needsMembership = (error: unknown) =>
  getMembershipUpsellMessage(error) !== null &&
  (errorBody(error).feature ?? asErrorLike(error).feature) === "can_view_ai_explanation";

/** What the AI says about the answers of a round. It is asked once for each question and answer. */
export function useExplanations(sessionId: string, onMembershipRequired: () => void) {
  const { t } = useI18n();
  const [explanations, setExplanations] = useState<Record<string, Explanation | undefined>>({});

  const request = async (question: Question, answer: ReinforcementAnswer): Promise<Explanation> => {
    const text = await explainReviewQuestion({
      questionId: getQuestionId(question),
      practiceSessionId: sessionId,
      correctAnswer: getCorrectOption(question),
      selectedAnswer: answer.selected_answer ?? SKIPPED_ANSWER,
      renderedQuestionText: buildRenderedQuestionText(question),
    });
    return { status: "ready", text, isExpanded: true };
  };

  const describeFailure = (error: unknown): Explanation | undefined => {
    if (needsMembership(error)) {
      onMembershipRequired();
      return undefined;
    }
    const fallback = t("review.reinforcement.explanationFailed");
    return { status: "failed", error: readableMessage(error, fallback) };
  };

  return {
    getExplanation: (question: Question, answer: ReinforcementAnswer) =>
      explanations[getExplanationKey(question, answer)],

    /** Asks for an explanation that is not there, also after a failure. */
    toggleExplanation: async (question: Question, answer: ReinforcementAnswer) => {
      const key = getExplanationKey(question, answer);
      const put = (next: Explanation | undefined) =>
        setExplanations((current) => ({ ...current, [key]: next }));

      const shown = explanations[key];
      if (shown?.status === "ready") return put({ ...shown, isExpanded: !shown.isExpanded });
      put({ status: "loading" });
      return put(await request(question, answer).catch(describeFailure));
    },
  };
}
