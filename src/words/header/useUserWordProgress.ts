import { useQuery } from "@tanstack/react-query";
import { userWordProgressQuery } from "../api/userProgress";

/** The learner's progress on a word; null as long as none is known. */
export function useUserWordProgress(email: string | undefined, wordId: string | undefined) {
  const { data, isLoading, refetch } = useQuery(userWordProgressQuery(email, wordId));
  return { progress: data ?? null, isLoading, refetch };
}
