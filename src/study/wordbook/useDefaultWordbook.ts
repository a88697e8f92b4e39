import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/session/AuthProvider";
import { writableWordbooksQuery } from "@/words/api/wordbooks";

/** The wordbook that every learner has; null when the backend knows none. */
export function useDefaultWordbook({ staleTime = 0 }: { staleTime?: number } = {}) {
  const email = useAuth().user?.email ?? "";
  return useQuery({
    ...writableWordbooksQuery(email),
    enabled: email !== "",
    staleTime,
    select: ({ wordbooks }) => wordbooks.find((book) => book.is_default_personal) ?? null,
  });
}
