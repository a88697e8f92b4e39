import { PaymentElement, useElements, useStripe } from "@stripe/react-stripe-js";
import { CreditCard, Lock } from "lucide-react";
import { useState, type FormEvent } from "react";
import { unhurriedWrite } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import { CardElements } from "../payment/CardElements";
import { CardError, confirmCard } from "../payment/confirmCard";

interface StripePaymentFormProps {
  contextId: string;
  /** Where the buyer comes back to from his bank's own page. */
  returnUrl: string;
  /** His bank has just sent him back without a payment. */
  isSentBack: boolean;
  /** The payment may take place from now on, whatever becomes of this page. */
  onBegin: () => void;
  onRefused: () => void;
  onSubmitted: (status: string) => void;
}

function StripePaymentForm(props: StripePaymentFormProps) {
  const { contextId, returnUrl, isSentBack, onBegin, onRefused, onSubmitted } = props;
  const { t } = useI18n();
  const stripe = useStripe();
  const elements = useElements();
  const [isBlocked, setIsBlocked] = useState(false);
  const payment = useAction(
    unhurriedWrite(async () => {
      if (!stripe || !elements) return;
      const status = await confirmCard({ stripe, elements, contextId, returnUrl, onBegin });
      if (!status) throw new Error(t("checkout.paymentPending"));
      onSubmitted(status);
    }),
    {
      failed: t("checkout.paymentFailed"),
      inline: true,
      onFailed: (error) => {
        if (error instanceof CardError && error.isRefusal) onRefused();
        return false;
      },
    },
  );
  const refusal = isSentBack && !payment.busy ? t("checkout.paymentFailed") : null;
  const problem = payment.problem ?? refusal;
  const pay = (event: FormEvent) => {
    event.preventDefault();
    payment.run();
  };

  return (
    <form className="flex flex-1 flex-col gap-5" onSubmit={pay}>
      <Card>
        <CardContent className="grid gap-4">
          <SectionHead icon={<CreditCard />} title={t("checkout.paymentDetails")} />
          <PaymentElement onLoadError={() => setIsBlocked(true)} />
          {isBlocked && <Alert variant="destructive">{t("checkout.providerUnavailable")}</Alert>}
        </CardContent>
      </Card>
      {/* On a short phone it would cover the card's number. */}
      <BottomBar className="grid gap-2.5 max-md:[@media(max-height:45rem)]:static!">
        {/* Below a card form as tall as a phone, nobody would see it. */}
        {problem && <Alert variant="destructive">{problem}</Alert>}
        <Button
          type="submit"
          size="lg"
          className="w-full"
          busy={payment.busy}
          disabled={!stripe || !elements || isBlocked}
        >
          {t(payment.busy ? "checkout.processing" : "checkout.confirmPayment")}
        </Button>
        <p className="flex items-center justify-center gap-1.5 text-xs text-muted-foreground">
          <Lock aria-hidden className="size-3.5 shrink-0" />
          {t("checkout.secureNotice")}
        </p>
      </BottomBar>
    </form>
  );
}

interface StripePaymentPanelProps extends StripePaymentFormProps {
  publishableKey: string;
  clientSecret: string;
}

/** Takes a card. The processor draws the fields, so that we never see what is typed. */
export function StripePaymentPanel(props: StripePaymentPanelProps) {
  const { publishableKey, clientSecret, ...form } = props;
  return (
    <CardElements publishableKey={publishableKey} clientSecret={clientSecret}>
      <StripePaymentForm {...form} />
    </CardElements>
  );
}
