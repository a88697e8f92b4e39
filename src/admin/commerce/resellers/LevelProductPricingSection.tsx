/*
 * Sets, for one reseller level, which membership cards it may buy and at what price. The catalogue
 * of products is the same for each level, while the prices are read per level code; the two are
 * joined by product code in the last column. Each cell holds its own draft and saves alone, so
 * changing one product leaves the others untouched. The cells wait for the prices, because a
 * missing entry is read as not for sale.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo, type FormEvent } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { parseDollarsToCents } from "@/site/api/money";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { Switch } from "@/ui/Switch";
import { useDraft } from "@/ui/useDraft";
import {
  eligibleProductsQuery,
  levelPricesQuery,
  levelPriceWrite,
  type EligibleResellerProduct,
  type LevelProductPrice,
} from "../api/resellers";
import { onOff } from "./issueModes";

/**
 * Gives the shortest text for a plain text field: 1250 becomes "12.5" and 1200 becomes "12". No
 * price gives an empty field, not "0".
 */
const dollarsOf = (cents: number | null | undefined) => (cents == null ? "" : String(cents / 100));

interface LevelProductPriceCellProps {
  levelCode: string;
  productCode: string;
  /** None: the level does not sell the product. */
  price: LevelProductPrice | undefined;
}

/**
 * Switch and price form one draft and go out in one write. Turning the switch saves nothing by
 * itself; it shows or hides the price field until the form is submitted.
 */
function LevelProductPriceCell(props: LevelProductPriceCellProps) {
  const { levelCode, productCode, price } = props;
  // Without a price entry the cell starts switched off and empty.
  const draft = useDraft({
    isOn: price?.is_purchasable === true,
    dollars: dollarsOf(price?.price_cents),
  });
  const { isOn, dollars } = draft.value;
  const saving = useAction(levelPriceWrite, {
    done: "已保存",
    failed: errorFirst("保存失败"),
    // Takes the values that were sent. A product sent as off carried a null price, so its saved
    // text is empty.
    onDone: (_reply, { is_purchasable, price_cents }) =>
      draft.markSaved({ isOn: is_purchasable, dollars: dollarsOf(price_cents) }),
  });
  const save = (event: FormEvent) => {
    event.preventDefault();
    const cents = parseDollarsToCents(dollars);
    // Only a product on sale needs a price. When the switch is off the hidden text is not checked,
    // so a leftover that is no amount cannot block taking the product off sale.
    if (isOn && cents === null) return void say("error", "请输入代理价（美元）");
    // Brings the text into the form that onDone marks as saved: "12.50" parses to 1250 and is
    // shown as "12.5".
    draft.change({ dollars: dollarsOf(cents) });
    // The price goes out as null when the product is off, even if the hidden field still holds
    // one.
    return saving.run({
      level_code: levelCode,
      product_code: productCode,
      is_purchasable: isOn,
      price_cents: isOn ? cents : null,
    });
  };
  return (
    <form className="flex items-center gap-3" onSubmit={save}>
      <Switch
        aria-label={`可购：${productCode}`}
        checked={isOn}
        disabled={saving.busy}
        onCheckedChange={(on) => draft.change({ isOn: on })}
      />
      <span className="text-xs whitespace-nowrap text-muted-foreground">{onOff(isOn)}</span>
      {isOn && (
        <Input
          inputMode="decimal"
          autoComplete="off"
          aria-label={`代理价：${productCode}`}
          placeholder="美元"
          className="h-9 w-24 md:h-9"
          // What is typed during a save would stand beside the word that it has been saved.
          readOnly={saving.busy}
          value={dollars}
          onChange={({ target }) => draft.change({ dollars: target.value })}
        />
      )}
      <Button type="submit" variant="outline" size="sm" busy={saving.busy}>
        保存
      </Button>
    </form>
  );
}

/**
 * The columns are built per level because the last cell needs the level code and its prices,
 * neither of which is part of a product row.
 */
const pricingColumns = (
  levelCode: string,
  prices: readonly LevelProductPrice[] | undefined,
): Column<EligibleResellerProduct>[] => [
  {
    title: "卡券商品",
    cell: ({ product_name, product_code }) => (
      <>
        {product_name}
        <span className="block font-mono text-xs text-muted-foreground">{product_code}</span>
      </>
    ),
  },
  {
    title: "会员权益",
    cell: ({ benefit_config }) => {
      // The benefit settings may be absent, and then both halves show a dash. A duration of 0
      // shows a dash as well, since it is tested for truth.
      const { tier_code, duration_days } = benefit_config ?? {};
      return `${tier_code || "—"} · ${duration_days ? `${duration_days} 天` : "—"}`;
    },
  },
  {
    title: "此级别的可购与代理价",
    // Before they have been read, it would be off, and a save take the product and its price away.
    cell: ({ product_code }) =>
      prices && (
        <LevelProductPriceCell
          levelCode={levelCode}
          productCode={product_code}
          price={prices.find((entry) => entry.product_code === product_code)}
        />
      ),
  },
];

const rowKey = ({ product_code }: EligibleResellerProduct) => product_code;

export function LevelProductPricingSection({ levelCode }: { levelCode: string }) {
  const products = useQuery(eligibleProductsQuery());
  // The shared options are spread last, so they win over options of the same name in the query.
  const prices = useQuery({ ...levelPricesQuery(levelCode), ...SAVED_WHOLE });
  // Rebuilt only when the level or its prices change. The products are left out because they reach
  // the table as rows.
  const columns = useMemo(() => pricingColumns(levelCode, prices.data), [levelCode, prices.data]);
  // Both reads must have settled before the table appears. If the prices fail, the catalogue can
  // still be listed, but its price cells stay blank and nothing can be saved from them.
  return (
    <section className="space-y-3">
      <SectionHead
        title={`级别「${levelCode}」的卡券商品定价与范围`}
        description="可售目录来自卡券商城中已启用的会员卡。代理价是此级别的固定采购价；改价只影响后续订单，不会改写历史订单快照。"
      />
      <FailedLoads queries={[products, prices]}>加载失败</FailedLoads>
      {products.isPending || prices.isPending ? (
        <PageSpinner className="min-h-40" />
      ) : (
        <DataTable
          columns={columns}
          rows={products.data}
          rowKey={rowKey}
          empty="暂无已启用的会员卡"
        />
      )}
    </section>
  );
}
