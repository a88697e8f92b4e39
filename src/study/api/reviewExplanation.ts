import { callService } from "@/api/serviceReply";

interface ExplanationRequest {
  questionId: string | undefined;
  /** The quiz round; a challenge has none. */
  practiceSessionId?: string | undefined;
  correctAnswer: string;
  selectedAnswer: string;
  renderedQuestionText: string;
}

/** What the AI says about an answer, as markdown. Errors pass unchanged: some offer a membership. */
export async function explainReviewQuestion(request: ExplanationRequest): Promise<string> {
  const { content } = await callService(
    "explainReviewQuestion",
    {
      question_id: request.questionId,
      practice_session_id: request.practiceSessionId,
      correct_answer: request.correctAnswer,
      selected_answer: request.selectedAnswer,
      rendered_question_text: request.renderedQuestionText,
    },
    { content: "" },
  );
  if (!content) throw new Error("explain_review_question_failed");
  return content;
}
