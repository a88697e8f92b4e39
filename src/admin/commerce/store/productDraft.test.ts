/*
 * Checks how the text of the product form becomes a request, and which fields change along with
 * the type or the bound product. The cases lay partial changes over one shared draft by spreading
 * them.
 */
import { expect, test } from "vitest";
import { bindingChange, EMPTY_PRODUCT, readProductDraft, typeChange } from "./productDraft";

const draft = { ...EMPTY_PRODUCT, product_code: " card ", product_name: " 卡 " };

test("a form becomes what the backend takes", () => {
  const year = {
    plan_code: "y",
    product_name: "",
    tier_code: "premium_member",
    duration_days: 365,
  };
  // Full-width digits with blanks around them must come out as "1000", and a stock of "0" must
  // stay 0 instead of becoming null. The 365 days of the plan select the yearly type.
  const bound = { ...draft, ...bindingChange(year), stock_total: "0", point_amount: " １０００ " };
  expect(readProductDraft(bound)).toEqual({
    product: {
      product_code: "card",
      product_type: "membership_year",
      product_name: "卡",
      benefit_config: { type: "membership", tier_code: "premium_member", duration_days: 365 },
      stripe_plan_code: "y",
      claim_validity_days: 90,
      stock_total: 0,
    },
    price: { point_type_code: "general_points", amount: "1000" },
  });
  // Still carries plan code "y" from the binding, so the null expected below shows that a discount
  // drops it.
  const discount = { ...bound, product_type: "discount_fixed", point_amount: " ", stock_total: "" };
  expect(readProductDraft({ ...discount, campaign_code: " spring " })).toMatchObject({
    product: {
      benefit_config: { type: "discount", campaign_code: "spring" },
      stripe_plan_code: null,
      stock_total: null,
    },
    price: null,
  });
  expect(() => readProductDraft(discount)).toThrow("请填写折扣活动编码");
});

test("another type forgets the binding, and a mistyped stock is not endless", () => {
  expect(typeChange("membership_year")).toMatchObject({
    duration_days: "365",
    stripe_plan_code: "",
  });
  // The key must be absent, not undefined, or spreading the change would wipe the draft's
  // duration.
  expect(typeChange("discount_fixed")).not.toHaveProperty("duration_days");
  expect(() => readProductDraft({ ...draft, stock_total: "50张" })).toThrow("请输入数字");
});
