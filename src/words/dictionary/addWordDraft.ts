import { invokeFunction } from "@/api/localApi";
import { unwrapServiceReply } from "@/api/serviceReply";
import { getPromptNotConfiguredMessage } from "@/api/textTask";
import type { Locale } from "@/i18n/locale";
import { newRequestId } from "@/platform/ids";
import type { WordV2 } from "../api/records";
import { readableMessage } from "@/session/readableMessage";

const TASK_KEY = "word_import_draft";

const GENERATE_FAILED_TEXTS: Record<Locale, string> = {
  en: "Failed to generate the entry.",
  "zh-CN": "词条生成失败。",
  "zh-TW": "詞條產生失敗。",
};

/** The backend answered, but wrote no entry. */
class DraftRefusedError extends Error {
  constructor(readonly errorCode: string | undefined) {
    super();
  }
}

const isEntry = (content: unknown): content is Partial<WordV2> =>
  typeof content === "object" && content !== null && !Array.isArray(content);

/** Has the AI write a complete entry, ready to be created. */
export async function generateAddWordDraft(word: string): Promise<Partial<WordV2>> {
  const reply = unwrapServiceReply<{ ok: boolean; content: unknown; error_code: string }>(
    await invokeFunction("generateText", {
      task_key: TASK_KEY,
      request_id: newRequestId(),
      operation: "generate_word_import_draft",
      prompt_variables: { word_text: word },
    }),
  );
  if (reply.ok === false || !isEntry(reply.content)) throw new DraftRefusedError(reply.error_code);
  return reply.content;
}

export function draftFailureText(error: unknown, locale: Locale): string {
  const failed = GENERATE_FAILED_TEXTS[locale];
  if (error instanceof DraftRefusedError) {
    return error.errorCode ? `${failed} (${error.errorCode})` : failed;
  }
  return getPromptNotConfiguredMessage(error, TASK_KEY) || readableMessage(error, failed);
}
