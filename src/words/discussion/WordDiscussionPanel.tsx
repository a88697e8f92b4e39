import { queryOptions, useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { loadPageAnew } from "@/platform/loadPageAnew";
import { Loaded } from "@/ui/Loaded";
import { PageSpinner } from "@/ui/Spinner";
import { wordDiscussionsQuery } from "../api/discussions";

export interface WordDiscussionPanelProps {
  wordId: string;
  wordText: string;
  /** Only chooses the text of the delete confirmation. */
  isAdmin?: boolean;
}

// As a query, which can be tried again, also when a new page load has not helped at once.
const discussionCodeQuery = queryOptions({
  queryKey: ["discussionCode"],
  queryFn: async () =>
    (await import("./DiscussionBoard").catch((error: unknown) => loadPageAnew(error)))
      .DiscussionBoard,
  staleTime: Infinity,
  gcTime: Infinity,
});

/** Fetches its code together with the discussions, only when it is shown. */
export function WordDiscussionPanel({
  wordId,
  wordText,
  isAdmin = false,
}: WordDiscussionPanelProps) {
  const { t } = useI18n();
  const discussions = useQuery(wordDiscussionsQuery(wordId));
  return (
    <Loaded
      query={useQuery(discussionCodeQuery)}
      waiting={<PageSpinner className="min-h-0 py-12" />}
      failed={t("discussion.loadFailed")}
    >
      {(Board) => <Board key={wordId} {...{ wordId, wordText, isAdmin, discussions }} />}
    </Loaded>
  );
}
