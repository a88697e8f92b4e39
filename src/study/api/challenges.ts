import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import type { Payload } from "@/api/localApi";
import { maybe } from "@/api/readLike";
import { RequestError } from "@/api/request";
import { asErrorLike, errorBody, toServiceError } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import { getPublicWebOrigin } from "@/platform/shell";
import { getTimeZone } from "@/platform/timeZone";
import { optionDisplayFields } from "./reinforcement";

/** Someone on a challenge's public pages; the name may be empty, the code never is. */
export const challengePerson = maybe({ display_name: "", short_code: "" });
export type ChallengePerson = typeof challengePerson;

const setSummary = maybe({
  set: { set_token: "" },
  /** The invite code behind a share code. */
  ref: "",
  creator: challengePerson,
  /** The creator's own result. */
  score: maybe({ correct_count: 0, total_count: 0 }),
  /** The set's links have been withdrawn. */
  revoked: false,
});
export type ChallengeSetSummary = typeof setSummary;

const challengeQuestion = {
  question_id: "",
  ...maybe({
    rendered_stem: "",
    /** In the order shown. */
    options: [""],
  }),
  ...optionDisplayFields,
};
export type ChallengeQuestion = typeof challengeQuestion;

export const challengeScore = maybe({ correct_count: 0, total_count: 0, duration_ms: 0 });

const attempt = {
  ...challengeScore,
  ...maybe({
    /** The questions answered so far. */
    answers: [{ question_id: "" }],
    /** The creator's own round, from which the set was made. */
    is_creator_baseline: false,
  }),
};
export type ChallengeAttempt = typeof attempt;

const challengeStart = {
  already_completed: false,
  attempt: attempt as ChallengeAttempt | null,
  questions: [challengeQuestion],
};
export type ChallengeStart = typeof challengeStart;

const completion = {
  ...challengeScore,
  ...maybe({
    creator_score: maybe({ correct_count: 0 }),
    /** With whom the learner compares: the set's creator, or the friend who sent the link. */
    opponent: { ...challengePerson, ...maybe({ is_inviter: false }) },
  }),
};
export type ChallengeCompletion = typeof completion;

const anonymousStart = { anon_token: "", questions: [challengeQuestion], total_count: 0 };

/** Every failure is a `ServiceError`; empty optional fields stay out of the request. */
export async function callChallenge<T extends object>(
  name: string,
  payload: Payload,
  example?: T,
): Promise<Partial<T>> {
  try {
    // A player would look at his chosen option, or at a spinner, for ever. Each may be sent again.
    return await withDeadline(callService(name, payload, example));
  } catch (error) {
    throw toServiceError(error, `${name} failed`);
  }
}

/** A link leaves for other people's screens, where a mere path leads nowhere. */
const toPublicLink = (link = "") =>
  /^\/(?!\/)/.test(link) ? `${getPublicWebOrigin()}${link}` : link;

/** Makes a challenge of a finished quiz round; each call makes a new one. */
export async function createChallengeSet(roundRef: string, userEmail: string) {
  const reply = await callChallenge(
    "createChallengeSet",
    { ref: roundRef, user_email: userEmail },
    { set_token: "", url: "" },
  );
  return { ...reply, url: toPublicLink(reply.url) };
}

/** The short link carries the learner's own invite code. */
export async function createChallengeShareLink(setToken: string, userEmail: string) {
  const reply = await callChallenge(
    "createChallengeShareLink",
    { set_token: setToken, user_email: userEmail || undefined },
    { short_url: "", url: "", share_token: "" },
  );
  return { ...reply, short_url: toPublicLink(reply.short_url), url: toPublicLink(reply.url) };
}

/** Tells the backend that a link went out, which may earn points. */
export const recordChallengeShare = (
  setToken: string,
  shareToken: string | undefined,
  userEmail: string,
) =>
  callChallenge<{ awarded: boolean; amount: number }>("recordChallengeShare", {
    share_token: shareToken || undefined,
    set_token: setToken,
    channel: null,
    timezone: getTimeZone(),
    user_email: userEmail,
  });

