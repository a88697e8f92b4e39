import { useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { copyText, SHARE_RESULT, shareText } from "@/platform/share";
import { getPublicWebOrigin } from "@/platform/shell";
import type { ChallengeResult } from "@/study/api/challengeResults";
import {
  buildChallengeShareUrl,
  createChallengeShareLink,
  recordChallengeShare,
} from "@/study/api/challenges";

/** Sends a friend the learner's score and the way to the same challenge. */
export function useScoreShare(result: Partial<ChallengeResult>, userEmail: string) {
  const { t } = useI18n();
  const [isSharing, setIsSharing] = useState(false);
  /** Shown for copying by hand, when neither the share sheet nor the clipboard took it. */
  const [manualLink, setManualLink] = useState("");

  const share = async (setToken: string) => {
    const created = await createChallengeShareLink(setToken, { userEmail }).catch(() => null);
    const url =
      created?.short_url ||
      buildChallengeShareUrl(getPublicWebOrigin(), setToken, result.my_invite_code);
    const text = t("challengeResult.shareText", {
      correct: result.correct_count ?? 0,
      total: result.total_count ?? 0,
      url,
    });

    const outcome = await shareText(text);
    if (outcome === SHARE_RESULT.cancelled) return;
    if (outcome === SHARE_RESULT.unavailable) {
      if (!(await copyText(text))) {
        setManualLink(url);
        toast.error(t("challengeResult.shareManualCopy"));
        return;
      }
      toast.success(t("challengeResult.shareCopied"));
    }

    const shared = { setToken, userEmail, shareToken: created?.share_token };
    const reward = await recordChallengeShare(shared).catch(() => null);
    if (reward?.awarded === true) {
      toast.success(t("challengeResult.shareRewardToast", { amount: reward.amount ?? 0 }));
    }
  };

  const shareScore = async () => {
    if (!result.set_token || isSharing) return;
    setIsSharing(true);
    await share(result.set_token).catch(() => toast.error(t("challengeResult.shareFailed")));
    setIsSharing(false);
  };

  return { shareScore, isSharing, manualLink };
}
