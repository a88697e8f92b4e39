/*
 * Names menu entries whose keys carry other sections' prefixes, so they come with the learner
 * table.
 */
import type { siteMenu as en } from "../../en/learner/siteMenu";

export const siteMenu = {
  "store.title": "積分商城",
  "myCards.title": "我的卡券",
  "resellerConsole.navLabel": "代理商後台",
} satisfies Record<keyof typeof en, string>;