async function publicChallengeSet(lookup: {
  setToken?: string | undefined;
  shareToken?: string | undefined;
  ref?: string | undefined;
}) {
  const summary = await callChallenge(
    "publicChallengeSet",
    {
      set_token: lookup.setToken || undefined,
      share_token: lookup.shareToken || undefined,
      ref: lookup.ref || undefined,
    },
    setSummary,
  );
  const { set, creator, score, revoked } = summary;
  // A short link's set has no other name to be played by.
  const isFound = set?.set_token || (lookup.setToken && (creator || score));
  if (!isFound && !revoked) throw new RequestError("No such challenge", 404, null);
  return summary;
}

const SUMMARY_OPTIONS = { retry: false, staleTime: 30_000 } as const;

export const challengeSetQuery = (setToken: string, ref: string) =>
  queryOptions({
    queryKey: ["publicChallengeSet", setToken],
    queryFn: () => publicChallengeSet({ setToken, ref }),
    ...SUMMARY_OPTIONS,
  });

export const sharedChallengeQuery = (shareToken: string) =>
  queryOptions({
    queryKey: ["publicChallengeSetByShare", shareToken],
    queryFn: async ({ client }) => {
      const summary = await publicChallengeSet({ shareToken });
      // The page to play on knows the set by its own token.
      const setToken = summary.set?.set_token;
      if (setToken) client.setQueryData(challengeSetQuery(setToken, "").queryKey, summary);
      return summary;
    },
    ...SUMMARY_OPTIONS,
  });

export const recordChallengeView = (setToken: string, ref: string) =>
  callChallenge("recordChallengeView", {
    set_token: setToken,
    ref: ref || undefined,
    timezone: getTimeZone(),
  });

export const startChallengeAttempt = (setToken: string, ref: string) =>
  callChallenge(
    "startChallengeAttempt",
    { set_token: setToken, ref: ref || undefined },
    challengeStart,
  );

export const submitChallengeAnswer = (
  setToken: string,
  answer: { questionId: string; selectedAnswer: string; elapsedMs: number },
) =>
  callChallenge("submitChallengeAnswer", {
    set_token: setToken,
    question_id: answer.questionId,
    selected_answer: answer.selectedAnswer,
    elapsed_ms: answer.elapsedMs,
  });

export const completeChallengeAttempt = (setToken: string) =>
  callChallenge("completeChallengeAttempt", { set_token: setToken }, completion);

export const startAnonymousChallenge = (setToken: string, ref: string) =>
  callChallenge(
    "startAnonymousChallenge",
    { set_token: setToken, ref: ref || undefined },
    anonymousStart,
  );

/** `next_index`: the next open question; null when none is left. */
export const submitAnonymousAnswer = (
  anonToken: string,
  answer: { questionId: string; selectedOptionRef: string; elapsedMs: number },
) =>
  callChallenge<{ next_index: number | null }>("submitAnonymousAnswer", {
    anon_token: anonToken,
    question_id: answer.questionId,
    selected_option_ref: answer.selectedOptionRef,
    elapsed_ms: answer.elapsedMs,
  });

export const completeAnonymousChallenge = (anonToken: string) =>
  callChallenge("completeAnonymousChallenge", { anon_token: anonToken });

/** Has the result mailed to an address. */
export const claimAnonymousResult = (anonToken: string, email: string) =>
  callChallenge("claimAnonymousResult", { anon_token: anonToken, email });

/** The day's challenges are used up. Any 403 means that, whatever else the refusal says. */
export function isChallengeQuotaError(error: unknown): boolean {
  const { reason, feature, status } = asErrorLike(error);
  return status === 403 || `${reason} ${feature}`.includes("daily_challenge_limit");
}

export const isChallengeRevokedError = (error: unknown): boolean =>
  [errorBody(error).error, asErrorLike(error).message].includes("challenge_set_revoked");
