/*
 * Shows the store's products in a table whose cells save directly through productWrite. One query
 * brings the products, their point prices and the Stripe products that can be bound;
 * ProductCatalogue waits for it and ProductTable builds the columns from it. Edits carry the
 * product_code plus the fields that change. Binding a Stripe product is the one edit that touches
 * two fields, as the card's benefit has to match what is sold.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import { TogglePill } from "@/admin/kit/TogglePill";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { withData } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import {
  productWrite,
  storeCatalogueQuery,
  type StoreCatalogue,
  type StoreProduct,
  type StripeOneTimeProduct,
} from "../api/entitlements";
import { oneTimeProductLabel } from "./ProductForm";
import { cardTypeOf, isMembershipType, storeProductTypeLabel } from "./storeLabels";

interface BindingSelectProps {
  product: StoreProduct;
  choices: readonly StripeOneTimeProduct[];
}

/** Binding gives the card the tier and the duration of what is sold for money. */
function BindingSelect({ product, choices }: BindingSelectProps) {
  const { product_code, product_type, stripe_plan_code } = product;
  const binding = useAction(productWrite, {
    done: "Stripe 商品绑定已更新",
    failed: messageFirst("Stripe 商品绑定失败"),
  });
  // Handles the three kinds of choice. The empty option removes the binding and leaves
  // benefit_config as it is. A plan that is no longer among the choices is refused. A listed plan
  // is bound if its duration fits the product.
  const bind = (plan: string) => {
    if (!plan) return binding.run({ product_code, stripe_plan_code: null });
    const chosen = choices.find(({ plan_code }) => plan_code === plan);
    if (!chosen) return void say("error", "Stripe 商品不存在或已停用");
    const { tier_code, duration_days } = chosen;
    // The card type must be the one that the plan's duration stands for. Otherwise a product of
    // one type would take over the benefit of another.
    if (cardTypeOf(duration_days) !== product_type) {
      return void say("error", "Stripe 商品时长与卡券类型不一致");
    }
    // The plan and the benefit go in one write, so no moment lies between them in which the card
    // is sold under one plan and grants another's benefit.
    return binding.run({
      product_code,
      stripe_plan_code: plan,
      benefit_config: { type: "membership", tier_code, duration_days },
    });
  };
  // A bound plan that is no longer offered gets an option of its own, labelled with its bare code.
  // Without it the select would hold a value that none of its options has, and the present binding
  // could not be seen.
  const isKnown = choices.some(({ plan_code }) => plan_code === stripe_plan_code);
  return (
    <Select
      size="sm"
      className="w-44"
      aria-label={`Stripe 一次性商品：${product_code}`}
      disabled={binding.busy}
      options={[
        { value: "", label: "未绑定" },
        ...(stripe_plan_code && !isKnown
          ? [{ value: stripe_plan_code, label: stripe_plan_code }]
          : []),
        ...choices.map((choice) => ({
          value: choice.plan_code,
          label: oneTimeProductLabel(choice),
        })),
      ]}
      value={stripe_plan_code ?? ""}
      onValueChange={bind}
    />
  );
}

/**
 * Takes the whole catalogue because two columns need more than their row: the point prices and the
 * Stripe choices are kept beside the products, not within them.
 */
