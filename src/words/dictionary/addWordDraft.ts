import { entityClient } from "@/api/entities";
import { invokeFunction } from "@/api/localApi";
import { isRecord } from "@/api/readLike";
import { unwrapServiceReply } from "@/api/serviceReply";
import { getPromptNotConfiguredMessage } from "@/api/textTask";
import { unhurriedWrite, write } from "@/api/write";
import type { Locale } from "@/i18n/locale";
import { newRequestId } from "@/platform/ids";
import { readableMessage } from "@/session/readableMessage";
import { DICTIONARY_SEARCH_PREFIX } from "../api/dictionarySearch";
import type { WordV2 } from "../api/records";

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

/** Has the AI write a complete entry, ready to be created. */
async function generateAddWordDraft(word: string): Promise<Partial<WordV2>> {
  const reply = unwrapServiceReply<{ ok: boolean; content: unknown; error_code: string }>(
    await invokeFunction("generateText", {
      task_key: TASK_KEY,
      request_id: newRequestId(),
      operation: "generate_word_import_draft",
      prompt_variables: { word_text: word },
    }),
  );
  if (reply.ok === false || !isRecord(reply.content)) throw new DraftRefusedError(reply.error_code);
  return reply.content as Partial<WordV2>;
}

/** By its key, a dialog that is opened later knows that the AI is still writing. */
export const wordDraftWrite = {
  ...unhurriedWrite(generateAddWordDraft),
  mutationKey: ["wordDraft"],
};

/** The page behind the dialog may just have said that there is no such word. */
export const wordCreationWrite = write(
  (record: Partial<WordV2>) => entityClient<WordV2>("WordV2").create(record),
  () => [["words"], DICTIONARY_SEARCH_PREFIX],
);

export function draftFailureText(error: unknown, locale: Locale): string {
  const failed = GENERATE_FAILED_TEXTS[locale];
  if (error instanceof DraftRefusedError) {
    return error.errorCode ? `${failed} (${error.errorCode})` : failed;
  }
  return getPromptNotConfiguredMessage(error, TASK_KEY) || readableMessage(error, failed);
}
