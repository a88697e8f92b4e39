import { memo, useRef, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { GrowingList } from "@/ui/GrowingList";
import {
  discussionFollowupWrite,
  discussionReplyWrite,
  newDiscussionRequestId,
  type DiscussionThreadRecord,
} from "../api/discussions";
import { AiReplyStatus } from "./AiReplyStatus";
import { DiscussionComposer } from "./DiscussionComposer";
import { DiscussionMessage, type DiscussionMessageProps } from "./DiscussionMessage";

interface DiscussionThreadProps {
  wordId: string;
  thread: DiscussionThreadRecord;
  /** Deleted since someone began to write in it. */
  isGone: boolean;
  canPost: boolean;
  isAdmin: boolean;
  deletion: DiscussionMessageProps["deletion"];
  /** Keeps the thread in sight while its composer is open. */
  hold: (thread: DiscussionThreadRecord) => void;
  release: (threadId: string) => void;
}

interface OpenComposer {
  mode: "reply" | "followup";
  requestId: string;
}

const WRITES = { reply: discussionReplyWrite, followup: discussionFollowupWrite };

/** Remembered, since the list above it grows while its texts take long to draw. */
export const DiscussionThread = memo(function DiscussionThread({
  wordId,
  thread,
  isGone,
  canPost,
  isAdmin,
  deletion,
  hold,
  release,
}: DiscussionThreadProps) {
  const { t } = useI18n();
  const [composer, setComposer] = useState<OpenComposer | null>(null);

  const composerBox = useRef<HTMLDivElement>(null);
  const opener = useRef<Element>(null);

  const open = (mode: OpenComposer["mode"]) => {
    // It may be far below the button: pressed again, this leads back to what has been typed.
    if (composer?.mode === mode) return composerBox.current?.querySelector("textarea")?.focus();
    if (!composer) hold(thread);
    opener.current = document.activeElement;
    setComposer({ mode, requestId: newDiscussionRequestId(mode) });
  };
  const close = () => {
    const focused = document.activeElement;
    const isLost = focused === document.body || composerBox.current?.contains(focused);
    // The composer takes the focus with it, and whoever writes by keyboard would lose his place.
    if (isLost && opener.current instanceof HTMLElement) {
      opener.current.focus({ preventScroll: true });
    }
    setComposer(null);
    release(thread.id);
  };

  const shared = { isAdmin, deletion };
  const answer = { wordId, threadId: thread.id };
  return (
    <div className="flex flex-col gap-4">
      <DiscussionMessage
        {...shared}
        message={thread}
        onReply={canPost && !thread.is_ai ? () => open("reply") : undefined}
        onFollowup={canPost && thread.is_ai ? () => open("followup") : undefined}
      />
      <div className="ml-4 flex flex-col gap-5 border-l border-border pl-4 empty:hidden md:pl-6">
        <AiReplyStatus {...answer} request={thread.ai_request} retryId="auto" />
        {thread.replies && thread.replies.length > 0 && (
          <GrowingList
            items={thread.replies}
            className="flex flex-col gap-5"
            itemClassName="flex flex-col gap-3"
          >
            {(reply) => (
              <>
                <DiscussionMessage
                  {...shared}
                  message={reply}
                  onFollowup={canPost && reply.is_ai ? () => open("followup") : undefined}
                />
                {!reply.is_ai && (
                  <AiReplyStatus
                    {...answer}
                    request={reply.ai_request}
                    retryId={reply.request_id || reply.ai_request?.request_id}
                  />
                )}
              </>
            )}
          </GrowingList>
        )}
        {canPost && composer && (
          <div ref={composerBox}>
            {composer.mode === "followup" && (
              <p className="mb-2 text-sm font-medium">{t("discussion.followupToAi")}</p>
            )}
            <DiscussionComposer
              key={composer.requestId}
              placeholder={t(
                composer.mode === "reply"
                  ? "discussion.replyPlaceholder"
                  : "discussion.askAiPlaceholder",
              )}
              submitLabel={t(`discussion.${composer.mode}`)}
              write={WRITES[composer.mode](wordId, thread.id, composer.requestId)}
              failureText={t(isGone ? "discussion.threadGone" : "discussion.replyFailed")}
              onStored={close}
              onCancel={close}
            />
          </div>
        )}
      </div>
    </div>
  );
});
