import type { StoredRecord } from "../../records";
import { Collection } from "../../store";
import { worldState } from "../../world";

interface AiRequest {
  request_id: string;
  status: "pending" | "succeeded" | "failed";
  retryable: boolean;
  failure_code: string | null;
  tries: number;
  /** When the answer, or its failure, is there. */
  ready_at: number;
}

export interface Message extends StoredRecord {
  word_id: string;
  /** The first message of the thread; null for that one itself. */
  thread_id: string | null;
  /** Empty for the AI. */
  user_email: string;
  content: string;
  request_id: string | null;
  /** The answer that the AI owes to this message. */
  ai_request: AiRequest | null;
  status: "active" | "deleted";
  deletion_type: "self" | "admin" | "parent" | null;
  deleted_by: string | null;
  deleted_at: string | null;
}

const ANSWER_MS = 1000;

export const TIMED_OUT = {
  status: "failed",
  retryable: true,
  failure_code: "provider_timeout",
} as const;

export const newRequest = (
  request_id: string,
  status: AiRequest["status"] = "pending",
): AiRequest => ({
  request_id,
  status,
  retryable: false,
  failure_code: null,
  tries: 1,
  ready_at: Date.now() + ANSWER_MS,
});

export const newMessage = (given: Partial<Message>) => ({
  word_id: "",
  thread_id: null,
  user_email: "",
  content: "",
  request_id: null,
  ai_request: null,
  status: "active" as const,
  deletion_type: null,
  deleted_by: null,
  deleted_at: null,
  ...given,
});

export const messagesOf = worldState(
  (world) =>
    new Collection<Message>(
      () => world.newId("message"),
      () => new Date().toISOString(),
      seedMessages(),
    ),
);

const seedMessages = (): Message[] =>
  [
    {
      id: "message_1",
      user_email: "premium@example.com",
      content:
        "**light** 作形容词可以说 *a light rain*，表示“小雨”。那“大雨”为什么不是 *a big rain*？",
      ai_request: newRequest("auto:message_1", "succeeded"),
    },
    {
      id: "message_2",
      thread_id: "message_1",
      content:
        "英语用 **heavy** 来形容雨大：\n\n- *a heavy rain*：大雨\n- *a light rain*：小雨\n\n" +
        "`light` 和 `heavy` 本来就是一对反义词，说的是“分量”，不是“大小”。",
    },
    {
      id: "message_3",
      thread_id: "message_1",
      user_email: "paid@example.com",
      content: "那 *light traffic* 也是同样的道理吗？",
      request_id: "followup:message_3",
      ai_request: { ...newRequest("followup:message_3", "failed"), ...TIMED_OUT },
    },
    {
      id: "message_4",
      user_email: "paid@example.com",
      content: "我的记法：早晨拉开窗帘，*light* 照进来，心情也跟着 *light* 了。",
    },
  ].map((message, index) => {
    const created_date = new Date(Date.now() - (40 - index * 10) * 60_000).toISOString();
    return {
      ...newMessage({ word_id: "word_light", ...message }),
      id: message.id,
      created_date,
      updated_date: created_date,
    };
  });
