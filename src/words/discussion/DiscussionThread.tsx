import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import {
  newDiscussionRequestId,
  replyToDiscussion,
  requestDiscussionAiReply,
  retryDiscussionAiReply,
  type DiscussionThreadRecord,
} from "../api/discussions";
import { AiReplyStatus } from "./AiReplyStatus";
import { DiscussionComposer } from "./DiscussionComposer";
import { DiscussionMessage } from "./DiscussionMessage";
import type { DiscussionActions } from "./useDiscussionActions";

interface DiscussionThreadProps {
  wordId: string;
  thread: DiscussionThreadRecord;
  canPost: boolean;
  isAdmin: boolean;
  actions: DiscussionActions;
}

interface OpenComposer {
  mode: "reply" | "followup";
  requestId: string;
}

export function DiscussionThread({
  wordId,
  thread,
  canPost,
  isAdmin,
  actions,
}: DiscussionThreadProps) {
  const { t } = useI18n();
  const [composer, setComposer] = useState<OpenComposer | null>(null);

  const open = (mode: OpenComposer["mode"]) =>
    setComposer({ mode, requestId: newDiscussionRequestId(mode) });

  const submit = async ({ mode, requestId }: OpenComposer, text: string) => {
    let stored = true;
    if (mode === "reply") {
      await replyToDiscussion(wordId, thread.id, text, requestId);
    } else {
      const followup = { question: text, requestId };
      const reply = await requestDiscussionAiReply(thread.id, "followup", followup);
      stored = Boolean(reply.userMessage);
    }
    await actions.refresh();
    // Another composer may have been opened in the meantime.
    if (stored) setComposer((current) => (current?.requestId === requestId ? null : current));
    return stored;
  };

  const retryAutomatic = () =>
    void actions.retry(`auto:${thread.id}`, () => requestDiscussionAiReply(thread.id, "auto"));
  const retryAnswer = (requestId: string) =>
    void actions.retry(requestId, () => retryDiscussionAiReply(thread.id, requestId));

  const shared = { isAdmin, actions };
  return (
    <div className="flex flex-col gap-4">
      <DiscussionMessage
        {...shared}
        message={thread}
        onReply={canPost && !thread.is_ai ? () => open("reply") : undefined}
        onFollowup={canPost && thread.is_ai ? () => open("followup") : undefined}
      />
      <div className="ml-4 flex flex-col gap-5 border-l border-border pl-4 empty:hidden md:pl-6">
        <AiReplyStatus
          request={thread.ai_request}
          retrying={actions.retrying}
          onRetry={retryAutomatic}
        />
        {thread.replies?.map((reply) => (
          <div key={reply.id} className="flex flex-col gap-3">
            <DiscussionMessage
              {...shared}
              message={reply}
              onFollowup={canPost && reply.is_ai ? () => open("followup") : undefined}
            />
            {!reply.is_ai && (
              <AiReplyStatus
                request={reply.ai_request}
                retrying={actions.retrying}
                onRetry={() => retryAnswer(reply.request_id ?? "")}
              />
            )}
          </div>
        ))}
        {canPost && composer && (
          <div>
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
              failureText={t("discussion.replyFailed")}
              onSubmit={(text) => submit(composer, text)}
              onCancel={() => setComposer(null)}
            />
          </div>
        )}
      </div>
    </div>
  );
}
