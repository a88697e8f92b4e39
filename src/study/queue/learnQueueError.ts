import { isAuthRequiredError } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import { isTransportFailure } from "@/session/readableMessage";
import type { LearnQueueReply } from "@/study/api/learnQueue";

type LearnQueueErrorCode =
  | "index_missing"
  | "vocabulary_not_found"
  | "migration_missing"
  | "unsupported_action"
  | "service_error";

export interface LearnQueueError {
  code: LearnQueueErrorCode;
  title: string;
  detail: string;
  rawMessage: string;
}

/** Codes stand bare or inside the message of a database or a proxy. The first match decides. */
function errorCodeOf(message: string): LearnQueueErrorCode {
  const text = message.toLowerCase();
  const has = (...parts: string[]) => parts.every((part) => text.includes(part));
  if (has("index_missing")) return "index_missing";
  if (has("vocabulary_not_found")) return "vocabulary_not_found";
  if (
    has("migration_missing") ||
    has("requires local table") ||
    has("relation", "does not exist")
  ) {
    return "migration_missing";
  }
  if (
    has("unsupported_action") ||
    has("unknown learnqueueservice action") ||
    has("unsupported learnqueueservice action")
  ) {
    return "unsupported_action";
  }
  return "service_error";
}

interface Failure {
  error?: unknown;
  message?: unknown;
  data?: unknown;
}

const innerError = (data: unknown): unknown =>
  typeof data === "object" && data !== null && "error" in data ? data.error : undefined;

const TEXTS = {
  index_missing: "indexMissing",
  vocabulary_not_found: "vocabularyNotFound",
  migration_missing: "migrationMissing",
  unsupported_action: "unsupportedAction",
} as const;

/** Takes what was thrown, or a reply that reports a failure. */
export function classifyLearnQueueError(failure: unknown, t: Translate): LearnQueueError {
  const { error, message, data } = (failure ?? {}) as Failure;
  const texts = [error, message, innerError(data)].filter((text) => typeof text === "string");
  const rawMessage = texts.find(Boolean) ?? "learnQueueService failed";
  const code = errorCodeOf(rawMessage);
  if (code === "service_error") {
    // The notice about the session stands above every page and says the rest.
    const isWordless = isAuthRequiredError(failure) || isTransportFailure(failure);
    const detail = isWordless ? t("challengeResult.loadFailed") : rawMessage;
    return { code, title: t("learn.error.serviceError.title"), detail, rawMessage };
  }
  return {
    code,
    title: t(`learn.error.${TEXTS[code]}.title`),
    detail: t(`learn.error.${TEXTS[code]}.detail`),
    rawMessage,
  };
}

/** The failure that a reply reports although the request itself went well; else null. */
export function getLearnQueueReplyError(
  reply: LearnQueueReply | null | undefined,
  t: Translate,
): LearnQueueError | null {
  if (!reply) return null;
  const failed = reply.ok === false || Boolean(reply.error) || Boolean(innerError(reply.data));
  return failed ? classifyLearnQueueError(reply, t) : null;
}
