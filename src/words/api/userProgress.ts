import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { userWordProgress, type UserWordProgress } from "./records";

/** A word whose reviews lie this far apart counts as mastered. */
const MASTERY_DAYS = 60;

export const masteryPercent = (
  progress: Pick<UserWordProgress, "interval_days"> | null | undefined,
): number => Math.min(100, Math.round(((progress?.interval_days ?? 0) / MASTERY_DAYS) * 100));

/** The learner's newest record on a word; null means that the word is new. */
export const userWordProgressQuery = (email: string = "", wordId: string = "") =>
  queryOptions({
    queryKey: ["user-word-progress", email, wordId],
    queryFn: async (): Promise<UserWordProgress | null> => {
      const [newest] = await entityClient("UserWordProgress", userWordProgress).filter(
        { user_email: email, word_id: wordId },
        "-updated_date",
        1,
      );
      return newest ?? null;
    },
    enabled: Boolean(email && wordId),
  });
