/*
 * Defines the columns of the product table, the last of which holds the buttons that act on a row.
 * Price and product state as known from Stripe are shown apart from the local listing and
 * recommendation flags. The Stripe state also decides which buttons can be used. Buttons send only
 * the product's id and the flag they change; the row shows the new state once the list is read
 * again.
 */
import { RefreshCw } from "lucide-react";
import type { Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { formatCents } from "@/site/api/money";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import {
  stripeProductSync,
  stripeProductWrite,
  type StripeProductRecord,
} from "../api/stripeProducts";

/**
 * Both the product and its price must be active. A missing flag counts as inactive, so such a row
 * shows 已停用 and its listing and recommendation buttons are disabled.
 */
const isUsable = (product: StripeProductRecord) =>
  product.stripe_product_active === true && product.stripe_price_active === true;

/**
 * Anything else, a missing mode included, is shown as a one-time purchase and gets no
 * recommendation button.
 */
const isSubscription = ({ checkout_mode }: StripeProductRecord) => checkout_mode === "subscription";

/**
 * Renders nothing for null, undefined or an empty string, so an absent plan code or price id
 * leaves no blank line.
 */
const Small = ({ children }: { children: string | null | undefined }) =>
  children ? <p className="font-mono text-xs text-muted-foreground">{children}</p> : null;

/**
 * Sync does not depend on isUsable, so a product shown as inactive can still be refreshed from
 * Stripe.
 */
function ProductActions({ product }: { product: StripeProductRecord }) {
  const { stripe_product_id, is_enabled = false, is_recommended = false } = product;
  const sync = useAction(stripeProductSync, {
    done: "商品信息已从 Stripe 同步",
    failed: errorFirst("同步失败"),
  });
  const listing = useAction(stripeProductWrite, {
    // The list may have been read again before this answer came.
    done: (_reply, sent) => (sent.is_enabled ? "商品已上架" : "商品已下架"),
    failed: errorFirst("状态更新失败"),
  });
  // Uses the same write as the listing, but as an action of its own, so that the two have their
  // own progress and messages. Each sends just its own flag.
  const recommendation = useAction(stripeProductWrite, {
    // Reads the flag that was sent, for the same reason as above: is_recommended in this row may
    // have changed by then.
    done: (_reply, sent) => (sent.is_recommended ? "已设为推荐商品" : "已取消推荐"),
    failed: errorFirst("推荐状态更新失败"),
  });
  // One running action blocks the three buttons of this row, so its writes do not overlap. During
  // a sync all are disabled, but only the sync button gets busy. Other rows have their own actions
  // and stay usable.
  const busy = [sync, listing, recommendation].some((action) => action.busy);

  return (
    <span className="flex gap-2">
      <Button
        variant="outline"
        size="sm"
        busy={sync.busy}
        disabled={busy}
        onClick={() => sync.run({ stripe_product_id })}
      >
        <RefreshCw aria-hidden />
        同步
      </Button>
      <Button
        variant={is_enabled ? "outline" : "default"}
        size="sm"
        once
        busy={listing.busy}
        disabled={busy || !isUsable(product)}
        onClick={() => listing.run({ stripe_product_id, is_enabled: !is_enabled })}
      >
        {is_enabled ? "下架" : "上架"}
      </Button>
      {isSubscription(product) && (
        <Button
          variant={is_recommended ? "default" : "outline"}
          size="sm"
          once
          busy={recommendation.busy}
          disabled={busy || !isUsable(product)}
          onClick={() => recommendation.run({ stripe_product_id, is_recommended: !is_recommended })}
        >
          {is_recommended ? "取消推荐" : "设为推荐"}
        </Button>
      )}
    </span>
  );
}

export const STRIPE_PRODUCT_COLUMNS: readonly Column<StripeProductRecord>[] = [
  {
    title: "商品",
    cell: ({ product_name, stripe_product_id, plan_code }) => (
      <>
        <p className="font-medium">{product_name}</p>
        <Small>{stripe_product_id}</Small>
        <Small>{plan_code}</Small>
      </>
    ),
  },
  {
    title: "价格",
    // The interval line appears only if there is an interval, so one-time prices do without it.
    cell: ({ unit_amount, currency, stripe_price_id, recurring_interval }) => (
      <>
        {formatCents(unit_amount, currency, "—")}
        <Small>{stripe_price_id}</Small>
        {recurring_interval && <p className="text-xs">{`每 ${recurring_interval}`}</p>}
      </>
    ),
  },
  {
    title: "权益",
    // Boolean is needed because React prints the number 0: with duration_days 0, a bare && would
    // put a "0" under the badge. With 30 the line reads "30 天", and with 0 or no value it is left
    // out.
    cell: (product) => (
      <>
        <Badge variant="outline">{isSubscription(product) ? "订阅" : "一次性"}</Badge>
        {Boolean(product.duration_days) && (
          <p className="mt-1 text-xs">{`${product.duration_days} 天`}</p>
        )}
      </>
    ),
  },
  {
    title: "Stripe 状态",
    cell: (product) =>
      isUsable(product) ? (
        <Badge variant="default">有效</Badge>
      ) : (
        <Badge variant="destructive">已停用</Badge>
      ),
  },
  {
    title: "本地状态",
    // Both flags are local ones and independent of the Stripe state in the column before, so a row
    // can be listed here and inactive there.
    cell: ({ is_enabled, is_recommended }) => (
      <span className="flex flex-col items-start gap-1">
        <Badge variant={is_enabled ? "default" : "muted"}>{is_enabled ? "已上架" : "已下架"}</Badge>
        {is_recommended && <Badge variant="outline">推荐</Badge>}
      </span>
    ),
  },
  { title: "操作", cell: (product) => <ProductActions product={product} /> },
];
