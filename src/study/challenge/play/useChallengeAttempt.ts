import { useState } from "react";
import { errorStatus } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";
import {
  type ChallengeAttempt,
  type ChallengeCompletion,
  type ChallengeQuestion,
  type ChallengeStart,
  completeChallengeAttempt,
  isChallengeQuotaError,
  isChallengeRevokedError,
  startChallengeAttempt,
  submitChallengeAnswer,
} from "@/study/api/challenges";
import type { ChosenOption } from "./ChallengeQuestionCard";

type ChallengePlay =
  | { phase: "idle" | "starting" | "ready_to_finish" }
  | { phase: "revoked" | "notfound" | "start_error" }
  | { phase: "quota"; refusal: unknown }
  | { phase: "active"; questions: readonly ChallengeQuestion[]; index: number }
  | { phase: "already_completed"; attempt: ChallengeAttempt }
  | { phase: "completed"; completion: Partial<ChallengeCompletion> };

/** An attempt that was broken off goes on at its first open question. */
function resumeAttempt(start: Partial<ChallengeStart>): ChallengePlay {
  if (start.already_completed) {
    return { phase: "already_completed", attempt: start.attempt ?? {} };
  }
  // An empty reply would read as "all answered", and finishing would lock a score of nothing.
  if (!start.questions && !start.attempt) return { phase: "start_error" };
  const questions = start.questions ?? [];
  const answered = new Set(start.attempt?.answers?.map(({ question_id }) => question_id));
  const index = questions.findIndex(({ question_id }) => !answered.has(question_id));
  return index === -1 ? { phase: "ready_to_finish" } : { phase: "active", questions, index };
}

function refusedStart(error: unknown): ChallengePlay {
  if (isChallengeQuotaError(error)) return { phase: "quota", refusal: error };
  if (isChallengeRevokedError(error)) return { phase: "revoked" };
  return { phase: errorStatus(error) === 404 ? "notfound" : "start_error" };
}

const placeOf = (play: ChallengePlay) => (play.phase === "active" ? play.index : play.phase);

/** A signed-in learner's one attempt at a set. Grading and the score are the backend's. */
export function useChallengeAttempt(setToken: string, ref: string) {
  const [play, setPlay] = useState<ChallengePlay>({ phase: "idle" });
  const [sending, setSending] = useState(false);
  const [problem, setProblem] = useState<MessageKey | null>(null);

  const resume = async () => {
    try {
      return resumeAttempt(await startChallengeAttempt(setToken, ref));
    } catch (refusal) {
      return refusedStart(refusal);
    }
  };

  const start = async () => {
    setPlay({ phase: "starting" });
    setPlay(await resume());
  };

  /** Sends an answer or the end of the attempt; a failure leaves everything as the backend has it. */
  const send = async (request: () => Promise<ChallengePlay>, failure: MessageKey) => {
    if (sending) return;
    setSending(true);
    setProblem(null);
    try {
      setPlay(await request());
    } catch (refusal) {
      if (isChallengeRevokedError(refusal)) {
        setPlay({ phase: "revoked" });
      } else if (errorStatus(refusal) === 409) {
        // The reply to an earlier try was lost, or another tab has gone on: the backend knows where.
        const now = await resume();
        setPlay(now);
        if (placeOf(now) === placeOf(play)) setProblem(failure);
      } else {
        setProblem(failure);
      }
    }
    setSending(false);
  };

  const answer = ({ text, elapsedMs }: ChosenOption) =>
    send(async () => {
      if (play.phase !== "active") return play;
      const { questions, index } = play;
      const questionId = questions[index]?.question_id ?? "";
      await submitChallengeAnswer(setToken, { questionId, selectedAnswer: text, elapsedMs });
      const next = index + 1;
      return next < questions.length ? { ...play, index: next } : { phase: "ready_to_finish" };
    }, "challengePlay.gradeFailed");

  const finish = () =>
    send(
      async () => ({ phase: "completed", completion: await completeChallengeAttempt(setToken) }),
      "challengePlay.finishFailed",
    );

  return { play, sending, problem, start, answer, finish };
}
