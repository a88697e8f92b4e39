/*
 * Wraps the four backend steps, planning, confirmation, writing and voicing, as actions that share
 * one way of reporting failure. A failure first tells the host whether points ran out, then posts
 * a text to the chat. Success is not reported in the chat from here.
 */
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { useAction } from "@/session/useAction";
import {
  confirmationWrite,
  dialoguesWrite,
  planWrite,
  voicingWrite,
} from "../api/customContentSteps";
import { isOutOfPoints } from "../api/wallet";
import type { PostMessage } from "../chat/chatTypes";
import { contentFailureText } from "./contentFailure";

interface ContentSteps {
  post: PostMessage;
  onCreated: (projectId: string) => void;
  /** A message that has failed, in its own words. */
  onUnsent: (message: string) => void;
  onFailed: (isOutOfPoints: boolean) => void;
}

/** The steps that have the backend's AI work. Each runs once for a press, and the chat tells why one fails. */
export function useContentSteps({ post, onCreated, onUnsent, onFailed }: ContentSteps) {
  const { t } = useI18n();
  // Takes a step's two fallback texts and returns its failure handler, so the steps differ in
  // wording alone.
  const tell = (empty: MessageKey, failed: MessageKey) => (error: Error) => {
    const isPoor = isOutOfPoints(error);
    // Called with false as well, so a failure of another kind clears an earlier lack of points in
    // the host.
    onFailed(isPoor);
    const text = contentFailureText(error, t, { empty, failed });
    post("system", isPoor ? t("chat.custom.error.insufficient") : text);
    return true;
  };
  return {
    planning: useAction(planWrite(t("voice.source.myContent"), onCreated), {
      // Planning alone starts from typed words, so they are handed back before the failure is
      // told; the other steps can be repeated with a button.
      onFailed: (error, { message }) => {
        onUnsent(message);
        return tell("chat.custom.error.noResult", "chat.custom.error.notUnderstood")(error);
      },
    }),
    confirmation: useAction(confirmationWrite(), {
      onFailed: tell("chat.custom.error.noResult", "chat.custom.error.confirmFailed"),
    }),
    writing: useAction(dialoguesWrite(), {
      onFailed: tell("chat.custom.error.noDialogues", "chat.custom.error.generateFailed"),
    }),
    voicing: useAction(voicingWrite(), {
      onFailed: tell("chat.custom.error.noAudio", "chat.custom.error.generateFailed"),
    }),
  };
}
