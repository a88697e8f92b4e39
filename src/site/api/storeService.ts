import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { MEMBERSHIP_KEYS } from "./billing";

const STORE = "storeService";

const callStore = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService(STORE, { action, ...fields }, example);

const price = { id: "", point_type_code: "", amount: "" };
export type StorePrice = typeof price;

const storeProduct = {
  product_code: "",
  /** A card's type; all that begin with "membership" give a membership, the others a discount. */
  product_type: "",
  product_name: "",
  ...maybe({ description: "", stock_total: 0, stock_remaining: 0, claim_validity_days: 0 }),
  prices: [price],
};
export type StoreProduct = typeof storeProduct & { cash_purchase_available?: boolean };

const cardAsset = {
  id: "",
  benefit_type: "",
  status: "",
  ...maybe({
    code_prefix: "",
    expires_at: "",
    redeemed_at: "",
    pending_gift_id: "",
    pending_gift_target_email_masked: "",
    pending_gift_token_expires_at: "",
    received_gifter_display_name: "",
  }),
};
export type CardAsset = typeof cardAsset & { allow_gift?: boolean };

const discountGrant = {
  id: "",
  discount_type: "",
  status: "",
  ...maybe({ campaign_name: "", discount_value: "", expires_at: "" }),
};
export type DiscountGrant = typeof discountGrant;

const membershipPeriod = maybe({
  tier_name: "",
  source_type: "",
  gift: maybe({ gifter_display_name: "" }),
  starts_at: "",
  expires_at: "",
});
export type MembershipEntitlementPeriod = typeof membershipPeriod;

const storeGift = {
  status: "",
  ...maybe({ gifter_display_name: "", message: "", target_email_masked: "" }),
};
export type StoreGift = typeof storeGift & { token_expired?: boolean; is_target?: boolean };

const codePreview = maybe({ product_name: "", tier_name: "", duration_days: 0 });
export type CodePreview = typeof codePreview;

/** `state` "frozen": accepted, and begins when the present membership ends. */
const activation = maybe({ asset_id: "", state: "" });
export type CardActivationResult = Partial<typeof activation> & { requires_confirmation?: boolean };

interface StoreSwitches {
  enabled: boolean;
  cash_cards_enabled: boolean;
  gifting_enabled: boolean;
}

export const storeEnabledQuery = () =>
  queryOptions({
    queryKey: ["storeEnabled"],
    queryFn: () => callStore<StoreSwitches>("isEnabled"),
    staleTime: 60_000,
  });

export const storeProductsQuery = () =>
  queryOptions({
    queryKey: ["storeProducts"],
    queryFn: async () =>
      (await callStore("listProducts", {}, { products: [storeProduct] })).products ?? [],
    staleTime: 60_000,
  });

export const myCardsQuery = (email: string) =>
  queryOptions({
    queryKey: ["myEntitlements", email],
    queryFn: async () =>
      (await callStore("listMyEntitlements", {}, { entitlements: [cardAsset] })).entitlements ?? [],
  });

export const myDiscountsQuery = (email: string) =>
  queryOptions({
    queryKey: ["myDiscounts", email],
    queryFn: async () =>
      (await callStore("listMyDiscounts", {}, { discounts: [discountGrant] })).discounts ?? [],
  });

export const myMembershipPeriodsQuery = (email: string) =>
  queryOptions({
    queryKey: ["myMembershipEntitlements", email],
    queryFn: async () =>
      (await callStore("listMyMembershipEntitlements", {}, { entitlements: [membershipPeriod] }))
        .entitlements ?? [],
    staleTime: 60_000,
  });

export const giftQuery = (token: string) =>
  queryOptions({
    queryKey: ["giftByToken", token],
    queryFn: () =>
      callStore("getGiftByToken", { token }, { gift: storeGift, asset: { benefit_type: "" } }),
  });

/** Handed out for one card on request, and never kept. */
export const viewCardCode = async (assetId: string) =>
  (await callStore("viewCode", { asset_id: assetId }, { code: "" })).code ?? "";

export const previewCardCode = async (code: string) =>
  (await callStore("previewRedeemByCode", { code }, { preview: codePreview })).preview ?? {};

/** What a card that was activated, given or taken changes for its owner. */
const cardKeys = () => [...MEMBERSHIP_KEYS, ["myDiscounts"]];

interface Redemption {
  product_code: string;
  price_id: string;
  /** The same for every try at the same purchase, so that points are spent once. */
  idempotency_key: string;
}

export const productRedemptionWrite = write(
  (redemption: Redemption) => callStore("redeemProduct", redemption),
  () => [["myPointBalances"], ["storeProducts"], ["myEntitlements"]],
);

/** `confirmed` is sent only when it is true: after the backend has asked for it. */
const confirmation = (confirmed = false) => (confirmed ? { confirmed } : {});

interface CardUse {
  assetId: string;
  confirmed?: boolean;
}

export const membershipCardWrite = write(
  ({ assetId, confirmed }: CardUse) =>
    callStore<CardActivationResult>(
      "redeemMembershipCard",
      { asset_id: assetId, ...confirmation(confirmed) },
      activation as CardActivationResult,
    ),
  cardKeys,
);

export const discountCardWrite = write(
  ({ assetId }: CardUse) => callStore("redeemDiscountCard", { asset_id: assetId }),
  cardKeys,
);

export const cardCodeWrite = write(
  ({ code, confirmed }: { code: string; confirmed?: boolean }) =>
    callStore<CardActivationResult>(
      "redeemByCode",
      { code, ...confirmation(confirmed) },
      activation as CardActivationResult,
    ),
  cardKeys,
);

interface NewGift {
  asset_id: string;
  target_email: string;
  gifter_display_name: string;
  message: string | null;
}

export const giftWrite = write((gift: NewGift) => callStore("initiateGift", gift), cardKeys);

export const giftCancelWrite = write(
  ({ giftId }: { giftId: string }) => callStore("cancelGift", { gift_id: giftId }),
  cardKeys,
);

export const giftAddressWrite = write(
  ({ giftId, targetEmail }: { giftId: string; targetEmail: string }) =>
    callStore("updateGiftEmail", { gift_id: giftId, target_email: targetEmail }),
  cardKeys,
);

export const giftResendWrite = write(
  ({ giftId }: { giftId: string }) => callStore("resendGiftEmail", { gift_id: giftId }),
  cardKeys,
);

export const giftClaimWrite = write(
  (token: string) => callStore("claimGift", { token }),
  () => [["myEntitlements"]],
);
