import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { useAction } from "@/session/useAction";
import { quizStartWrite } from "@/study/api/reinforcement";
import { getLimitUpsellText } from "./reinforcementTexts";

/** Starts a quiz for a review round and opens it. A daily limit leads to the upgrade offer. */
export function useStartQuiz(reviewRunId: string, onRefused?: () => void) {
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const email = useAuth().user?.email ?? "";
  const navigate = useNavigate();
  const { run, busy, result, problem } = useAction(quizStartWrite(reviewRunId, email), {
    onDone: (ref) => {
      if (ref) void navigate(`/review/reinforcement/${encodeURIComponent(ref)}`);
      else onRefused?.();
    },
    onFailed: (refusal) => {
      const offer = getLimitUpsellText(refusal, t);
      if (offer === null) return false;
      offerMembership(offer);
      onRefused?.();
      return true;
    },
    failed: t("review.reinforcement.startFailed"),
    inline: true,
  });
  return {
    start: () => reviewRunId && run(),
    isStarting: busy,
    /** The bank had no questions. */
    isWithoutQuestions: result === null,
    problem,
  };
}
