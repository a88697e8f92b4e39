import { CardElements } from "../payment/CardElements";
import { ResellerTopUpPaymentForm, type TopUpPaymentProps } from "./ResellerTopUpPaymentForm";

/** Apart from its dialog, since it brings the card processor's code. */
export const TopUpPayment = (props: TopUpPaymentProps) => (
  <CardElements
    publishableKey={props.context.publishable_key ?? ""}
    clientSecret={props.context.client_secret ?? ""}
  >
    <ResellerTopUpPaymentForm {...props} />
  </CardElements>
);
