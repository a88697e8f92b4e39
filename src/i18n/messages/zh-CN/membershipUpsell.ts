/*
 * Simplified Chinese text for the prompt shown when a feature needs paid membership.
 */
import type { membershipUpsell as en } from "../en/membershipUpsell";

export const membershipUpsell = {
  "membershipUpsell.defaultDescription": "升级为付费会员即可解锁这项功能。",
  "membershipUpsell.title": "当前功能是付费会员功能",
  "membershipUpsell.upgradeButton": "立即开通付费会员",
} satisfies Record<keyof typeof en, string>;
