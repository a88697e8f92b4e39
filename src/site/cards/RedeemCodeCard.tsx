/*
 * Takes a typed code and redeems it for the signed-in user. The answer either completes the
 * redemption or asks for a confirmation; in the second case the id of the card goes into state and
 * from there to ConfirmActivation. The trimmed text is what is sent, while the field keeps exactly
 * what was typed.
 */
import { Ticket } from "lucide-react";
import { useState, type FormEvent } from "react";
import { errorCode } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Input } from "@/ui/Input";
import { SectionHead } from "@/ui/SectionHead";
import { cardCodeWrite, thenReadUser } from "../api/storeService";
import { ConfirmActivation } from "./ConfirmActivation";

export function RedeemCodeCard() {
  const { t } = useI18n();
  const { refreshUser } = useAuth();
  const [typed, setTyped] = useState("");
  const [unconfirmedId, setUnconfirmedId] = useState<string | null>(null);
  const code = typed.trim();

  // A null message means that no success is announced while the confirmation is still open.
  // Otherwise a "frozen" state is reported as a queued membership and not as one that has started.
  const redemption = useAction(thenReadUser(cardCodeWrite, refreshUser), {
    done: ({ requires_confirmation, state }) =>
      requires_confirmation
        ? null
        : t(state === "frozen" ? "myCards.membershipQueued" : "myCards.redeemCode.success"),
    failed: (error) => {
      // Being stopped for too many attempts says nothing about the code, so it must not be
      // reported as an invalid one.
      if (errorCode(error) === "too_many_attempts") return t("myCards.redeemCode.rateLimited");
      return refusedOrUnanswered(error, t("myCards.redeemCode.invalid"));
    },
    // The second argument is the input that was sent, not what stands in the field now. If "AB12"
    // was sent and the field holds " AB12 ", it is emptied; if it already holds "CD34", that text
    // stays.
    onDone: ({ requires_confirmation, asset_id }, redeemed) => {
      // The next code may be there already.
      setTyped((text) => (text.trim() === redeemed.code ? "" : text));
      if (requires_confirmation) setUnconfirmedId(asset_id ?? null);
    },
  });

  const submit = (event: FormEvent) => {
    event.preventDefault();
    // A field of nothing but spaces trims to an empty code and sends nothing.
    if (code) redemption.run({ code });
  };

  return (
    <Card>
      <CardContent>
        <SectionHead
          icon={<Ticket />}
          title={t("myCards.redeemCode.title")}
          description={t("myCards.redeemCode.hint")}
        />
        <form onSubmit={submit} className="mt-4 flex flex-wrap gap-2.5">
          <Input
            aria-label={t("myCards.redeemCode.title")}
            autoComplete="off"
            autoCapitalize="characters"
            spellCheck={false}
            maxLength={48}
            placeholder={t("myCards.redeemCode.placeholder")}
            className="flex-1 basis-72 font-mono placeholder:text-xs"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <Button
            type="submit"
            once
            busy={redemption.busy}
            disabled={!code}
            className="max-sm:w-full"
          >
            {t("myCards.redeemCode.submit")}
          </Button>
        </form>
        <ConfirmActivation assetId={unconfirmedId} onClose={() => setUnconfirmedId(null)} />
      </CardContent>
    </Card>
  );
}
