import { randomBytes } from "node:crypto";
import { text } from "../../readers";
import type { UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { Context, FunctionTable, Payload } from "../types";
import {
  addAnswer,
  attempts,
  type ChallengeAttempt,
  findUser,
  newAttempt,
  publicQuestions,
  requireOpenSet,
  requireSet,
} from "./challengeRecords";
import { person, resultOf } from "./challengeResults";

/** Play without an account, and what becomes of the result. */
export const anonymousChallengeFunctions: FunctionTable = {
  startAnonymousChallenge: (payload, context) => {
    const set = requireOpenSet(context, payload.set_token);
    const anon_token = newToken();
    const ref = text(payload.ref);
    attempts(context).create(newAttempt(set.set_token, { anon_token, ref }));
    const questions = publicQuestions(set);
    return { anon_token, questions, total_count: questions.length };
  },

  submitAnonymousAnswer: (payload, context) => {
    const attempt = anonymousAttempt(context, payload);
    const { questions } = requireOpenSet(context, attempt.set_token);
    const question = questions.find(({ question_id }) => question_id === text(payload.question_id));
    const option = OPTION_LETTERS.indexOf(text(payload.selected_option_ref) || "-");
    const updated = addAnswer(context, attempt, payload, question?.options[option] ?? "");
    const next = questions.findIndex(
      ({ question_id }) => !updated.answers.some((answer) => answer.question_id === question_id),
    );
    return { next_index: next === -1 ? null : next };
  },

  completeAnonymousChallenge: (payload, context) => {
    attempts(context).update(anonymousAttempt(context, payload).id, { completed: true });
  },

  claimAnonymousResult: (payload, context) => {
    const attempt = anonymousAttempt(context, payload);
    if (!attempt.completed) throw new Refusal(409, { error: "anonymous_attempt_not_completed" });
    if (attempt.user_email) throw new Refusal(409, { error: "anonymous_attempt_already_claimed" });
    const claimed_email = text(payload.email).toLowerCase();
    const claim_token = newToken();
    attempts(context).update(attempt.id, { claimed_email, claim_token });
    context.sendMail({
      to: claimed_email,
      template_key: "challenge_result",
      link: `/challenge-result?token=${encodeURIComponent(claim_token)}`,
    });
  },

  getChallengeClaimIntro: (payload, context) => {
    const { set, attempt } = claimedResult(context, payload);
    return {
      creator: person(context, set.creator_email),
      total_count: set.questions.length,
      has_account: findUser(context.world, attempt.claimed_email) !== undefined,
      email: attempt.claimed_email,
    };
  },

  getAnonymousChallengeResult: (payload, context) => {
    const user = context.requireUser();
    const { set, attempt } = claimedResult(context, payload);
    if (attempt.claimed_email !== user.email) {
      throw new Refusal(403, { error: "anonymous_attempt_not_yours" });
    }
    return resultOf(context, set, handOver(context, attempt, user));
  },
};

const OPTION_LETTERS = "abcdefghijklmnopqrstuvwxyz0123456789";

/** Ends in a sign that addresses must encode. */
const newToken = () => `${randomBytes(12).toString("base64url")}+`;

function anonymousAttempt(context: Context, { anon_token }: Payload): ChallengeAttempt {
  const token = text(anon_token);
  const attempt = token && attempts(context).find({ anon_token: token });
  if (!attempt) throw new Refusal(404, { error: "anonymous_attempt_not_found" });
  return attempt;
}

/** The result behind a player's own token or the one from the result e-mail. */
function claimedResult(context: Context, payload: Payload) {
  const attempt =
    attempts(context).find({ claim_token: text(payload.anon_token) }) ??
    anonymousAttempt(context, payload);
  if (!attempt.completed) throw new Refusal(409, { error: "anonymous_attempt_not_completed" });
  if (!attempt.claimed_email) throw new Refusal(409, { error: "anonymous_attempt_not_claimed" });
  return { attempt, set: requireSet(context, attempt.set_token) };
}

/** Only a learner's first score of a set counts. */
export function handOver(context: Context, attempt: ChallengeAttempt, user: UserRecord) {
  if (attempt.user_email) return attempt;
  const { set_token } = attempt;
  const earlier = attempts(context).find({ set_token, user_email: user.email, completed: true });
  const changes = { user_email: user.email, counted: !earlier };
  return attempts(context).update(attempt.id, changes) ?? attempt;
}
