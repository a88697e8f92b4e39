/*
 * Merges the Simplified Chinese text for account, shop, gift and reseller pages into one flat
 * object, using the English site set as the list of required ids.
 */
import type { EN_SITE_MESSAGES } from "./en.site";
import { account } from "./zh-CN/site/account";
import { androidDownload } from "./zh-CN/site/androidDownload";
import { checkout } from "./zh-CN/site/checkout";
import { claimGift } from "./zh-CN/site/claimGift";
import { entitlement } from "./zh-CN/site/entitlement";
import { membershipComparison } from "./zh-CN/site/membershipComparison";
import { myCards } from "./zh-CN/site/myCards";
import { resellerConsole } from "./zh-CN/site/resellerConsole";
import { resellerTopUp } from "./zh-CN/site/resellerTopUp";
import { store } from "./zh-CN/site/store";
import { upgrade } from "./zh-CN/site/upgrade";

/**
 * membershipComparison has no key check in its own module, so an id missing from it is first
 * reported here.
 */
export const ZH_CN_SITE_MESSAGES = {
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
