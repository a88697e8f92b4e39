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
  type DiscussionThreadRecord,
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

interface WrittenThread {
  thread: DiscussionThreadRecord;
  place: number;
}

const isIn = (threads: readonly DiscussionThreadRecord[], { id }: DiscussionThreadRecord) =>
  threads.some((thread) => thread.id === id);

/** A thread that was deleted while someone writes in it stays: the text would go with it. */
function keepWritten(threads: DiscussionThreadRecord[], written: readonly WrittenThread[]) {
  const gone = written.filter(({ thread }) => !isIn(threads, thread));
  if (gone.length === 0) return threads;
  const kept = [...threads];
  for (const { thread, place } of gone) kept.splice(place, 0, thread);
  return kept;
}

export function DiscussionBoard({ wordId, wordText, isAdmin, discussions }: DiscussionBoardProps) {
  const { t } = useI18n();
  // Kept until a post arrives: the backend may have stored one whose reply was lost.
  const [postId, setPostId] = useState(() => newDiscussionRequestId("post"));
  const [written, setWritten] = useState<readonly WrittenThread[]>([]);
  const release = (threadId: string) =>
    setWritten((others) => others.filter(({ thread }) => thread.id !== threadId));
  const deletion = useAction(messageDeletionWrite(wordId), {
    failed: (error) => discussionErrorText(error, t("discussion.deleteFailed")),
    onDone: (_reply, messageId) => release(messageId),
  });
  const { data, isError, isFetching, refetch } = discussions;
  const canPost = data?.canPost ?? false;
  const threads = keepWritten(data?.threads ?? [], written);
  const hold = (thread: DiscussionThreadRecord) =>
    setWritten((others) => [...others, { thread, place: threads.indexOf(thread) }]);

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
      {data && !isError && threads.length === 0 && (
        <EmptyState
          className="py-6"
          icon={<MessagesSquare />}
          title={t(canPost ? "discussion.emptyCanPost" : "discussion.emptyReadOnly")}
        />
      )}
      {/* They stay after a failed refresh: someone may be writing a reply in one of them. */}
      {data && threads.length > 0 && (
        <GrowingList
          items={threads}
          className="divide-y divide-border"
          itemClassName="py-6 first:pt-0 last:pb-0"
        >
          {(thread) => (
            <DiscussionThread
              {...{ wordId, thread, canPost, isAdmin, deletion, hold, release }}
              isGone={!isIn(data.threads, thread)}
            />
          )}
        </GrowingList>
      )}
    </div>
  );
}
