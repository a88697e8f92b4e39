import { queryOptions } from "@tanstack/react-query";
import { invokeFunction, type Payload } from "@/api/localApi";
import { queryKeys } from "@/api/queryKeys";
import { asErrorLike } from "@/api/serviceError";
import { unwrapServiceReply } from "@/api/serviceReply";
import { QuotaError } from "./quotaError";

const MAX_QUESTIONS = 15;

interface ReinforcementPreview {
  canStart: boolean;
  stats: {
    /** Questions that are ready for the round. */
    availableQuestionCount?: number | null;
    /** Words of the round for which the bank lacks questions; the backend has noted them. */
    wordsNeedingSupply?: number | null;
  };
}

interface ReinforcementStart {
  ok: boolean;
  /** The new quiz round, as its address names it. */
  ref: string;
}

export interface ReinforcementUsage {
  /** False: the membership has no daily quota. */
  limited: boolean;
  remaining: number;
}

/** How a question's options are labelled and laid out; each field has an older twin. */
export interface OptionDisplayFields {
  option_display_config?: {
    label_style?: string | null;
    label_mode?: string | null;
    layout?: string | null;
    layout_mode?: string | null;
  } | null;
}

/** Questions come from several generations of the bank, so that most fields have an older twin. */
export interface ReinforcementPracticeQuestion extends OptionDisplayFields {
  id?: string | null;
  question_id?: string | null;
  question_snapshot_ref?: string | null;
  /** In the order shown. */
  shuffled_options?: string[] | null;
  options?: string[] | null;
  correct_answer?: string | null;
  correct_option?: string | null;
  rendered_stem?: string | null;
  prompt?: string | null;
  /** Stem and options as one text, for the AI. */
  rendered_question_text?: string | null;
  explanation?: string | null;
  semantic_kind?: string | null;
  effective_question_type?: {
    semantic_kind?: string | null;
    stable_key?: string | null;
    display_name?: string | null;
  } | null;
  skill_type?: string | null;
  template_id?: string | null;
  question_type?: string | null;
  question_type_display?: string | null;
  option_label_mode?: string | null;
  option_layout_mode?: string | null;
  invalid_for_render?: boolean | null;
  word_text?: string | null;
  word?: string | null;
}

export interface ReinforcementResultSummary {
  total_count: number;
  correct_count: number;
  wrong_count: number;
  skipped_count: number;
}

export interface ReinforcementSession {
  /** "completed" for a finished round. */
  status: string;
  result_summary: Partial<ReinforcementResultSummary> | null;
  questions: ReinforcementPracticeQuestion[];
  session_id: string;
  /** The review round whose words are practised. */
  review_run_id: string;
}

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

export interface ReinforcementResult {
  ok: boolean;
  result_summary: Partial<ReinforcementResultSummary> | null;
}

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
): Promise<Partial<T>> {
  try {
    return unwrapServiceReply<T>(await invokeFunction(name, payload));
  } catch (error) {
    throw new ReinforcementError(error, `${name} failed`);
  }
}

/** Looks what the question bank has for a review round, or starts a quiz with it. */
const getReviewQuestionBankPractice = <T extends object>(
  reviewRunId: string,
  email: string,
  previewOnly: boolean,
) =>
  callReinforcement<T>("getReviewQuestionBankPractice", {
    reviewRunId,
    previewOnly,
    maxQuestions: MAX_QUESTIONS,
    user_email: email,
  });

export const reinforcementPreviewQuery = (reviewRunId: string, email: string) =>
  queryOptions({
    queryKey: ["reinforcementPreview", email, reviewRunId],
    queryFn: () => getReviewQuestionBankPractice<ReinforcementPreview>(reviewRunId, email, true),
  });

/** The reference of the new quiz round, or null when the bank has no questions. */
export async function startReinforcement(
  reviewRunId: string,
  email: string,
): Promise<string | null> {
  const { ok, ref } = await getReviewQuestionBankPractice<ReinforcementStart>(
    reviewRunId,
    email,
    false,
  );
  return ok && ref ? ref : null;
}

export const reinforcementUsageQuery = (email: string) =>
  queryOptions({
    queryKey: ["reinforcementUsage", email],
    queryFn: () =>
      callReinforcement<ReinforcementUsage>("getDailyReinforcementUsage", { user_email: email }),
  });

async function getReinforcementSessionByRef(
  ref: string,
  email: string,
): Promise<Partial<ReinforcementSession> | null> {
  const session = await callReinforcement<ReinforcementSession & { ok: boolean }>(
    "getReinforcementSessionByRef",
    { ref, user_email: email },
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

export async function submitReviewReinforcementResult(
  sessionId: string,
  answers: readonly ReinforcementAnswer[],
  email: string,
): Promise<Partial<ReinforcementResult>> {
  const reply = await callReinforcement<ReinforcementResult>("submitReviewReinforcementResult", {
    sessionId,
    answers,
    user_email: email,
  });
  // Says no more than the reply does: a limit without a message has a text of its own.
  if (reply.ok !== true) throw new ReinforcementError({ data: reply }, "");
  return reply;
}
