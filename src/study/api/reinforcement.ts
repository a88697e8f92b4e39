import { queryOptions } from "@tanstack/react-query";
import { invokeFunction, type Payload } from "@/api/localApi";
import { queryKeys } from "@/api/queryKeys";
import { QuotaError } from "@/api/quotaError";
import { maybe } from "@/api/readLike";
import { asErrorLike } from "@/api/serviceError";
import { unwrapServiceReply } from "@/api/serviceReply";
import { write } from "@/api/write";

const MAX_QUESTIONS = 15;

const preview = {
  canStart: false,
  stats: maybe({
    /** Questions that are ready for the round. */
    availableQuestionCount: 0,
    /** Words of the round for which the bank lacks questions; the backend has noted them. */
    wordsNeedingSupply: 0,
  }),
};

interface ReinforcementStart {
  ok: boolean;
  /** The new quiz round, as its address names it. */
  ref: string;
}

const usage = {
  /** False: the membership has no daily quota. */
  limited: false,
  remaining: 0,
};
export type ReinforcementUsage = typeof usage;

/** How a question's options are labelled and laid out; each field has an older twin. */
export const optionDisplayFields = maybe({
  option_display_config: maybe({ label_style: "", label_mode: "", layout: "", layout_mode: "" }),
});
export type OptionDisplayFields = typeof optionDisplayFields;

/** Questions come from several generations of the bank, so that most fields have an older twin. */
const practiceQuestion = maybe({
  ...optionDisplayFields,
  id: "",
  question_id: "",
  question_snapshot_ref: "",
  /** In the order shown. */
  shuffled_options: [""],
  options: [""],
  correct_answer: "",
  correct_option: "",
  rendered_stem: "",
  prompt: "",
  /** Stem and options as one text, for the AI. */
  rendered_question_text: "",
  explanation: "",
  semantic_kind: "",
  effective_question_type: maybe({ semantic_kind: "", stable_key: "", display_name: "" }),
  skill_type: "",
  template_id: "",
  question_type: "",
  question_type_display: "",
  option_label_mode: "",
  option_layout_mode: "",
  invalid_for_render: false,
  word_text: "",
  word: "",
});
export type ReinforcementPracticeQuestion = typeof practiceQuestion;

const resultSummary = { total_count: 0, correct_count: 0, wrong_count: 0, skipped_count: 0 };
export type ReinforcementResultSummary = typeof resultSummary;

const practiceSession = {
  /** "completed" for a finished round. */
  status: "",
  result_summary: resultSummary as Partial<ReinforcementResultSummary> | null,
  questions: [practiceQuestion],
  session_id: "",
  /** The review round whose words are practised. */
  review_run_id: "",
};
export type ReinforcementSession = typeof practiceSession;

export interface ReinforcementAnswer {
  question_id: string;
  question_snapshot_ref: string;
  /** Null when skipped. */
  selected_answer: string | null;
  /** The letter of the option's place in the order shown; "x" when skipped. */
  selected_option_ref: string;
  correct: boolean;
  skipped: boolean;
}

const practiceResult = { ok: false, result_summary: practiceSession.result_summary };

export class ReinforcementError extends QuotaError {
  override name = "ReinforcementError";
  readonly membershipRequired = this.data.membership_required === true;
}

const isLimitError = (error: unknown, limit: string) => {
  const { reason, feature } = asErrorLike(error);
  return reason === `${limit}_reached` || feature === limit;
};

export const isQuestionLimitError = (error: unknown): boolean =>
  isLimitError(error, "daily_reinforcement_limit");

export const isRoundsLimitError = (error: unknown): boolean =>
  isLimitError(error, "daily_reinforcement_rounds_limit");

/** An inner `ok` of false is no error here: a refused start has a text of its own. */
async function callReinforcement<T extends object>(
  name: string,
  payload: Payload,
  example?: T,
): Promise<Partial<T>> {
  try {
    return unwrapServiceReply(await invokeFunction(name, payload), example);
  } catch (error) {
    throw new ReinforcementError(error, `${name} failed`);
  }
}

/** Looks what the question bank has for a review round, or starts a quiz with it. */
const getReviewQuestionBankPractice = <T extends object>(
  reviewRunId: string,
  email: string,
  previewOnly: boolean,
  example?: T,
) =>
  callReinforcement<T>(
    "getReviewQuestionBankPractice",
    { reviewRunId, previewOnly, maxQuestions: MAX_QUESTIONS, user_email: email },
    example,
  );

/** A question that the backend could not answer has no answer. */
async function answered<T extends object>(reply: Promise<Partial<T & { ok: boolean }>>) {
  const content = await reply;
  if (content.ok === false) throw new ReinforcementError({ data: content }, "");
  return content as Partial<T>;
}

export const reinforcementPreviewQuery = (reviewRunId: string, email: string) =>
  queryOptions({
    queryKey: ["reinforcementPreview", email, reviewRunId],
    queryFn: () => answered(getReviewQuestionBankPractice(reviewRunId, email, true, preview)),
  });

/** Gives the reference of the new quiz round, or null when the bank has no questions. */
export const quizStartWrite = (reviewRunId: string, email: string) =>
  write(async () => {
    const start = getReviewQuestionBankPractice<ReinforcementStart>(reviewRunId, email, false);
    const reply = await start;
    // A limit may be told inside a success, too. It is no lack of questions.
    const refusal = new ReinforcementError({ data: reply }, "");
    if (isQuestionLimitError(refusal) || isRoundsLimitError(refusal)) throw refusal;
    return reply.ok && reply.ref ? reply.ref : null;
  });

export const reinforcementUsageQuery = (email: string) =>
  queryOptions({
    queryKey: ["reinforcementUsage", email],
    queryFn: () =>
      answered(callReinforcement("getDailyReinforcementUsage", { user_email: email }, usage)),
  });

async function getReinforcementSessionByRef(
  ref: string,
  email: string,
): Promise<Partial<ReinforcementSession> | null> {
  const session = await callReinforcement(
    "getReinforcementSessionByRef",
    { ref, user_email: email },
    { ok: true, ...practiceSession },
  );
  return session.ok !== false && (session.status || session.questions) ? session : null;
}

/** Null when there is no such round. The texts of its questions are those of the locale. */
export const reinforcementSessionQuery = (ref: string, email: string, locale: string) =>
  queryOptions({
    queryKey: [...queryKeys.reviewReinforcementSession(ref), email, locale],
    queryFn: () => getReinforcementSessionByRef(ref, email),
    // Each visit asks anew, since the round may be finished; but nothing changes under a player.
    staleTime: Infinity,
    gcTime: 0,
  });

export const quizResultWrite = (sessionId: string, email: string) =>
  write(async (answers: readonly ReinforcementAnswer[]) => {
    // Sent again, it finds the result that is stored already.
    const reply = await callReinforcement(
      "submitReviewReinforcementResult",
      { sessionId, answers, user_email: email },
      practiceResult,
    );
    // Says no more than the reply does: a limit without a message has a text of its own.
    if (reply.ok !== true) throw new ReinforcementError({ data: reply }, "");
    return reply;
  });
