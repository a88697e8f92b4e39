/*
 * Simplified Chinese names for the kinds of card and the states a card can be in.
 */
import type { entitlement as en } from "../../en/site/entitlement";

/**
 * claimed means the card has been received, redeemed means it has been used, and gift_pending
 * means it is on its way to someone.
 */
export const entitlement = {
  "entitlement.benefitType.discount_fixed": "立减券",
  "entitlement.benefitType.discount_percentage": "折扣券",
  "entitlement.benefitType.membership_month": "会员月卡",
  "entitlement.benefitType.membership_year": "会员年卡",
  "entitlement.status.available": "可使用",
  "entitlement.status.claimed": "已领取",
  "entitlement.status.expired": "已过期",
  "entitlement.status.frozen": "已冻结",
  "entitlement.status.gift_pending": "赠送中",
  "entitlement.status.redeemed": "已使用",
  "entitlement.status.revoked": "已作废",
} satisfies Record<keyof typeof en, string>;
