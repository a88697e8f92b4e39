/*
 * Menu labels merged into the learner catalogue despite their store, myCards and resellerConsole
 * prefixes.
 */
import type { siteMenu as en } from "../../en/learner/siteMenu";

export const siteMenu = {
  "store.title": "积分商城",
  "myCards.title": "我的卡券",
  "resellerConsole.navLabel": "代理商后台",
} satisfies Record<keyof typeof en, string>;
