/*
 * Simplified Chinese text for claiming a gifted card through an emailed link, with a separate
 * message for each reason a claim fails.
 */
import type { claimGift as en } from "../../en/site/claimGift";

/**
 * The texts state the rule for claiming: the account's email must match the recipient's and be
 * verified. missingToken is for an incomplete link, errorInvalid for one that is not valid.
 */
export const claimGift = {
  "claimGift.backHome": "返回首页",
  "claimGift.claimButton": "领取卡券",
  "claimGift.demoBlocked": "演示账号不能领取礼物，请登录收到礼物的账号。",
  "claimGift.errorClosed": "这份礼物已被领取或取消。如果是你领取的，可以在“我的卡券”中找到。",
  "claimGift.errorExpired": "领取链接已过期，请让对方重新发送。",
  "claimGift.errorGeneric": "出了点问题，请稍后再试。",
  "claimGift.errorInvalid": "领取链接无效，请打开最新一封邮件中的链接。",
  "claimGift.errorUnverified": "请先验证你的邮箱，再来领取。",
  "claimGift.errorWrongAccount": "这份礼物发给了另一个邮箱，请用该邮箱登录后领取。",
  "claimGift.giftLine": "{{name}}送你一张{{benefit}}",
  "claimGift.goLogin": "登录其他账号",
  "claimGift.goMyCards": "查看我的卡券",
  "claimGift.missingToken": "链接不完整，请从邮件中打开完整链接。",
  "claimGift.sentTo": "发送至 {{email}}",
  "claimGift.success": "领取成功，卡券是你的了",
  "claimGift.title": "你收到一份礼物",
  "claimGift.verifyNote": "你的账号邮箱须与收件邮箱一致，并已完成验证。",
} satisfies Record<keyof typeof en, string>;
