import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { readableMessage } from "@/session/readableMessage";
import { isOutOfPoints } from "../api/wallet";

/** Where the backend finds no words: to try again helps against anything but an empty wallet. */
export const readingProblem = (error: unknown, t: Translate, failed: MessageKey): string =>
  readableMessage(error, t(isOutOfPoints(error) ? "chat.custom.error.insufficient" : failed));
