import { useEffect, useRef, useState } from "react";
import { errorBody, errorStatus } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";
import {
  type AnonChallengeProgress,
  dropAnonChallengeProgress,
  readAnonChallengeProgress,
  saveAnonChallengeProgress,
} from "@/study/api/anonymousProgress";
import {
  claimAnonymousResult,
  completeAnonymousChallenge,
  isChallengeRevokedError,
  startAnonymousChallenge,
  submitAnonymousAnswer,
} from "@/study/api/challenges";
import { getOptionSlotRef } from "@/study/questions/optionSlot";
import type { ChosenOption } from "./ChallengeQuestionCard";

type AnonymousPlay =
  | { phase: "loading" | "notfound" | "revoked" | "start_error" }
  | {
      phase: "active" | "completing" | "complete_error" | "ready_to_claim" | "claimed";
      attempt: AnonChallengeProgress;
    };

function toPlay(attempt: AnonChallengeProgress): AnonymousPlay {
  if (attempt.phase === "claimed") return { phase: "claimed", attempt };
  return { phase: attempt.currentIndex === null ? "ready_to_claim" : "active", attempt };
}

function restore(setToken: string): AnonymousPlay {
  const stored = readAnonChallengeProgress(setToken);
  return stored ? toPlay(stored) : { phase: "loading" };
}

const isAttemptLost = (error: unknown) =>
  errorStatus(error) === 404 || errorBody(error).error === "anonymous_attempt_not_found";

/** The backend has it already: its first reply was lost, or another tab was quicker. */
const goOnIfTaken = (error: unknown): { next_index?: number | null } => {
  if (errorStatus(error) !== 409 || isChallengeRevokedError(error)) throw error;
  return {};
};

/** An attempt without an account. Its progress is kept in the browser after each step. */
export function useAnonymousChallenge(setToken: string, ref: string) {
  const [play, setPlay] = useState(() => restore(setToken));
  const [grading, setGrading] = useState(false);
  /** Why the last answer was not taken. */
  const [problem, setProblem] = useState<MessageKey | null>(null);

  const keep = (attempt: AnonChallengeProgress) => {
    saveAnonChallengeProgress(setToken, attempt);
    setPlay(toPlay(attempt));
  };

  const start = async () => {
    setPlay({ phase: "loading" });
    try {
      const { anon_token, questions, total_count } = await startAnonymousChallenge(setToken, ref);
      if (!anon_token || !questions?.length) return setPlay({ phase: "start_error" });
      keep({
        anonToken: anon_token,
        questions,
        totalCount: total_count || questions.length,
        currentIndex: 0,
        phase: "active",
        claimedEmail: null,
      });
    } catch (error) {
      if (isChallengeRevokedError(error)) setPlay({ phase: "revoked" });
      else setPlay({ phase: errorStatus(error) === 404 ? "notfound" : "start_error" });
    }
  };

  const isStarted = useRef(play.phase !== "loading");
  useEffect(() => {
    if (isStarted.current) return;
    isStarted.current = true;
    void start();
  });

  /**
   * Takes over a failure after which the attempt cannot go on. One that the backend has forgotten
   * begins anew, or this browser could never play the set again.
   */
  const endAttempt = async (error: unknown, failure: MessageKey): Promise<boolean> => {
    if (isChallengeRevokedError(error)) {
      setPlay({ phase: "revoked" });
      return true;
    }
    if (!isAttemptLost(error)) return false;
    dropAnonChallengeProgress(setToken);
    setProblem(failure);
    await start();
    return true;
  };

  const complete = async (attempt: AnonChallengeProgress) => {
    setPlay({ phase: "completing", attempt });
    try {
      await completeAnonymousChallenge(attempt.anonToken).catch(goOnIfTaken);
      keep({ ...attempt, currentIndex: null, phase: "ready_to_claim" });
    } catch (error) {
      if (await endAttempt(error, "challengePlay.anonCompleteFailed")) return;
      setPlay({ phase: "complete_error", attempt });
    }
  };

  const answer = async (attempt: AnonChallengeProgress, option: ChosenOption) => {
    const { anonToken, questions, currentIndex } = attempt;
    const question = currentIndex === null ? undefined : questions[currentIndex];
    if (!question || grading) return;
    setGrading(true);
    setProblem(null);
    try {
      const { next_index = (currentIndex ?? 0) + 1 } = await submitAnonymousAnswer(anonToken, {
        questionId: question.question_id,
        selectedOptionRef: getOptionSlotRef(option.position),
        elapsedMs: option.elapsedMs,
      }).catch(goOnIfTaken);
      // A position that is text would be lost with the next reload.
      const next = Number(next_index);
      if (next_index === null || !questions[next]) await complete(attempt);
      else keep({ ...attempt, currentIndex: next });
    } catch (error) {
      const failure = "challengePlay.gradeFailed";
      if (!(await endAttempt(error, failure))) setProblem(failure);
    }
    setGrading(false);
  };

  /** Fails when the address was not taken. */
  const claim = async (attempt: AnonChallengeProgress, email: string) => {
    try {
      await claimAnonymousResult(attempt.anonToken, email);
      keep({ ...attempt, phase: "claimed", claimedEmail: email });
    } catch (error) {
      // A finished attempt is given up only when the backend says that it has none.
      const isForgotten = errorBody(error).error === "anonymous_attempt_not_found";
      if (!isForgotten) throw error;
      await endAttempt(error, "challengePlay.anonClaimFailed");
    }
  };

  return { play, grading, problem, start, complete, answer, claim };
}
