/*
 * Lists the Stripe products whose purchase credits a reseller, and lets an admin set how much each
 * one credits and switch it on or off. The two controls of a row send separate writes through one
 * mutation, each naming the product and only the field it changes, so neither overwrites what the
 * other manages. They share their busy state through the mutation cache rather than through props.
 * The list query feeds the table, and typed amounts live in a draft per row until they are saved.
 */
import { useIsMutating, useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import type { FormEvent } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { formatCents, formatUsdCents, parseDollarsToCents } from "@/site/api/money";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { useDraft } from "@/ui/useDraft";
import {
  adminResellerTopUpsQuery,
  resellerTopUpWrite,
  type AdminResellerTopUpProduct,
} from "../api/resellerTopUps";

/**
 * Two decimals suit the step of the number field: 1250 becomes "12.50" and 0 becomes "0.00". A
 * missing amount gives an empty field, which keeps it apart from a real zero.
 */
const dollarsOf = (cents: number | null | undefined) =>
  cents == null ? "" : (cents / 100).toFixed(2);

/** What either button of a row has begun keeps both of them. */
const useIsRowBusy = (id: string) =>
  useIsMutating({
    // The cache holds running mutations of other kinds too, with other variables or none yet,
    // hence the partial cast and the optional access. Matching on the product id keeps the
    // remaining rows usable while one is being written.
    predicate: ({ state }) =>
      (state.variables as Partial<AdminResellerTopUpProduct> | undefined)?.stripe_product_id === id,
  }) > 0;

/**
 * Edits the credit of one product. The text stays a string in the draft and becomes cents only on
 * submit, so a half-typed number is never converted on the way.
 */
function CreditForm({ product }: { product: AdminResellerTopUpProduct }) {
  const { stripe_product_id, effective_credit_cents } = product;
  const draft = useDraft({ credit: dollarsOf(effective_credit_cents) });
  const { credit } = draft.value;
  const save = useAction(resellerTopUpWrite, {
    done: "到账金额已保存",
    failed: errorFirst("更新失败"),
    // The saved value is taken from what was sent, not from the field or the reply, so the draft
    // settles on exactly the amount this write carried.
    onDone: (_reply, { credit_cents }) => draft.markSaved({ credit: dollarsOf(credit_cents) }),
  });
  const submit = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // An emptied field is no amount of 0, for which resellers would pay and get nothing.
    const credit_cents = parseDollarsToCents(credit);
    // The form is noValidate, so min and step do not stop a submit and this check has to. Null
    // means the text is no amount; beyond 2^53 - 1 cents a number is no longer exact and could be
    // stored as a neighbouring value.
    if (credit_cents === null || !Number.isSafeInteger(credit_cents)) {
      void say("error", "到账金额必须是非负美元金额");
      return;
    }
    // Puts the field into the same form that onDone will mark as saved: "12.5" parses to 1250 and
    // is rewritten as "12.50". Otherwise the two strings would differ although the amount is
    // equal.
    draft.change({ credit: dollarsOf(credit_cents) });
    save.run({ stripe_product_id, credit_cents });
  };
  return (
    <form noValidate onSubmit={submit} className="flex items-center gap-2">
      $
      <Input
        type="number"
        min={0}
        step={0.01}
        aria-label={`到账金额：${product.product_name}`}
        className="h-9 w-28 md:h-9"
        // What is typed during a save would stand beside the word that it has been saved.
        readOnly={save.busy}
        value={credit}
        onChange={({ target }) => draft.change({ credit: target.value })}
      />
      <Button type="submit" variant="outline" size="sm" busy={useIsRowBusy(stripe_product_id)}>
        保存
      </Button>
    </form>
  );
}

/**
 * Flips one product between enabled and disabled. The label names the state a click leads to,
 * while the badge in the status column shows the present one.
 */
function EnableButton({ product }: { product: AdminResellerTopUpProduct }) {
  // A product that comes without the flag counts as disabled, so its first click enables it.
  const { stripe_product_id, is_enabled = false } = product;
  const change = useAction(resellerTopUpWrite, {
    // The list may have been read again before this answer came.
    done: (_reply, sent) => (sent.is_enabled ? "商品已启用" : "商品已停用"),
    failed: errorFirst("更新失败"),
  });
  return (
    <Button
      variant="outline"
      size="sm"
      once
      busy={useIsRowBusy(stripe_product_id)}
      onClick={() => change.run({ stripe_product_id, is_enabled: !is_enabled })}
    >
      {is_enabled ? "设为已停用" : "设为已启用"}
    </Button>
  );
}

const COLUMNS: readonly Column<AdminResellerTopUpProduct>[] = [
  {
    title: "充值商品",
    cell: ({ product_name, plan_code }) => (
      <>
        <p className="font-medium">{product_name}</p>
        <p className="font-mono text-xs text-muted-foreground">{plan_code}</p>
      </>
    ),
  },
  { title: "售价", cell: ({ unit_amount, currency }) => formatCents(unit_amount, currency) },
  {
    title: "到账金额（USD）",
    // The stored credit stands below the form, so that an amount still being typed can be told
    // from the one in force.
    cell: (product) => (
      <>
        <CreditForm product={product} />
        <p className="mt-1 text-xs text-muted-foreground">
          {`当前到账 ${formatUsdCents(product.effective_credit_cents)}`}
        </p>
      </>
    ),
  },
  {
    title: "状态",
    cell: ({ is_enabled }) =>
      is_enabled ? (
        <Badge variant="default">已启用</Badge>
      ) : (
        <Badge variant="outline">已停用</Badge>
      ),
  },
  { title: "操作", cell: (product) => <EnableButton product={product} /> },
];

/**
 * Keyed by product and not by position, each row keeps its own draft when a refresh reorders the
 * list.
 */
const rowKey = ({ stripe_product_id }: AdminResellerTopUpProduct) => stripe_product_id;
const unread = errorFirst("读取失败");

export default function AdminResellerTopUpsPage() {
  const query = useQuery(adminResellerTopUpsQuery());
  // TanStack Query keeps earlier rows when a refetch fails, so the failure is also handed to
  // LoadFailure above the table and not only to Loaded around it.
  return (
    <Page
      width="full"
      title="代理商自助充值"
      description="商品仍从 Stripe 商品页导入；Stripe metadata 需设置 quillmere_product_kind=reseller_topup。"
      actions={
        <Button variant="outline" busy={query.isFetching} onClick={() => void query.refetch()}>
          <RefreshCw aria-hidden />
          刷新
        </Button>
      }
    >
      <div className="space-y-5">
        <Loaded query={query} failed={unread}>
          {(products) => (
            <>
              <LoadFailure query={query} failed={unread} />
              <DataTable
                columns={COLUMNS}
                rows={products}
                rowKey={rowKey}
                empty="还没有代理商充值商品"
              />
            </>
          )}
        </Loaded>
      </div>
    </Page>
  );
}
