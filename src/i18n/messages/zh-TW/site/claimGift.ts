/*
 * Provides the Traditional Chinese texts for claiming a gifted card through an emailed link.
 */
import type { claimGift as en } from "../../en/site/claimGift";

/**
 * errorClosed covers both claimed and cancelled gifts, and quotes the name in myCards.title from
 * siteMenu. giftLine sets its values without spaces: name A and benefit 會員月卡 give "A送你一張會員月卡".
 */
export const claimGift = {
  "claimGift.backHome": "返回首頁",
  "claimGift.claimButton": "領取卡券",
  "claimGift.demoBlocked": "示範帳號不能領取禮物，請登入收到禮物的帳號。",
  "claimGift.errorClosed": "這份禮物已被領取或取消。如果是你領取的，可以在「我的卡券」中找到。",
  "claimGift.errorExpired": "領取連結已過期，請對方重新寄送。",
  "claimGift.errorGeneric": "發生了一點問題，請稍後再試。",
  "claimGift.errorInvalid": "領取連結無效，請開啟最新一封信中的連結。",
  "claimGift.errorUnverified": "請先驗證你的信箱，再來領取。",
  "claimGift.errorWrongAccount": "這份禮物寄給了另一個信箱，請用該信箱登入後領取。",
  "claimGift.giftLine": "{{name}}送你一張{{benefit}}",
  "claimGift.goLogin": "登入其他帳號",
  "claimGift.goMyCards": "查看我的卡券",
  "claimGift.missingToken": "連結不完整，請從信件中開啟完整連結。",
  "claimGift.sentTo": "寄送至 {{email}}",
  "claimGift.success": "領取成功，卡券是你的了",
  "claimGift.title": "你收到一份禮物",
  "claimGift.verifyNote": "你的帳號信箱須與收件信箱一致，並已完成驗證。",
} satisfies Record<keyof typeof en, string>;
