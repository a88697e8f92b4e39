/*
 * Words the prompt to buy a membership; defaultDescription names no feature, so it suits any
 * locked one.
 */
import type { membershipUpsell as en } from "../en/membershipUpsell";

export const membershipUpsell = {
  "membershipUpsell.defaultDescription": "升級為付費會員即可解鎖這項功能。",
  "membershipUpsell.title": "當前功能是付費會員功能",
  "membershipUpsell.upgradeButton": "立即開通付費會員",
} satisfies Record<keyof typeof en, string>;
