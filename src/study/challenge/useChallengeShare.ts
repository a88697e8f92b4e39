import { useState } from "react";
import { toast } from "sonner";
import { unhurriedWrite } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { copyText, SHARE_RESULT, shareText } from "@/platform/share";
import { useAction } from "@/session/useAction";
import { recordChallengeShare } from "@/study/api/challenges";
import { refusalText } from "./refusalText";

interface Invitation {
  setToken: string;
  shareToken: string | undefined;
  /** The link alone, for copying by hand. */
  url: string;
  /** What the friend gets, with the link in it. */
  text: string;
}

interface ShareMessages {
  copied: MessageKey;
  copyByHand: MessageKey;
  /** Takes the `amount` of points. */
  reward: MessageKey;
  failed: MessageKey;
}

/** Sends a friend a challenge: by the system's share sheet, else over the clipboard. */
export function useChallengeShare(
  userEmail: string,
  invite: () => Promise<Invitation>,
  messages: ShareMessages,
) {
  const { t } = useI18n();
  const [manualLink, setManualLink] = useState("");

  const sharing = useAction(
    unhurriedWrite(async () => {
      const { setToken, shareToken, url, text } = await invite();
      const result = await shareText(text);
      if (result === SHARE_RESULT.cancelled) return;
      if (result === SHARE_RESULT.unavailable) {
        if (!(await copyText(text))) {
          setManualLink(url);
          toast.error(t(messages.copyByHand));
          return;
        }
        toast.success(t(messages.copied));
      }

      // The link is on its way: whether the backend noted that is no news for the learner.
      const reward = await recordChallengeShare(setToken, shareToken, userEmail).catch(() => null);
      if (reward?.awarded === true) {
        toast.success(t(messages.reward, { amount: reward.amount ?? 0 }));
      }
    }),
    { failed: (error) => refusalText(error, t(messages.failed)) },
  );

  return {
    share: () => sharing.run(),
    isSharing: sharing.busy,
    /** Set when neither the share sheet nor the clipboard took the text. */
    manualLink,
  };
}
