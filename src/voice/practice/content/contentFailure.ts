import { errorStatus } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";

/**
 * `empty`: the backend has answered in good order, only without a result. What a gateway no longer waited for
 * may still be written, and paid for: to press again at once would have it written twice.
 */
export const contentFailureText = (
  error: Error,
  t: Translate,
  { empty, failed }: { empty: MessageKey; failed: MessageKey },
) =>
  readableMessage(
    error,
    errorStatus(error) === 200 ? t(empty) : refusedOrUnanswered(error, t(failed)),
  );
