/*
 * Joins the Traditional Chinese texts for account, purchase, gift and reseller sections into one
 * table, with its key set dictated by the English site table.
 */
import type { EN_SITE_MESSAGES } from "./en.site";
import { account } from "./zh-TW/site/account";
import { androidDownload } from "./zh-TW/site/androidDownload";
import { checkout } from "./zh-TW/site/checkout";
import { claimGift } from "./zh-TW/site/claimGift";
import { entitlement } from "./zh-TW/site/entitlement";
import { membershipComparison } from "./zh-TW/site/membershipComparison";
import { myCards } from "./zh-TW/site/myCards";
import { resellerConsole } from "./zh-TW/site/resellerConsole";
import { resellerTopUp } from "./zh-TW/site/resellerTopUp";
import { store } from "./zh-TW/site/store";
import { upgrade } from "./zh-TW/site/upgrade";

/**
 * membershipComparison has no check of its own, so a key missing there is reported at this
 * satisfies clause.
 */
export const ZH_TW_SITE_MESSAGES = {
  ...account,
  ...androidDownload,
  ...checkout,
  ...claimGift,
  ...entitlement,
  ...membershipComparison,
  ...myCards,
  ...resellerConsole,
  ...resellerTopUp,
  ...store,
  ...upgrade,
} satisfies Record<keyof typeof EN_SITE_MESSAGES, string>;