const productColumns = ({ prices, stripe_products }: StoreCatalogue): Column<StoreProduct>[] => [
  {
    title: "商品",
    // The cast leaves out numbers, which holds as long as this cell is not made numeric.
    cell: ({ product_code, product_name }) => (
      <>
        <InlineEditCell
          label={`商品名称：${product_code}`}
          className="w-40"
          value={product_name}
          write={productWrite}
          input={(name) => ({ product_code, product_name: name as string | null })}
        />
        <p className="mt-1 w-40 font-mono text-xs wrap-anywhere text-muted-foreground">
          {product_code}
        </p>
      </>
    ),
  },
  {
    title: "类型",
    cell: ({ product_type }) => (
      <Badge variant="outline">{storeProductTypeLabel(product_type)}</Badge>
    ),
  },
  {
    title: "权益快照",
    // JSON.stringify returns undefined for undefined, hence the fallback to an empty text. The
    // cell cuts long snapshots short, so the title carries the full one.
    cell: ({ benefit_config }) => {
      const text = JSON.stringify(benefit_config) ?? "";
      return (
        <span title={text} className="block w-44 truncate font-mono text-xs">
          {text}
        </span>
      );
    },
  },
  {
    title: "Stripe一次性商品",
    // Other product types have no membership to take from a Stripe plan, so they get a dash and no
    // select.
    cell: (product) =>
      isMembershipType(product.product_type) ? (
        <BindingSelect product={product} choices={stripe_products} />
      ) : (
        "—"
      ),
  },
  {
    title: "积分价格",
    // Prices are matched by product_code, and a product can have several or none. Number() lets an
    // amount that arrives as text be grouped too: "1500" reads 1,500 in a locale with commas. Just
    // an explicit false marks a price as disabled.
    cell: ({ product_code }) =>
      prices
        .filter((price) => price.product_code === product_code)
        .map(({ id, amount, point_type_code, is_active }) => (
          <p key={id}>
            {`${Number(amount).toLocaleString()} ${point_type_code}${is_active === false ? "（停用）" : ""}`}
          </p>
        )),
  },
  {
    title: "卡有效期(天)",
    // The numeric prop is what allows the cast to number here; null stands for no value.
    cell: ({ product_code, claim_validity_days }) => (
      <InlineEditCell
        label={`卡有效期：${product_code}`}
        numeric="请输入数字"
        value={claim_validity_days}
        write={productWrite}
        input={(days) => ({ product_code, claim_validity_days: days as number | null })}
      />
    ),
  },
  {
    title: "库存",
    className: "whitespace-nowrap",
    // A null total means no limit, while 0 is a real limit and reads 0/0. With a total of 50 and
    // no remaining count the cell shows 0/50.
    cell: ({ stock_total, stock_remaining }) =>
      stock_total == null ? "不限" : `${stock_remaining ?? 0}/${stock_total}`,
  },
  {
    title: "状态",
    // Here an absent flag counts as off the shelf, the opposite of the point prices, where it
    // counts as active.
    cell: ({ product_code, is_active }) => (
      <TogglePill
        label={`状态：${product_code}`}
        value={is_active === true}
        yes="已上架"
        no="已下架"
        failed={messageFirst("切换失败")}
        write={productWrite}
        input={(on) => ({ product_code, is_active: on })}
      />
    ),
  },
];

const rowKey = ({ product_code }: StoreProduct) => product_code;

export function ProductCatalogue() {
  // isError is also true when a reload fails while older data is still cached. Taking that data
  // away leaves Loaded with the failure alone.
  const query = useQuery(storeCatalogueQuery());
  // Not as it was before a change: prices and shelves would pass for the present ones.
  const current = withData(query, query.isError ? undefined : query.data);
  return (
    <Loaded query={current} failed={messageFirst("加载失败")}>
      {(catalogue) => <ProductTable catalogue={catalogue} />}
    </Loaded>
  );
}

/**
 * A component of its own, because useMemo needs the loaded catalogue and a hook must not be called
 * inside the render callback of Loaded.
 */
function ProductTable({ catalogue }: { catalogue: StoreCatalogue }) {
  // The cells close over the catalogue's prices and Stripe products, so the columns must be
  // rebuilt whenever it changes.
  const columns = useMemo(() => productColumns(catalogue), [catalogue]);
  return (
    <section className="space-y-3">
      <SectionHead title="商品目录" />
      <DataTable columns={columns} rows={catalogue.products} rowKey={rowKey} empty="还没有商品" />
    </section>
  );
}
