import { errorStatus } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { readableMessage } from "@/session/readableMessage";

/** `empty`: the backend has answered in good order, only without a result. */
export const contentFailureText = (
  error: unknown,
  t: Translate,
  { empty, failed }: { empty: MessageKey; failed: MessageKey },
) => readableMessage(error, t(errorStatus(error) === 200 ? empty : failed));
