import type { Context } from "./functions/types";
import type { Fields } from "./readers";
import { type World, worldState } from "./world";

/** One purchase attempt, from the choice of the item to its delivery. */
export interface Payment {
  id: string;
  /** The same key names the same attempt. */
  idempotencyKey: string;
  buyerId: string;
  kind: string;
  provider: "stripe" | "google_play";
  /** In the card processor's words. */
  status: "requires_payment_method" | "processing" | "succeeded" | "canceled";
  clientSecret: string;
  /** What the reply names as `plan`. */
  product: Fields;
  /** How often someone must ask before the paid purchase is there. */
  asksLeft: number;
  deliver: () => void;
}

/** What one kind of purchase sells. Refuses an order that it cannot fill. */
type Seller = (order: Fields, context: Context) => Pick<Payment, "product" | "deliver">;

/** By `purchase_kind`. Each family adds its own when its file is loaded. */
export const sellers = new Map<string, Seller>();

export const payments = worldState<Payment[]>(() => []);

/** The processor has accepted the payment. Its word travels for a while. */
export function acceptPayment(payment: Payment, status: Payment["status"], asks = 3): void {
  payment.status = status;
  payment.asksLeft = asks;
}

/** To be called whenever someone asks about a payment: the purchase is delivered after a few times. */
export function followPayment(payment: Payment): void {
  if (payment.asksLeft === 0) return;
  payment.asksLeft -= 1;
  if (payment.asksLeft > 0) return;
  payment.status = "succeeded";
  payment.deliver();
}

export const isDelivered = ({ status, asksLeft }: Payment): boolean =>
  status === "succeeded" && asksLeft === 0;

export const findPayment = (world: World, id: string) =>
  payments(world).find((payment) => payment.id === id);
