import { queryOptions } from "@tanstack/react-query";
import { callService } from "@/api/serviceReply";
import { errorBody } from "@/api/serviceError";
import { getCurrentLocale } from "@/i18n/locale";
import { translate, type MessageKey } from "@/i18n/translate";
import { newRequestId } from "@/platform/ids";
import { isCodeLikeMessage } from "@/session/membershipUpsell";

export interface DiscussionAiRequest {
  request_id: string;
  /** "pending", "processing", "succeeded"; anything else is a failure. */
  status: string;
  retryable?: boolean | null;
  failure_code?: string | null;
}

export interface DiscussionMessageRecord {
  id: string;
  is_ai?: boolean | null;
  display_name?: string | null;
  short_code?: string | null;
  created_at?: string | null;
  /** Markdown. */
  content?: string | null;
  can_delete?: boolean | null;
  /** On a follow-up question: the request under which its AI answer is tried again. */
  request_id?: string | null;
  ai_request?: DiscussionAiRequest | null;
}

/** The fields of the first message, whose id is the thread's, and what was said below it. */
export interface DiscussionThreadRecord extends DiscussionMessageRecord {
  replies?: DiscussionMessageRecord[] | null;
}

export interface AdminDiscussionRecord {
  id: string;
  type: "root" | "reply";
  word_id: string;
  word?: string | null;
  content?: string | null;
  /** The first message of the thread that a reply belongs to. */
  parent_content?: string | null;
  author_name?: string | null;
  author_email?: string | null;
  status: "active" | "deleted";
  deletion_type?: "self" | "admin" | "parent" | null;
  deleted_by?: string | null;
  deleted_at?: string | null;
  created_at?: string | null;
}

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
    const written = isCodeLikeMessage(message, { reason, error }) ? "" : message;
    super(written || (refusal ? translate(getCurrentLocale(), refusal) : ""), { cause });
  }
}

async function callDiscussions<T extends object>(
  action: string,
  fields: Record<string, unknown>,
): Promise<Partial<T>> {
  try {
    return await callService<T>("wordDiscussionService", { action, ...fields });
  } catch (error) {
    throw new DiscussionError(error);
  }
}

export type DiscussionRequestMode = "post" | "reply" | "followup";

/** The backend takes a repeated request id for the same submission, so a resend never doubles it. */
export const newDiscussionRequestId = (mode: DiscussionRequestMode) => `${mode}:${newRequestId()}`;

export async function listWordDiscussions(wordId: string) {
  const { threads, canPost } = await callDiscussions<{
    threads: DiscussionThreadRecord[];
    canPost: boolean;
  }>("list", { word_id: wordId });
  return { threads: threads ?? [], canPost: canPost === true };
}

export const wordDiscussionsQuery = (wordId: string) =>
  queryOptions({
    queryKey: ["wordDiscussions", wordId],
    queryFn: () => listWordDiscussions(wordId),
    enabled: Boolean(wordId),
    retry: 1,
  });

export const postWordDiscussion = (wordId: string, content: string, requestId: string) =>
  callDiscussions("post", { word_id: wordId, content, request_id: requestId });

export const replyToDiscussion = (
  wordId: string,
  parentId: string,
  content: string,
  requestId: string,
) =>
  callDiscussions("reply", {
    word_id: wordId,
    parent_id: parentId,
    content,
    request_id: requestId,
  });

/** "auto" asks again for the thread's automatic answer, "followup" puts a question of the learner. */
export const requestDiscussionAiReply = (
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

export const retryDiscussionAiReply = (threadId: string, requestId: string) =>
  callDiscussions("retryAiReply", { thread_id: threadId, request_id: requestId });

/** Deleting a thread's first message hides the whole thread. */
export const deleteDiscussionMessage = (messageId: string) =>
  callDiscussions("delete", { message_id: messageId });

export const listDiscussionsForAdmin = (filters: {
  status?: "active" | "deleted" | undefined;
  type?: "root" | "reply" | undefined;
  search?: string | undefined;
  limit: number;
  offset: number;
}) => callDiscussions<{ items: AdminDiscussionRecord[]; total: number }>("listForAdmin", filters);

export const restoreDiscussionMessage = (messageId: string) =>
  callDiscussions("restore", { message_id: messageId });
