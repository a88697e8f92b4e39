/*
 * Shows the buttons of one card: use it, give it away or view its code. A single `dialog` state
 * decides what is open, so the code, the gift form and the confirmation exclude one another. The
 * buttons share `isBusy`, so one running action blocks the others. An activation that needs a yes
 * moves on to `ConfirmActivation`, which runs it again as confirmed.
 */
import { Gift, Sparkles } from "lucide-react";
import { useState } from "react";
import { errorBody } from "@/api/serviceError";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import {
  discountCardWrite,
  giftWrite,
  isMembershipCard,
  viewCardCode,
  type CardAsset,
} from "../api/storeService";
import { CodeDialog } from "./CodeDialog";
import { ConfirmActivation } from "./ConfirmActivation";
import { GiftDialog } from "./GiftDialog";
import { useMembershipActivation } from "./useMembershipActivation";

type OpenDialog =
  | { name: "gift" }
  | { name: "confirmation" }
  /** Held nowhere else, and gone with the dialog. Empty while it is on its way. */
  | { name: "code"; code: string };

/** What can be done with a card that has not been used. Each card is busy by itself. */
export function CardButtons({ card, canGive }: { card: CardAsset; canGive: boolean }) {
  const { t } = useI18n();
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const close = () => setDialog(null);
  const isMembership = isMembershipCard(card);

  const view = useAction(
    write(async () => {
      const code = await viewCardCode(card.id);
      // Not for someone who has closed the dialog meanwhile.
      setDialog((open) => (open?.name === "code" ? { name: "code", code } : open));
    }),
    {
      failed: t("myCards.viewFailed"),
      // Without this the dialog would stay open, waiting for a code that does not come.
      onFailed: () => {
        close();
        return false;
      },
    },
  );
  // This also runs after a plain success, where `requires_confirmation` is missing or false and no
  // dialog opens.
  const activation = useMembershipActivation({
    onDone: ({ requires_confirmation }) =>
      requires_confirmation && setDialog({ name: "confirmation" }),
  });
  const binding = useAction(discountCardWrite, {
    done: t("myCards.discountBound"),
    failed: t("myCards.activateFailed"),
  });
  const gift = useAction(giftWrite, {
    done: t("myCards.gift.sent"),
    failed: (error) =>
      errorBody(error).error === "self_gift"
        ? t("myCards.gift.selfGiftError")
        : readableMessage(error, t("myCards.gift.sendFailed")),
    onDone: close,
  });
  // Hooks must run on every render, so both are set up above and the kind of card only picks which
  // one the button uses.
  const use = isMembership ? activation : binding;
  const isBusy = [view, use, gift].some(({ busy }) => busy);

  return (
    <div className="flex flex-wrap gap-2">
      <Button
        variant="secondary"
        size="sm"
        once
        busy={use.busy}
        disabled={isBusy}
        onClick={() => use.run({ assetId: card.id })}
      >
        <Sparkles aria-hidden />
        {t(isMembership ? "myCards.activateMembership" : "myCards.bindDiscount")}
      </Button>
      {canGive && card.status === "available" && card.allow_gift === true && (
        <Button
          variant="outline"
          size="sm"
          disabled={isBusy}
          onClick={() => setDialog({ name: "gift" })}
        >
          <Gift aria-hidden />
          {t("myCards.gift.button")}
        </Button>
      )}
      <Button
        variant="ghost"
        size="sm"
        disabled={isBusy}
        onClick={() => {
          // The dialog has to be opened first: `view` puts the code only into a dialog named
          // "code" that is open at that time. The empty string makes it show a placeholder until
          // then.
          setDialog({ name: "code", code: "" });
          view.run();
        }}
      >
        {t("myCards.viewCode")}
      </Button>

      {dialog?.name === "code" && <CodeDialog code={dialog.code} onClose={close} />}
      {dialog?.name === "gift" && (
        <GiftDialog
          busy={gift.busy}
          onClose={close}
          onSend={(form) => gift.run({ asset_id: card.id, ...form })}
        />
      )}
      <ConfirmActivation
        assetId={dialog?.name === "confirmation" ? card.id : null}
        onClose={close}
      />
    </div>
  );
}
