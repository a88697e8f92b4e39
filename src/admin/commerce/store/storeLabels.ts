export const STORE_PRODUCT_TYPES = [
  { value: "membership_month", label: "会员月卡" },
  { value: "membership_year", label: "会员年卡" },
  { value: "discount_fixed", label: "固定金额优惠券" },
  { value: "discount_percentage", label: "折扣优惠券" },
];

type ProductType = string | null | undefined;

export const storeProductTypeLabel = (type: ProductType) =>
  STORE_PRODUCT_TYPES.find(({ value }) => value === type)?.label ?? type;

export const isMembershipType = (type: ProductType) => type?.startsWith("membership") ?? false;

/** The type of card that a membership of so many days is sold as. */
export const cardTypeOf = (days: number) => {
  if (days === 30) return "membership_month";
  return days === 365 ? "membership_year" : null;
};
