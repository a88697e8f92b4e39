import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { errorBody, isAuthRequiredError, isUnanswered } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";
import { getCurrentLocale } from "@/i18n/locale";
import { translate, type MessageKey } from "@/i18n/translate";
import { newRequestId } from "@/platform/ids";
import { isCodeLikeMessage } from "@/session/membershipUpsell";

const aiRequest = {
  request_id: "",
  /** "pending", "processing", "succeeded"; anything else is a failure. */
  status: "",
  ...maybe({ retryable: false, failure_code: "" }),
};
export type DiscussionAiRequest = typeof aiRequest;

const message = {
  id: "",
  ...maybe({
    is_ai: false,
    display_name: "",
    short_code: "",
    created_at: "",
    /** Markdown. */
    content: "",
    can_delete: false,
    /** On a follow-up question: the request under which its AI answer is tried again. */
    request_id: "",
    ai_request: aiRequest,
  }),
};
export type DiscussionMessageRecord = typeof message;

/** The fields of the first message, whose id is the thread's, and what was said below it. */
const thread = { ...message, ...maybe({ replies: [message] }) };
export type DiscussionThreadRecord = typeof thread;

const adminMessage = {
  id: "",
  /** "root" or "reply". */
  type: "",
  word_id: "",
  /** "active" or "deleted". */
  status: "",
  ...maybe({
    word: "",
    content: "",
    /** The first message of the thread that a reply belongs to. */
    parent_content: "",
    author_name: "",
    author_email: "",
    /** "self", "admin" or "parent". */
    deletion_type: "",
    deleted_by: "",
    deleted_at: "",
    created_at: "",
  }),
};
export type AdminDiscussionRecord = typeof adminMessage;

const REFUSAL_TEXTS: Record<string, MessageKey> = {
  membership_required: "discussion.readOnlyHint",
  quota_exhausted: "discussion.aiQuotaExhausted",
  generation_conflict: "discussion.aiFailure.generation_conflict",
};

/** Its message can be shown as it is; an empty one leaves the wording to the screen. */
export class DiscussionError extends Error {
  override name = "DiscussionError";

  constructor(cause: unknown) {
    const { message, error = "", reason = error } = errorBody(cause);
    const refusal = Object.hasOwn(REFUSAL_TEXTS, reason) ? REFUSAL_TEXTS[reason] : undefined;
    // The server's own breakdowns are nothing to read; a refusal's text is. Of the session's end a notice tells.
    const reasonText = isUnanswered(cause) || isAuthRequiredError(cause) ? "" : error;
    const written = [message, reasonText].find(
      (text) => !isCodeLikeMessage(text, { reason: reason === error ? undefined : reason }),
    );
    super(written || (refusal ? translate(getCurrentLocale(), refusal) : ""), { cause });
  }
}

/** The text of a failed call, or the screen's own. */
export const discussionErrorText = (error: unknown, fallback: string): string =>
  (error instanceof DiscussionError && error.message) || fallback;

async function callDiscussions<T extends object>(
  action: string,
  fields: Record<string, unknown>,
  example?: T,
): Promise<Partial<T>> {
  try {
    return await callService("wordDiscussionService", { action, ...fields }, example);
  } catch (error) {
    throw new DiscussionError(error);
  }
}

export type DiscussionRequestMode = "post" | "reply" | "followup";

/** The backend takes a repeated request id for the same submission, so a resend never doubles it. */
export const newDiscussionRequestId = (mode: DiscussionRequestMode) => `${mode}:${newRequestId()}`;

export async function listWordDiscussions(wordId: string) {
  const { threads, canPost } = await callDiscussions(
    "list",
    { word_id: wordId },
    { threads: [thread], canPost: false },
  );
  return { threads: threads ?? [], canPost: canPost === true };
}

export const wordDiscussionsQuery = (wordId: string) =>
  queryOptions({
    queryKey: ["wordDiscussions", wordId],
    queryFn: () => listWordDiscussions(wordId),
    enabled: Boolean(wordId),
    retry: 1,
  });

const postWordDiscussion = (wordId: string, content: string, requestId: string) =>
  callDiscussions("post", { word_id: wordId, content, request_id: requestId });

const replyToDiscussion = (wordId: string, parentId: string, content: string, requestId: string) =>
  callDiscussions("reply", {
    word_id: wordId,
    parent_id: parentId,
    content,
    request_id: requestId,
  });

/** "auto" asks again for the thread's automatic answer, "followup" puts a question of the learner. */
const requestDiscussionAiReply = (
  threadId: string,
  mode: "auto" | "followup",
  followup?: { question: string; requestId: string },
) =>
  callDiscussions<{ userMessage: DiscussionMessageRecord }>("requestAiReply", {
    thread_id: threadId,
    mode,
    question: followup?.question,
    request_id: followup?.requestId,
  });

const retryDiscussionAiReply = (threadId: string, requestId: string) =>
  callDiscussions("retryAiReply", { thread_id: threadId, request_id: requestId });

/** Deleting a thread's first message hides the whole thread. */
export const deleteDiscussionMessage = (messageId: string) =>
  callDiscussions("delete", { message_id: messageId });

const stale = (wordId: string) => () => [wordDiscussionsQuery(wordId).queryKey];

// Each submission keeps its request id until it is stored: sent again, it is stored once. These three
// tell whether it was.

export const discussionPostWrite = (wordId: string, requestId: string) =>
  write(async (text: string) => {
    await postWordDiscussion(wordId, text, requestId);
    return true;
  }, stale(wordId));

export const discussionReplyWrite = (wordId: string, threadId: string, requestId: string) =>
  write(async (text: string) => {
    await replyToDiscussion(wordId, threadId, text, requestId);
    return true;
  }, stale(wordId));

export const discussionFollowupWrite = (wordId: string, threadId: string, requestId: string) =>
  unhurriedWrite(async (question: string) => {
    const followup = { question, requestId };
    const { userMessage } = await requestDiscussionAiReply(threadId, "followup", followup);
    return Boolean(userMessage);
  }, stale(wordId));

/** Asks again for the answer to a follow-up question, or with "auto" for the thread's own one. */
export const aiReplyWrite = (wordId: string, threadId: string) =>
  unhurriedWrite(
    (requestId: string) =>
      requestId === "auto"
        ? requestDiscussionAiReply(threadId, "auto")
        : retryDiscussionAiReply(threadId, requestId),
    stale(wordId),
  );

export const messageDeletionWrite = (wordId: string) =>
  write(deleteDiscussionMessage, stale(wordId));

export const listDiscussionsForAdmin = (filters: {
  status?: "active" | "deleted" | undefined;
  type?: "root" | "reply" | undefined;
  search?: string | undefined;
  limit: number;
  offset: number;
}) => callDiscussions("listForAdmin", filters, { items: [adminMessage], total: 0 });

export const restoreDiscussionMessage = (messageId: string) =>
  callDiscussions("restore", { message_id: messageId });
