import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callChallenge, challengePerson, challengeScore, type ChallengePerson } from "./challenges";

const claimIntro = {
  creator: challengePerson as ChallengePerson | null,
  total_count: 0,
  /** The claimed address already has an account. */
  has_account: false,
  email: "",
};
export type ChallengeClaimIntro = typeof claimIntro;

const resultQuestion = maybe({
  question_id: "",
  correct: false,
  answered: false,
  selected_answer: "",
  correct_answer: "",
  rendered_stem: "",
  word_id: "",
  word: maybe({ word: "", phonetic: "", pos: "", meaning_cn: "" }),
  /** Set when the chosen answer is another sense of the same word. */
  sense_explanation: maybe({ pos: "" }),
});
export type ChallengeResultQuestion = typeof resultQuestion;

const leaderboardEntry = {
  ...challengePerson,
  ...challengeScore,
  rank: 0,
  ...maybe({ is_creator_baseline: false }),
};
export type ChallengeLeaderboardEntry = typeof leaderboardEntry;

const result = {
  ...challengeScore,
  set_token: "",
  questions: [resultQuestion],
  leaderboard: [leaderboardEntry],
  participant_count: 0,
  /** False: an earlier score of the same learner stands on the leaderboard instead. */
  counted: false,
  has_unactivated_registration_gift: false,
  ...maybe({
    my_invite_code: "",
    creator: challengePerson,
    creator_score: maybe({ correct_count: 0, duration_ms: 0 }),
    rank: 0,
  }),
};
export type ChallengeResult = typeof result;

// A result is opened with the player's own token or with the one from the result e-mail; the
// backend takes either in the same field.

export const challengeClaimIntroQuery = (token: string) =>
  queryOptions({
    queryKey: ["challengeClaimIntro", token],
    queryFn: async () => {
      const payload = { anon_token: token };
      const reply = await callChallenge("getChallengeClaimIntro", payload, claimIntro);
      // Nothing waits here, and there is no address to register or sign in with.
      if (!reply.email && !reply.total_count) throw new Error("The challenge claim is empty");
      return reply;
    },
    retry: false,
  });

export const challengeResultQuery = (token: string) =>
  queryOptions({
    queryKey: ["anonymousChallengeResult", token],
    queryFn: async () => {
      const payload = { anon_token: token };
      const reply = await callChallenge("getAnonymousChallengeResult", payload, result);
      // Without its questions it would read as a perfect score.
      if (!reply.questions) throw new Error("The challenge result lacks its questions");
      return reply;
    },
    retry: false,
  });
