import { useQuery } from "@tanstack/react-query";
import { userWordProgressQuery } from "../api/userProgress";

/** The learner's progress on a word: undefined until it is known, null for a new word. */
export function useUserWordProgress(email: string | undefined, wordId: string | undefined) {
  const { data: progress, isLoading, refetch } = useQuery(userWordProgressQuery(email, wordId));
  return { progress, isLoading, refetch };
}
