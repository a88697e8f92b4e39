import { queryOptions } from "@tanstack/react-query";
import { authRequest, type AuthUser } from "@/session/authApi";
import { callChallenge, type ChallengePerson, type ChallengeScore } from "./challenges";

export interface ChallengeClaimIntro {
  creator: ChallengePerson | null;
  total_count: number;
  /** The claimed address already has an account. */
  has_account: boolean;
  email: string;
}

export interface ChallengeResultQuestion {
  question_id?: string | null;
  correct?: boolean | null;
  answered?: boolean | null;
  selected_answer?: string | null;
  correct_answer?: string | null;
  rendered_stem?: string | null;
  word_id?: string | null;
  word?: {
    word?: string | null;
    phonetic?: string | null;
    pos?: string | null;
    meaning_cn?: string | null;
  } | null;
  /** Set when the chosen answer is another sense of the same word. */
  sense_explanation?: { pos?: string | null } | null;
}

export interface ChallengeLeaderboardEntry extends ChallengePerson, Partial<ChallengeScore> {
  rank: number;
  is_creator_baseline?: boolean | null;
}

export interface ChallengeResult extends ChallengeScore {
  set_token: string;
  my_invite_code: string | null;
  creator: ChallengePerson | null;
  creator_score: { correct_count?: number | null; duration_ms?: number | null } | null;
  rank: number | null;
  participant_count: number;
  /** False: an earlier score of the same learner stands on the leaderboard instead. */
  counted: boolean;
  questions: ChallengeResultQuestion[];
  leaderboard: ChallengeLeaderboardEntry[];
  has_unactivated_registration_gift: boolean;
}

// A result is opened with the player's own token or with the one from the result e-mail; the
// backend takes either in the same field.

export const challengeClaimIntroQuery = (token: string) =>
  queryOptions({
    queryKey: ["challengeClaimIntro", token],
    queryFn: () =>
      callChallenge<ChallengeClaimIntro>("getChallengeClaimIntro", { anon_token: token }),
    retry: false,
  });

export const challengeResultQuery = (token: string) =>
  queryOptions({
    queryKey: ["anonymousChallengeResult", token],
    queryFn: () =>
      callChallenge<ChallengeResult>("getAnonymousChallengeResult", { anon_token: token }),
    retry: false,
  });

interface ChallengeRegistration {
  /** From the result e-mail; it stands for the address. */
  claimToken: string;
  password: string;
  fullName: string;
  inviteCode?: string | undefined;
  challengeSetToken?: string | null | undefined;
}

export const registerWithChallengeClaim = (registration: ChallengeRegistration) =>
  authRequest<AuthUser>("/api/auth/register", {
    method: "POST",
    body: JSON.stringify({
      challenge_claim_token: registration.claimToken,
      password: registration.password,
      full_name: registration.fullName,
      invite_code: registration.inviteCode || undefined,
      challenge_set_token: registration.challengeSetToken || undefined,
    }),
  });
