import type { UseQueryResult } from "@tanstack/react-query";
import { MessagesSquare } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { EmptyState } from "@/ui/EmptyState";
import { GrowingList } from "@/ui/GrowingList";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageSpinner } from "@/ui/Spinner";
import {
  discussionErrorText,
  discussionPostWrite,
  messageDeletionWrite,
  newDiscussionRequestId,
  type listWordDiscussions,
} from "../api/discussions";
import { DiscussionComposer } from "./DiscussionComposer";
import { DiscussionThread } from "./DiscussionThread";

interface DiscussionBoardProps {
  wordId: string;
  wordText: string;
  isAdmin: boolean;
  discussions: UseQueryResult<Awaited<ReturnType<typeof listWordDiscussions>>>;
}

export function DiscussionBoard({ wordId, wordText, isAdmin, discussions }: DiscussionBoardProps) {
  const { t } = useI18n();
  // Kept until a post arrives: the backend may have stored one whose reply was lost.
  const [postId, setPostId] = useState(() => newDiscussionRequestId("post"));
  const deletion = useAction(messageDeletionWrite(wordId), {
    failed: (error) => discussionErrorText(error, t("discussion.deleteFailed")),
  });
  const { data, isError, isFetching, refetch } = discussions;
  const canPost = data?.canPost ?? false;

  return (
    <div className="flex flex-col gap-6">
      {canPost && (
        <DiscussionComposer
          key={postId}
          placeholder={t("discussion.postPlaceholder", { word: wordText })}
          submitLabel={t("discussion.postButton")}
          busyLabel={t("discussion.posting")}
          write={discussionPostWrite(wordId, postId)}
          done={t("discussion.postSuccess")}
          failureText={t("discussion.postFailed")}
          onStored={() => setPostId(newDiscussionRequestId("post"))}
        />
      )}
      {data && !isError && !canPost && (
        <p className="rounded-xl bg-muted px-4 py-3 text-sm text-muted-foreground">
          {t("discussion.readOnlyHint")}
        </p>
      )}
      {isError && (
        <LoadErrorNotice busy={isFetching} onRetry={() => void refetch()}>
          {t("discussion.loadFailed")}
        </LoadErrorNotice>
      )}
      {!data && !isError && <PageSpinner className="min-h-0 py-12" />}
      {data && !isError && data.threads.length === 0 && (
        <EmptyState
          className="py-6"
          icon={<MessagesSquare />}
          title={t(canPost ? "discussion.emptyCanPost" : "discussion.emptyReadOnly")}
        />
      )}
      {/* They stay after a failed refresh: someone may be writing a reply in one of them. */}
      {data && data.threads.length > 0 && (
        <GrowingList
          items={data.threads}
          className="divide-y divide-border"
          itemClassName="py-6 first:pt-0 last:pb-0"
        >
          {(thread) => <DiscussionThread {...{ wordId, thread, canPost, isAdmin, deletion }} />}
        </GrowingList>
      )}
    </div>
  );
}
