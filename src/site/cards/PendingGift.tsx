/*
 * Shows the state of a gift that is still waiting and lets its giver resend it, send it to another
 * address or cancel it. Each of the three is an action of its own with its own messages, but they
 * share one way of wording failures and one busy flag, so that only one can be started at a time
 * from these buttons. The address change goes through a dialog, which opens and closes by local
 * state.
 */
import { useState } from "react";
import { errorBody } from "@/api/serviceError";
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import {
  giftAddressWrite,
  giftCancelWrite,
  giftResendWrite,
  type CardAsset,
} from "../api/storeService";
import { GiftAddressDialog } from "./GiftAddressDialog";

/**
 * Error codes from the backend that have a text of their own. The key type admits undefined so
 * that an error without a code can be looked up directly; it finds nothing and takes the general
 * path.
 */
const PROBLEM_KEYS = new Map<string | undefined, MessageKey>([
  ["resend_cooldown", "myCards.gift.resendCooldown"],
  ["resend_limit_reached", "myCards.gift.resendLimit"],
  ["self_gift", "myCards.gift.selfGiftError"],
]);

/** A gift that has not been claimed: where it went, and the ways to change that. */
export function PendingGift({ card, giftId }: { card: CardAsset; giftId: string }) {
  const { t, locale } = useI18n();
  const [isChanging, setChanging] = useState(false);

  // Takes the fallback text first and returns the handler that useAction calls with the error. A
  // "self_gift" error gives the selfGiftError text whichever action met it; an unlisted code goes
  // on to readableMessage, with the action's own fallback behind it.
  const failed = (fallback: MessageKey) => (error: Error) => {
    const key = PROBLEM_KEYS.get(errorBody(error).error);
    if (key) return t(key);
    return readableMessage(error, refusedOrUnanswered(error, t(fallback)));
  };
  const resending = useAction(giftResendWrite, {
    done: t("myCards.gift.resent"),
    failed: failed("myCards.gift.resendFailed"),
  });
  const changing = useAction(giftAddressWrite, {
    done: t("myCards.gift.emailChanged"),
    failed: failed("myCards.gift.changeEmailFailed"),
    // Closing waits for the write to succeed. After a failure the dialog is still open, so the
    // giver can correct the address and send again.
    onDone: () => setChanging(false),
  });
  const cancelling = useAction(giftCancelWrite, {
    done: t("myCards.gift.cancelled"),
    failed: failed("myCards.gift.cancelFailed"),
  });
  // One running action disables all three buttons, so a gift cannot be cancelled here while it is
  // being resent.
  const isBusy = [resending, changing, cancelling].some(({ busy }) => busy);

  return (
    <div className="rounded-xl bg-warning/10 px-4 py-3.5">
      <p className="wrap-anywhere">
        {t("myCards.gift.pendingTo", { email: card.pending_gift_target_email_masked ?? "" })}
      </p>
      <p className="text-sm text-muted-foreground">
        {t("myCards.gift.linkValidUntil", {
          date: formatDay(card.pending_gift_token_expires_at, locale),
        })}
      </p>
      <div className="mt-3 flex flex-wrap gap-2">
        <Button
          variant="outline"
          size="sm"
          once
          busy={resending.busy}
          disabled={isBusy}
          onClick={() => resending.run({ giftId })}
        >
          {t("myCards.gift.resend")}
        </Button>
        <Button variant="outline" size="sm" disabled={isBusy} onClick={() => setChanging(true)}>
          {t("myCards.gift.changeEmail")}
        </Button>
        <Button
          variant="outline"
          size="sm"
          once
          busy={cancelling.busy}
          disabled={isBusy}
          onClick={() => cancelling.run({ giftId, assetId: card.id })}
        >
          {t("myCards.gift.cancel")}
        </Button>
      </div>
      {isChanging && (
        <GiftAddressDialog
          busy={changing.busy}
          onClose={() => setChanging(false)}
          onSend={(targetEmail) => changing.run({ giftId, targetEmail })}
        />
      )}
    </div>
  );
}
