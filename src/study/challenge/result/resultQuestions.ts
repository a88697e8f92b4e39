import type { ChallengeResultQuestion } from "@/study/api/challengeResults";

export function dedupeQuestionsByWord(
  questions: readonly ChallengeResultQuestion[],
): ChallengeResultQuestion[] {
  const first = new Map<string, ChallengeResultQuestion>();
  for (const question of questions) {
    const key = question.word_id || `question:${question.question_id}`;
    if (!first.has(key)) first.set(key, question);
  }
  return [...first.values()];
}

/** Several questions may ask for one word, and some for none. */
export const getWordIds = (questions: readonly ChallengeResultQuestion[]): string[] => [
  ...new Set(questions.flatMap(({ word_id }) => word_id || [])),
];
