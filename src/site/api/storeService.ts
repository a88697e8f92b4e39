/*
 * Reads products, cards, discounts, membership periods and gifts through `callStore`, and offers
 * the writes that buy, activate, give and claim them. Example objects such as `storeProduct` serve
 * twice: they are handed over with a call, and `typeof` makes the types from them. Writes that
 * must not be repeated blindly go through `unlessDone`, which asks the backend again when an
 * answer was lost. The second argument of a write names the query keys it touches.
 */
import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { maybe } from "@/api/readLike";
import { isUnanswered } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import { write, type Write } from "@/api/write";
import { createAttemptKeys } from "@/platform/attemptKey";
import { MEMBERSHIP_KEYS } from "./billing";

/**
 * `fields` is spread after `action`, so a field of that name would replace the action.
 */
const callStore = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("storeService", { action, ...fields }, example);

/** `amount`: whole points as decimal text, since they may go beyond what a number holds exactly. */
const price = { id: "", point_type_code: "", amount: "" };
export type StorePrice = typeof price;

const storeProduct = {
  product_code: "",
  product_type: "",
  product_name: "",
  ...maybe({
    description: "",
    /** None: as many as are wanted. */
    stock_total: 0,
    stock_remaining: 0,
    claim_validity_days: 0,
    prices: [price],
  }),
};
/**
 * The flag is added to the type alone; the example that goes with the call does not mention it.
 */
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

/** All other cards give a discount. */
export const isMembershipCard = ({ benefit_type }: CardAsset) =>
  String(benefit_type).startsWith("membership");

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
  /** "pending" while it can be claimed. */
  status: "",
  ...maybe({ gifter_display_name: "", message: "", target_email_masked: "" }),
};
type StoreGift = typeof storeGift & { token_expired?: boolean; is_target?: boolean };

const giftedCard = maybe({ benefit_type: "", status: "" });

export interface GiftView {
  gift?: StoreGift | null;
  asset?: typeof giftedCard | null;
}

const codePreview = maybe({ product_name: "", tier_name: "", duration_days: 0 });
export type CodePreview = typeof codePreview;

/** `state` "frozen": accepted, and begins when the present membership ends. */
const activation = maybe({ asset_id: "", state: "" });
/**
 * Each field may be missing: after a lost answer, `unlessDone` gives an empty object even though
 * the card was activated.
 */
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

/** The entries that a reply has under one of its fields. */
async function listFrom<Entry>(action: string, field: string, example: Entry): Promise<Entry[]> {
  // The example is wrapped the way the reply is: for "products" it is `{ products: [storeProduct]
  // }`. A reply without the field becomes an empty list, so queries built on this hold an array.
  const reply = await callStore<Record<string, Entry[]>>(action, {}, { [field]: [example] });
  return reply[field] ?? [];
}

export const storeProductsQuery = () =>
  queryOptions({
    queryKey: ["storeProducts"],
    queryFn: () => listFrom<StoreProduct>("listProducts", "products", storeProduct),
    staleTime: 60_000,
  });

const listMyCards = () => listFrom<CardAsset>("listMyEntitlements", "entitlements", cardAsset);

/**
 * The e-mail keeps people apart in the cache and is not sent with the request. `cardCodeWrite`
 * looks this entry up by the first part of the key alone, so the two must stay the same.
 */
export const myCardsQuery = (email: string) =>
  queryOptions({ queryKey: ["myEntitlements", email], queryFn: listMyCards });

export const myDiscountsQuery = (email: string) =>
  queryOptions({
    queryKey: ["myDiscounts", email],
    queryFn: () => listFrom("listMyDiscounts", "discounts", discountGrant),
  });

export const myMembershipPeriodsQuery = (email: string) =>
  queryOptions({
    queryKey: ["myMembershipEntitlements", email],
    queryFn: () => listFrom("listMyMembershipEntitlements", "entitlements", membershipPeriod),
    staleTime: 60_000,
  });

