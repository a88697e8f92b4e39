import { useMutation } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useUpsell } from "@/session/useUpsell";
import { startReinforcement } from "@/study/api/reinforcement";
import { getLimitUpsellText } from "./reinforcementTexts";

interface StartQuiz {
  start: () => void;
  isStarting: boolean;
  /** The last try: the bank had no questions, or an error that is no daily limit. */
  failure: "no_questions" | Error | null;
  upsellDialog: ReactNode;
}

/** Starts a quiz for a review round and opens it. A daily limit leads to the upgrade offer. */
export function useStartQuiz(reviewRunId: string, onRefused?: () => void): StartQuiz {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const navigate = useNavigate();
  const { showUpsell, upsellDialog } = useUpsell();
  const { mutate, isPending, data, error } = useMutation({
    mutationFn: () => startReinforcement(reviewRunId, email),
  });

  // These callbacks do not run when the learner has left the page meanwhile.
  const start = () => {
    if (!reviewRunId) return;
    mutate(undefined, {
      onSuccess: (ref) => {
        if (ref) void navigate(`/review/reinforcement/${encodeURIComponent(ref)}`);
        else onRefused?.();
      },
      onError: (refusal) => {
        const offer = getLimitUpsellText(refusal, t);
        if (offer === null) return;
        showUpsell(offer);
        onRefused?.();
      },
    });
  };

  return {
    start,
    isStarting: isPending,
    failure: data === null ? "no_questions" : getLimitUpsellText(error, t) === null ? error : null,
    upsellDialog,
  };
}
