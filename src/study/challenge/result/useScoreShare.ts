import { useI18n } from "@/i18n/I18nProvider";
import { getPublicWebOrigin } from "@/platform/shell";
import type { ChallengeResult } from "@/study/api/challengeResults";
import { createChallengeShareLink } from "@/study/api/challenges";
import { buildChallengeShareUrl } from "../challengePaths";
import { useChallengeShare } from "../useChallengeShare";

/** Sends a friend the learner's score and the way to the same challenge. */
export function useScoreShare(result: Partial<ChallengeResult>, userEmail: string) {
  const { t } = useI18n();
  const { set_token: setToken = "", my_invite_code, correct_count, total_count } = result;

  const tellScore = async () => {
    const link = await createChallengeShareLink(setToken, userEmail).catch(() => null);
    const url =
      link?.short_url || buildChallengeShareUrl(getPublicWebOrigin(), setToken, my_invite_code);
    const score = { correct: correct_count ?? 0, total: total_count ?? 0 };
    const text = t("challengeResult.shareText", { ...score, url });
    return { setToken, shareToken: link?.share_token, url, text };
  };
  const { share, ...state } = useChallengeShare(userEmail, tellScore, {
    copied: "challengeResult.shareCopied",
    copyByHand: "challengeResult.shareManualCopy",
    reward: "challengeResult.shareRewardToast",
    failed: "challengeResult.shareFailed",
  });
  const shareScore = () => {
    if (setToken) share();
  };
  return { ...state, shareScore };
}
