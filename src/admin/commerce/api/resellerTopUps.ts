/*
 * Lists the products with which resellers top up their balance, and changes one at a time. The
 * query and the write go through the same service, and a change makes the list stale.
 */
import { queryOptions } from "@tanstack/react-query";
import { WRITE_DEADLINE_MS, withDeadline } from "@/api/deadline";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const product = {
  stripe_product_id: "",
  product_name: "",
  ...maybe({
    plan_code: "",
    unit_amount: 0,
    currency: "",
    effective_credit_cents: 0,
  }),
};
export type AdminResellerTopUpProduct = typeof product & { is_enabled?: boolean };

const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminResellerTopUpService", { action, ...fields }, example);

export const adminResellerTopUpsQuery = () =>
  queryOptions({
    queryKey: ["adminResellerTopUps"],
    // A reply without products gives an empty list.
    queryFn: async (): Promise<AdminResellerTopUpProduct[]> =>
      (await call("listProducts", {}, { products: [product] })).products ?? [],
  });

/**
 * Both changes are optional, so the credit and the switch can be saved independently.
 */
interface TopUpChange {
  stripe_product_id: string;
  credit_cents?: number;
  is_enabled?: boolean;
}

/**
 * The key is taken from the query itself, so the two cannot drift apart.
 */
export const resellerTopUpWrite = write(
  // Without an end it would hold up its row's other button.
  (change: TopUpChange) => withDeadline(call("updateProduct", change), WRITE_DEADLINE_MS),
  () => [adminResellerTopUpsQuery().queryKey],
);
