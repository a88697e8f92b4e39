import { useMutation, useQuery } from "@tanstack/react-query";
import { Swords } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { copyText, SHARE_RESULT, shareText } from "@/platform/share";
import { useAuth } from "@/session/AuthProvider";
import {
  createChallengeSet,
  createChallengeShareLink,
  recordChallengeShare,
} from "@/study/api/challenges";
import { dailyTasksQuery } from "@/study/api/growth";
import { readableMessage } from "@/session/readableMessage";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";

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
  /** Shown for copying by hand, when neither the share sheet nor the clipboard took it. */
  const [manualLink, setManualLink] = useState("");

  const shareChallenge = async () => {
    const set = await createChallengeSet(sessionRef, email);
    const setToken = set.set_token ?? "";
    const link = await createChallengeShareLink(setToken, { userEmail: email });
    const url = link.short_url || link.url || set.url;
    const accuracy = total > 0 ? Math.round((correct / total) * 100) : 0;
    const text = t("review.reinforcement.challengeShare.text", { total, correct, accuracy, url });

    const result = await shareText(text);
    if (result === SHARE_RESULT.cancelled) return;
    if (result === SHARE_RESULT.unavailable) {
      if (!(await copyText(text))) {
        setManualLink(url);
        toast.error(t("review.reinforcement.challengeShare.manualCopy"));
        return;
      }
      toast.success(t("review.reinforcement.challengeShare.copied"));
    }

    // The link is on its way: whether the backend noted that is no news for the learner.
    const shared = { setToken, userEmail: email, shareToken: link.share_token };
    const reward = await recordChallengeShare(shared).catch(() => null);
    if (reward?.awarded === true) {
      const amount = reward.amount ?? 0;
      toast.success(t("review.reinforcement.challengeShare.rewardToast", { amount }));
    }
  };

  const share = useMutation({
    mutationFn: shareChallenge,
    onError: (error) =>
      toast.error(readableMessage(error, t("review.reinforcement.challengeShare.failed"))),
  });

  if (isDemoSession || tasks.data?.enabled !== true) return null;
  const label = t("review.reinforcement.challengeShare.button");
  return (
    <>
      <Button size="lg" variant="secondary" busy={share.isPending} onClick={() => share.mutate()}>
        <Swords aria-hidden />
        {label}
      </Button>
      {manualLink && (
        <Input
          readOnly
          value={manualLink}
          aria-label={label}
          className="sm:col-span-2"
          onFocus={(event) => event.currentTarget.select()}
        />
      )}
    </>
  );
}
