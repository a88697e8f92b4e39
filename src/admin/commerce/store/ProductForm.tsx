/*
 * Draws the form for a new product over a draft that the parent owns. Edits go up as partial
 * changes; those that affect several fields at once come from typeChange and bindingChange. On
 * creation readProductDraft turns the texts into the request or throws a message for the user. The
 * catalogue supplies the tiers and Stripe products, and a second query the point types, which also
 * decide whether a price can be submitted.
 */
import { useQuery } from "@tanstack/react-query";
import { CreatePanel } from "@/admin/kit/CreatePanel";
import { messageFirst } from "@/admin/kit/errorText";
import { textFieldsOf } from "@/admin/kit/TextField";
import { pointTypesQuery } from "@/admin/members/api/points";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import {
  productCreation,
  storeCatalogueQuery,
  type StripeOneTimeProduct,
} from "../api/entitlements";
import { bindingChange, readProductDraft, typeChange, type ProductDraft } from "./productDraft";
import { isMembershipType, STORE_PRODUCT_TYPES } from "./storeLabels";

/**
 * Joins the parts that are present, so a plan without a tier leaves no gap: "Pro", "pro30" and 30
 * days give "Pro · pro30 · 30天". A duration of 0 or null drops out too.
 */
export const oneTimeProductLabel = (product: StripeOneTimeProduct) => {
  const { product_name, plan_code, tier_code, duration_days } = product;
  return [product_name, plan_code, tier_code, duration_days && `${duration_days}天`]
    .filter(Boolean)
    .join(" · ");
};

interface ProductFormProps {
  value: ProductDraft;
  onChange: (changes: Partial<ProductDraft>) => void;
  onCreated: () => void;
}

export function ProductForm({ value, onChange, onCreated }: ProductFormProps) {
  const { data } = useQuery(storeCatalogueQuery());
  // isLoadingError is true when the first load failed. A failed reload does not set it, and the
  // types loaded before stay in use.
  const { data: pointTypes, isLoadingError } = useQuery(pointTypesQuery());
  const creation = useAction(productCreation, {
    done: "商品已创建",
    failed: messageFirst("创建失败"),
    onDone: onCreated,
  });
  // Undefined while the types are unknown, and the draft's own code is then kept. With types a and
  // b, a draft holding b keeps b, while one holding c falls back to a, the first. An empty list
  // leaves the draft's code in place.
  const isOffered = pointTypes?.some(({ type_code }) => type_code === value.point_type_code);
  // A price in points of a type that does not exist could never be paid.
  const point_type_code =
    isOffered || !pointTypes?.[0] ? value.point_type_code : pointTypes[0].type_code;
  const create = () => {
    try {
      // The resolved code has to be put in here, because the fallback is worked out at render and
      // never written back to the draft.
      creation.run(readProductDraft({ ...value, point_type_code }));
    } catch (error) {
      // Checks that fail are thrown before the request is made, so they are told here and the form
      // stays open with its values.
      void say("error", (error as Error).message);
    }
  };
  const input = textFieldsOf(value, onChange);
  // Until the catalogue arrives both lists are empty, and the form can already be filled in apart
  // from these choices.
  const { membership_tiers = [], stripe_products = [] } = data ?? {};

  // Without the point types a product can still be created if it has no price. The duration is
  // read-only, as it follows from other choices. Picking a tier by hand clears the Stripe plan,
  // which brings a tier of its own. The option for no plan matches nothing in the list, so
  // bindingChange then gets undefined. While there are no point types the select gets an empty
  // value, even if the draft holds a code.
  return (
    <CreatePanel
      busy={creation.busy}
      disabled={
        !value.product_code.trim() ||
        !value.product_name.trim() ||
        // Nobody knows yet which types there are.
        (!pointTypes && value.point_amount.trim() !== "")
      }
      onCreate={create}
    >
      {input("product_code", "商品编码（snake_case）")}
      <Field label="卡券类型">
        <Select
          options={STORE_PRODUCT_TYPES}
          value={value.product_type}
          onValueChange={(type) => onChange(typeChange(type))}
        />
      </Field>
      {input("product_name", "商品名称")}
      {isMembershipType(value.product_type) ? (
        <>
          <Field label="会员等级">
            <Select
              placeholder="会员等级"
              options={membership_tiers.map(({ tier_code, tier_name }) => ({
                value: tier_code,
                label: `${tier_name}（${tier_code}）`,
              }))}
              value={value.tier_code}
              onValueChange={(tier_code) => onChange({ tier_code, stripe_plan_code: "" })}
            />
          </Field>
          {input("duration_days", "权益时长（天）", { readOnly: true })}
          <Field label="绑定 Stripe 一次性商品">
            <Select
              options={[
                { value: "", label: "仅积分兑换，不绑定现金商品" },
                ...stripe_products.map((product) => ({
                  value: product.plan_code,
                  label: oneTimeProductLabel(product),
                })),
              ]}
              value={value.stripe_plan_code}
              onValueChange={(plan) =>
                onChange(bindingChange(stripe_products.find(({ plan_code }) => plan_code === plan)))
              }
            />
          </Field>
        </>
      ) : (
        input("campaign_code", "折扣活动编码")
      )}
      {input("claim_validity_days", "卡券有效期（天）")}
      {input("stock_total", "总库存（空=不限）")}
      <Field label="积分类型" error={isLoadingError && "加载失败，请刷新页面"}>
        <Select
          placeholder="积分类型"
          options={(pointTypes ?? []).map(({ type_code, type_name }) => ({
            value: type_code,
            label: type_name || type_code,
          }))}
          value={pointTypes?.length ? point_type_code : ""}
          onValueChange={(type) => onChange({ point_type_code: type })}
        />
      </Field>
      {input("point_amount", "积分价格")}
    </CreatePanel>
  );
}
