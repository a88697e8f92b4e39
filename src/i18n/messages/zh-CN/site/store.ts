/*
 * Simplified Chinese text for the shop where cards are bought with money or redeemed with points.
 */
import type { store as en } from "../../en/site/store";

/**
 * The two Suffix texts carry their own full-width brackets, so they can follow another label
 * directly. remainingStock has the same text for .one and .other.
 */
export const store = {
  "store.buyWithCash": "现金购买",
  "store.checkoutFailed": "无法发起付款，请重试。",
  "store.claimValidity": "领取后 {{days}} 天内有效",
  "store.demoBuyBlocked": "演示账号不能购买卡券，注册自己的账号就可以了。",
  "store.demoRedeemBlocked": "演示账号不能用积分兑换，注册自己的账号就可以了。",
  "store.insufficientSuffix": "（积分不足）",
  "store.noProducts": "商城暂时没有商品",
  "store.notEnabled": "积分商城暂未开放",
  "store.redeemFailed": "兑换失败，请重试。",
  "store.redeemSuccess": "兑换成功，卡券已放入“我的卡券”。",
  "store.redeemWithPoints": "{{amount}} 积分兑换",
  "store.remainingStock.one": "剩余 {{count}} 张",
  "store.remainingStock.other": "剩余 {{count}} 张",
  "store.soldOutSuffix": "（已售罄）",
  "store.subtitle": "用学习攒下的积分，兑换会员卡和优惠券",
} satisfies Record<keyof typeof en, string>;
