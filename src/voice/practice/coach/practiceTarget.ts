import type { PracticeQueueTarget, PracticeRound } from "../api/rounds";

export const isSentenceRound = (round: PracticeRound | null): boolean =>
  round?.practice_type === "sentence";

export const sentenceIdOf = (round: PracticeRound | null): string | null =>
  round?.sentence_id || round?.sentence?.id || null;

/** What a further round for the same word or sentence is opened with. */
export const targetOf = (round: PracticeRound): PracticeQueueTarget =>
  isSentenceRound(round)
    ? { sentence_id: sentenceIdOf(round) }
    : { word_id: round.word?.id || round.word_id };
