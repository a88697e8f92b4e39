import { invokeFunction } from "@/api/localApi";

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
  const reply = await invokeFunction<{ content?: string; data?: { content?: string } } | null>(
    "explainReviewQuestion",
    {
      question_id: request.questionId,
      practice_session_id: request.practiceSessionId,
      correct_answer: request.correctAnswer,
      selected_answer: request.selectedAnswer,
      rendered_question_text: request.renderedQuestionText,
    },
  );
  const text = reply?.data?.content || reply?.content;
  if (!text) throw new Error("explain_review_question_failed");
  return text;
}
