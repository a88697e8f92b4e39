import { randomBytes } from "node:crypto";
import { award } from "../../points";
import { list, text } from "../../readers";
import type { UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import { capabilityValue } from "../account/session";
import type { Context, FunctionTable } from "../types";
import { anonymousChallengeFunctions, handOver } from "./anonymousChallenges";
import {
  addAnswer,
  attempts,
  type ChallengeAttempt,
  type ChallengeSet,
  findUser,
  newAttempt,
  newShareToken,
  publicQuestions,
  requireOpenSet,
  requireSet,
  sets,
  shares,
} from "./challengeRecords";
import { creatorScore, person, scoreOf } from "./challengeResults";
import type { Question } from "./reinforcementQuestions";

const SECONDS_PER_QUIZ_QUESTION = 8;

export const challengesFunctions: FunctionTable = {
  createChallengeSet: (payload, context) => {
    const { email } = context.requireUser();
    const round = context.world
      .records("ReinforcementSession")
      .find({ ref: text(payload.ref), user_email: email, status: "completed" });
    if (!round) throw new Refusal(404, { error: "session_not_found" });
    const set_token = randomBytes(9).toString("base64url");
    const questions = list(round.questions) as Question[];
    sets(context).create({ set_token, creator_email: email, questions, revoked: false });
    const given = list(round.answers) as { question_id: string; selected_answer: string | null }[];
    attempts(context).create(
      newAttempt(set_token, {
        user_email: email,
        completed: true,
        is_creator_baseline: true,
        answers: given.map(({ question_id, selected_answer }) => ({
          question_id,
          selected_answer: selected_answer ?? "",
          elapsed_ms: SECONDS_PER_QUIZ_QUESTION * 1000,
        })),
      }),
    );
    return { set_token, url: `/c/${set_token}` };
  },

  createChallengeShareLink: (payload, context) => {
    const user = context.requireUser();
    const { set_token } = requireOpenSet(context, payload.set_token);
    const own = { set_token, user_email: user.email };
    const { share_token } =
      shares(context).find(own) ??
      shares(context).create({ ...own, share_token: newShareToken(), awarded: false });
    return {
      share_token,
      short_url: `/s${share_token}`,
      url: `/c/${set_token}?ref=${user.invite_code}`,
    };
  },

  recordChallengeShare: (payload, context) => {
    const { email } = context.requireUser();
    const share = shares(context).find({
      share_token: text(payload.share_token),
      user_email: email,
    });
    if (!share || share.awarded) return { awarded: false, amount: 0 };
    shares(context).update(share.id, { awarded: true });
    const amount = award(context.world, email, "share_challenge");
    return { awarded: amount > 0, amount };
  },

  publicChallengeSet: (payload, context) => {
    const share = shares(context).find({ share_token: text(payload.share_token).toLowerCase() });
    const set = requireSet(context, payload.set_token ?? share?.set_token);
    return {
      set: { set_token: set.set_token },
      ref: findUser(context.world, share?.user_email ?? null)?.invite_code ?? null,
      creator: person(context, set.creator_email),
      score: creatorScore(context, set),
      revoked: set.revoked,
    };
  },

  recordChallengeView: (payload, context) => {
    requireSet(context, payload.set_token);
  },

  startChallengeAttempt: (payload, context) => {
    const user = context.requireUser();
    const set = requireOpenSet(context, payload.set_token);
    const own = { set_token: set.set_token, user_email: user.email };
    const earlier = attempts(context).find(own);
    if (earlier?.completed) {
      const { is_creator_baseline } = earlier;
      return {
        already_completed: true,
        attempt: { is_creator_baseline, ...scoreOf(set, earlier) },
      };
    }
    if (!earlier) requireQuota(context, user);
    const attempt =
      earlier ??
      attempts(context).create(newAttempt(set.set_token, { ...own, ref: text(payload.ref) }));
    return {
      already_completed: false,
      attempt: { answers: attempt.answers.map(({ question_id }) => ({ question_id })) },
      questions: publicQuestions(set),
    };
  },

  submitChallengeAnswer: (payload, context) => {
    const set = requireOpenSet(context, payload.set_token);
    const attempt = ownAttempt(context, set);
    if (attempt.completed) throw new Refusal(409, { error: "challenge_attempt_completed" });
    addAnswer(context, attempt, payload, text(payload.selected_answer));
  },

  completeChallengeAttempt: (payload, context) => {
    const set = requireOpenSet(context, payload.set_token);
    const { set_token } = set;
    // Also once more: the first reply may have been lost.
    const attempt = ownAttempt(context, set);
    attempts(context).update(attempt.id, { completed: true });
    const inviter = context.world.records("User").find({ invite_code: attempt.ref });
    const invited = inviter && attempts(context).find({ set_token, user_email: inviter.email });
    const rival = invited?.completed ? invited : undefined;
    return {
      ...scoreOf(set, attempt),
      creator_score: rival ? scoreOf(set, rival) : creatorScore(context, set),
      opponent: {
        ...person(context, rival?.user_email ?? set.creator_email),
        is_inviter: rival !== undefined && !rival.is_creator_baseline,
      },
    };
  },

  ...anonymousChallengeFunctions,
};

/** What a registration from a claimed challenge result brings along. */
export interface ChallengeClaim {
  /** The address that the claim was mailed to; the registration is for no other. */
  email: string;
  /** Hands the result over to the new user. */
  finish(user: UserRecord): void;
}

/**
 * The open claim of a mailed claim token; null for any other token. A player's own token is none:
 * it does not prove that the claimed address is the player's.
 */
export function findChallengeClaim(token: string, context: Context): ChallengeClaim | null {
  const attempt = attempts(context).find({ claim_token: token });
  if (!attempt?.claimed_email) return null;
  return {
    email: attempt.claimed_email,
    finish: (user) => void handOver(context, attempt, user),
  };
}

function requireQuota(context: Context, user: UserRecord): void {
  const { world, today } = context;
  const limit = capabilityValue(world, user, "daily_challenge_limit");
  const midnight = new Date(`${today()}T00:00:00`).toISOString();
  const used = attempts(context)
    .filter({ user_email: user.email, is_creator_baseline: false })
    .filter(({ created_date }) => created_date >= midnight).length;
  if (typeof limit !== "number" || used < limit) return;
  throw new Refusal(403, {
    error: "daily_challenge_limit_reached",
    reason: "daily_challenge_limit_reached",
    feature: "daily_challenge_limit",
    limit,
    used,
  });
}

function ownAttempt(context: Context, { set_token }: ChallengeSet): ChallengeAttempt {
  const { email } = context.requireUser();
  const attempt = attempts(context).find({ set_token, user_email: email });
  if (!attempt) throw new Refusal(409, { error: "challenge_attempt_not_started" });
  return attempt;
}
