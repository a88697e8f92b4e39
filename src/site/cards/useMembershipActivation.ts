/*
 * Wraps the activation of a membership card as an action with its messages, and leaves it to the
 * caller what happens afterwards. The result reaches onDone even when the backend still asks for
 * confirmation, so the caller has to look at requires_confirmation itself.
 */
import { errorCode } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { membershipCardWrite, thenReadUser, type CardActivationResult } from "../api/storeService";

interface ActivationOutcome {
  onDone: (result: CardActivationResult) => void;
  onFailed?: () => void;
}

/** Activates a membership card, or learns that the backend wants to be told twice. */
export function useMembershipActivation({ onDone, onFailed }: ActivationOutcome) {
  const { t } = useI18n();
  const { refreshUser } = useAuth();
  return useAction(thenReadUser(membershipCardWrite, refreshUser), {
    // No success text while a confirmation is outstanding, since nothing has been activated yet.
    done: ({ requires_confirmation, state }) =>
      requires_confirmation
        ? null
        : t(state === "frozen" ? "myCards.membershipQueued" : "myCards.membershipActivated"),
    failed: (error) =>
      errorCode(error) === "auto_renewing_subscription_conflict"
        ? t("myCards.autoRenewConflict")
        : readableMessage(error, t("myCards.activateFailed")),
    onDone,
    // Returns false whether or not the caller passed a callback, so the callback's own return
    // value never reaches useAction.
    onFailed: () => {
      onFailed?.();
      return false;
    },
  });
}
