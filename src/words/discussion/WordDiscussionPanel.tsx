import { queryOptions, useQuery } from "@tanstack/react-query";
import { wordDiscussionsQuery } from "../api/discussions";
import { DiscussionLoadError, DiscussionSpinner } from "./DiscussionNotices";

export interface WordDiscussionPanelProps {
  wordId: string;
  wordText: string;
  /** Only chooses the text of the delete confirmation. */
  isAdmin?: boolean;
}

// As a query, because a lazy component whose code once failed to arrive cannot be tried again.
const discussionCodeQuery = queryOptions({
  queryKey: ["discussionCode"],
  queryFn: async () => (await import("./DiscussionBoard")).DiscussionBoard,
  staleTime: Infinity,
  gcTime: Infinity,
});

/** Fetches its code together with the discussions, only when it is shown. */
export function WordDiscussionPanel({
  wordId,
  wordText,
  isAdmin = false,
}: WordDiscussionPanelProps) {
  const code = useQuery(discussionCodeQuery);
  const discussions = useQuery(wordDiscussionsQuery(wordId));
  const Board = code.data;

  if (Board) return <Board key={wordId} {...{ wordId, wordText, isAdmin, discussions }} />;
  if (!code.isError) return <DiscussionSpinner />;
  return <DiscussionLoadError busy={code.isFetching} onRetry={() => void code.refetch()} />;
}
