import type { UseQueryResult } from "@tanstack/react-query";
import { MessagesSquare } from "lucide-react";
import { useRef } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { EmptyState } from "@/ui/EmptyState";
import {
  newDiscussionRequestId,
  postWordDiscussion,
  type listWordDiscussions,
} from "../api/discussions";
import { DiscussionComposer } from "./DiscussionComposer";
import { DiscussionLoadError, DiscussionSpinner } from "./DiscussionNotices";
import { DiscussionThread } from "./DiscussionThread";
import { useDiscussionActions } from "./useDiscussionActions";

interface DiscussionBoardProps {
  wordId: string;
  wordText: string;
  isAdmin: boolean;
  discussions: UseQueryResult<Awaited<ReturnType<typeof listWordDiscussions>>>;
}

export function DiscussionBoard({ wordId, wordText, isAdmin, discussions }: DiscussionBoardProps) {
  const { t } = useI18n();
  const actions = useDiscussionActions(wordId);
  const postRequestId = useRef<string | null>(null);
  const { data, isError, isFetching, refetch } = discussions;
  const canPost = data?.canPost ?? false;

  const post = async (text: string) => {
    // Kept until a post arrives: the backend may have stored one whose reply was lost.
    postRequestId.current ??= newDiscussionRequestId("post");
    await postWordDiscussion(wordId, text, postRequestId.current);
    postRequestId.current = null;
    toast.success(t("discussion.postSuccess"));
    void actions.refresh();
  };

  return (
    <div className="flex flex-col gap-6">
      {canPost && (
        <DiscussionComposer
          placeholder={t("discussion.postPlaceholder", { word: wordText })}
          submitLabel={t("discussion.postButton")}
          busyLabel={t("discussion.posting")}
          failureText={t("discussion.postFailed")}
          onSubmit={post}
        />
      )}
      {data && !isError && !canPost && (
        <p className="rounded-xl bg-muted px-4 py-3 text-sm text-muted-foreground">
          {t("discussion.readOnlyHint")}
        </p>
      )}
      {isError && <DiscussionLoadError busy={isFetching} onRetry={() => void refetch()} />}
      {!data && !isError && <DiscussionSpinner />}
      {data && !isError && data.threads.length === 0 && (
        <EmptyState
          className="py-6"
          icon={<MessagesSquare />}
          title={t(canPost ? "discussion.emptyCanPost" : "discussion.emptyReadOnly")}
        />
      )}
      {/* They stay after a failed refresh: someone may be writing a reply in one of them. */}
      {data && data.threads.length > 0 && (
        <ul className="divide-y divide-border">
          {data.threads.map((thread) => (
            <li key={thread.id} className="py-6 first:pt-0 last:pb-0">
              <DiscussionThread {...{ wordId, thread, canPost, isAdmin, actions }} />
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}