const readGift = (token: string) =>
  callStore<GiftView>("getGiftByToken", { token }, { gift: storeGift, asset: giftedCard });

/**
 * A token that cannot be read fails at once, as retries are off.
 */
export const giftQuery = (token: string) =>
  queryOptions({
    queryKey: ["giftByToken", token],
    queryFn: () => readGift(token),
    staleTime: 30_000,
    retry: false,
  });

/** Handed out for one card on request, and never kept. */
export async function viewCardCode(assetId: string): Promise<string> {
  const asked = callStore("viewCode", { asset_id: assetId }, { code: "" });
  const { code } = await withDeadline(asked);
  // An empty code counts as a failure too. `CardButtons` relies on it, since there an empty string
  // means that the code is still on its way.
  if (!code) throw new Error("viewCode failed");
  return code;
}

export async function previewCardCode(code: string): Promise<CodePreview> {
  const asked = callStore("previewRedeemByCode", { code }, { preview: codePreview });
  const { preview } = await withDeadline(asked);
  if (!preview) throw new Error("previewRedeemByCode failed");
  return preview;
}

/** Where the answer was lost, `isDone` asks whether the backend has done its work all the same. */
async function unlessDone<T extends object>(
  work: Promise<Partial<T>>,
  isDone: () => Promise<boolean>,
): Promise<Partial<T>> {
  try {
    return await work;
  } catch (failure) {
    // The check is made only for a failure that counts as unanswered; a refusal by the backend is
    // thrown on directly. A check that itself fails counts as "not done", and the caller then gets
    // the first failure, not that of the check.
    if (isUnanswered(failure) && (await withDeadline(isDone()).catch(() => false))) return {};
    throw failure;
  }
}

/**
 * Asks the backend for the list instead of using the cached one, which may date from before the
 * write. A card that is not in the list counts as not being in the wanted state.
 */
const isCardNow = async (assetId: string, wanted: string) =>
  (await listMyCards()).some(({ id, status }) => id === assetId && status === wanted);

/** Of a card's code, lists know only how it begins, and many begin alike. */
const usedCards = (cards: readonly CardAsset[], code: string) =>
  cards.filter(
    ({ code_prefix, status }) =>
      status === "redeemed" && code_prefix && code.toUpperCase().startsWith(code_prefix),
  );

/** What a card that was activated, given or taken changes for its owner. */
const cardKeys = () => [...MEMBERSHIP_KEYS, ["myDiscounts"]];

const redemptions = createAttemptKeys("web_", { isKept: true });

interface Redemption {
  /** The learner's e-mail: whoever signs in next begins redemptions of their own. */
  buyer: string;
  product_code: string;
  price_id: string;
  /** Asks whether the points are gone. */
  isPaid: () => Promise<boolean>;
}

/**
 * Buyer, product and price together name the attempt, so the same product at another price is an
 * attempt of its own. `unlessDone` runs inside it: when the answer is lost but `isPaid` says yes,
 * the attempt ends as a success.
 */
const redeemProduct = ({ buyer, product_code, price_id, isPaid }: Redemption) =>
  redemptions.attempt([buyer, product_code, price_id].join(" "), (idempotency_key) =>
    unlessDone(callStore("redeemProduct", { product_code, price_id, idempotency_key }), isPaid),
  );

export const productRedemptionWrite = write(redeemProduct, () => [
  ["myPointBalances"],
  ["storeProducts"],
  ["myEntitlements"],
]);

/** `confirmed` is sent only when it is true: after the backend has asked for it. */
const confirmation = (confirmed = false) => (confirmed ? { confirmed } : {});

/**
 * What was activated counts also for someone who has left the page meanwhile, and for whom the
 * backend's answer got lost.
 */
