import { account } from "./en/site/account";
import { androidDownload } from "./en/site/androidDownload";
import { checkout } from "./en/site/checkout";
import { claimGift } from "./en/site/claimGift";
import { entitlement } from "./en/site/entitlement";
import { membershipComparison } from "./en/site/membershipComparison";
import { myCards } from "./en/site/myCards";
import { resellerConsole } from "./en/site/resellerConsole";
import { resellerTopUp } from "./en/site/resellerTopUp";
import { store } from "./en/site/store";
import { upgrade } from "./en/site/upgrade";

export const EN_SITE_MESSAGES = {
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
};
