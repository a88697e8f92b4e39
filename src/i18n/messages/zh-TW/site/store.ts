/*
 * Holds the Traditional Chinese texts of the points store. Its heading, store.title, lives in the
 * learner section siteMenu.
 */
import type { store as en } from "../../en/site/store";

/**
 * The Suffix texts bring their own full-width brackets, so "200 積分兌換" can be followed directly by
 * "（積分不足）".
 */
export const store = {
  "store.buyWithCash": "現金購買",
  "store.checkoutFailed": "無法發起付款，請重試。",
  "store.claimValidity": "領取後 {{days}} 天內有效",
  "store.demoBuyBlocked": "示範帳號不能購買卡券，註冊自己的帳號就可以了。",
  "store.demoRedeemBlocked": "示範帳號不能用積分兌換，註冊自己的帳號就可以了。",
  "store.insufficientSuffix": "（積分不足）",
  "store.noProducts": "商城暫時沒有商品",
  "store.notEnabled": "積分商城尚未開放",
  "store.redeemFailed": "兌換失敗，請重試。",
  "store.redeemSuccess": "兌換成功，卡券已放入「我的卡券」。",
  "store.redeemWithPoints": "{{amount}} 積分兌換",
  "store.remainingStock.one": "剩餘 {{count}} 張",
  "store.remainingStock.other": "剩餘 {{count}} 張",
  "store.soldOutSuffix": "（已售完）",
  "store.subtitle": "用學習累積的積分，兌換會員卡和優惠券",
} satisfies Record<keyof typeof en, string>;