export const thenReadUser = <Input>(
  activation: Write<Input, CardActivationResult>,
  readUser: () => Promise<unknown>,
): Write<Input, CardActivationResult> => ({
  ...activation,
  // After a failure `result` is undefined, so the user is read then as well. The read is left out
  // only when the backend has asked for confirmation, because nothing has been activated yet.
  onSettled: async (...settled) => {
    const [result] = settled;
    await Promise.all([
      activation.onSettled?.(...settled),
      !result?.requires_confirmation && readUser(),
    ]);
  },
});

/**
 * Both card writes take this, so `CardButtons` can run either one with the same input.
 */
interface CardUse {
  assetId: string;
  confirmed?: boolean;
}

/**
 * A reply with `requires_confirmation` is a result and not a failure. The caller has to run the
 * write again with `confirmed: true` to go through with it.
 */
export const membershipCardWrite = write(
  ({ assetId, confirmed }: CardUse) =>
    unlessDone(
      callStore<CardActivationResult>(
        "redeemMembershipCard",
        { asset_id: assetId, ...confirmation(confirmed) },
        activation as CardActivationResult,
      ),
      () => isCardNow(assetId, "redeemed"),
    ),
  cardKeys,
);

/**
 * Sends the card alone: `confirmed` has no effect here.
 */
export const discountCardWrite = write(
  ({ assetId }: CardUse) =>
    unlessDone(callStore<CardActivationResult>("redeemDiscountCard", { asset_id: assetId }), () =>
      isCardNow(assetId, "redeemed"),
    ),
  cardKeys,
);

export const cardCodeWrite = write(
  ({ code, confirmed }: { code: string; confirmed?: boolean }, client) => {
    // Taken before the request starts, as the state to compare with later. It is undefined when no
    // list of cards has been loaded.
    const [, before] =
      client.getQueriesData<CardAsset[]>({ queryKey: ["myEntitlements"] })[0] ?? [];
    // No card id is known here, so used cards with a fitting prefix are counted. If one was in the
    // list before and two are there now, the code was redeemed; if it is still one, the failure
    // stands. Without an earlier list there is nothing to compare, and the failure stands too.
    return unlessDone(
      callStore<CardActivationResult>(
        "redeemByCode",
        { code, ...confirmation(confirmed) },
        activation as CardActivationResult,
      ),
      async () =>
        before !== undefined &&
        usedCards(await listMyCards(), code).length > usedCards(before, code).length,
    );
  },
  cardKeys,
);

export interface GiftForm {
  target_email: string;
  gifter_display_name: string;
  message: string | null;
}

const walletKeys = () => [["myEntitlements"]];

export const giftWrite = write(
  (gift: GiftForm & { asset_id: string }) =>
    unlessDone(callStore("initiateGift", gift), () => isCardNow(gift.asset_id, "gift_pending")),
  walletKeys,
);

/**
 * A cancelled gift leaves its card "available" again, which is what the check looks for.
 */
export const giftCancelWrite = write(
  ({ giftId, assetId }: { giftId: string; assetId: string }) =>
    unlessDone(callStore("cancelGift", { gift_id: giftId }), () => isCardNow(assetId, "available")),
  walletKeys,
);

/**
 * A lost answer is reported as a failure here, without a second look at the backend.
 */
export const giftAddressWrite = write(
  ({ giftId, targetEmail }: { giftId: string; targetEmail: string }) =>
    callStore("updateGiftEmail", { gift_id: giftId, target_email: targetEmail }),
  walletKeys,
);

export const giftResendWrite = write(
  ({ giftId }: { giftId: string }) => callStore("resendGiftEmail", { gift_id: giftId }),
  walletKeys,
);

async function isClaimed(token: string): Promise<boolean> {
  // The status does not tell who claimed the gift, so `is_target` must be true as well; a missing
  // flag counts as no.
  const { gift } = await readGift(token);
  return gift?.status === "claimed" && gift.is_target === true;
}

export const giftClaimWrite = write(
  (token: string) => unlessDone(callStore("claimGift", { token }), () => isClaimed(token)),
  () => [["myEntitlements"], ["giftByToken"]],
);
