/*
 * Translates the kinds and states of card entitlements into Traditional Chinese.
 */
import type { entitlement as en } from "../../en/site/entitlement";

/**
 * 折價券 is a fixed amount off and 折扣券 a percentage; they differ by one character. Claimed and
 * redeemed are also separate: received versus used.
 */
export const entitlement = {
  "entitlement.benefitType.discount_fixed": "折價券",
  "entitlement.benefitType.discount_percentage": "折扣券",
  "entitlement.benefitType.membership_month": "會員月卡",
  "entitlement.benefitType.membership_year": "會員年卡",
  "entitlement.status.available": "可使用",
  "entitlement.status.claimed": "已領取",
  "entitlement.status.expired": "已過期",
  "entitlement.status.frozen": "已凍結",
  "entitlement.status.gift_pending": "贈送中",
  "entitlement.status.redeemed": "已使用",
  "entitlement.status.revoked": "已作廢",
} satisfies Record<keyof typeof en, string>;
