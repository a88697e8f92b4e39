import { useQuery } from "@tanstack/react-query";
import { Swords } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { createChallengeSet, createChallengeShareLink } from "@/study/api/challenges";
import { dailyTasksQuery } from "@/study/api/growth";
import { ManualLink } from "@/study/challenge/ManualLink";
import { percentOf } from "@/study/challenge/score";
import { useChallengeShare } from "@/study/challenge/useChallengeShare";
import { Button } from "@/ui/Button";

interface ChallengeShareButtonProps {
  /** The reference of the quiz round. */
  sessionRef: string;
  total: number;
  correct: number;
}

/** Makes a challenge of a finished quiz and hands its link to a friend. */
export function ChallengeShareButton({ sessionRef, total, correct }: ChallengeShareButtonProps) {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const email = user?.email ?? "";
  const tasks = useQuery({ ...dailyTasksQuery(email), enabled: email !== "" && !isDemoSession });

  const makeChallenge = async () => {
    const set = await createChallengeSet(sessionRef, email);
    const setToken = set.set_token ?? "";
    const link = await createChallengeShareLink(setToken, email);
    const url = link.short_url || link.url || set.url;
    if (!url) throw new Error("The challenge has no link");
    const score = { total, correct, accuracy: percentOf(correct, total) };
    const text = t("review.reinforcement.challengeShare.text", { ...score, url });
    return { setToken, shareToken: link.share_token, url, text };
  };
  const { share, isSharing, manualLink } = useChallengeShare(email, makeChallenge, {
    copied: "review.reinforcement.challengeShare.copied",
    copyByHand: "review.reinforcement.challengeShare.manualCopy",
    reward: "review.reinforcement.challengeShare.rewardToast",
    failed: "review.reinforcement.challengeShare.failed",
  });

  if (isDemoSession || tasks.data?.enabled !== true) return null;
  return (
    <>
      <Button size="lg" variant="secondary" once busy={isSharing} onClick={share}>
        <Swords aria-hidden />
        {t("review.reinforcement.challengeShare.button")}
      </Button>
      <ManualLink url={manualLink} className="sm:col-span-2" />
    </>
  );
}
