/*
 * Tells a signed-in user without access what to do; helpIntro ends in a colon that the three
 * numbered items complete.
 */
import type { unauthorized as en } from "../en/unauthorized";

export const unauthorized = {
  "unauthorized.description": "你的帳號尚未開通使用權限，請聯絡管理員申請。",
  "unauthorized.helpIntro": "如果你認為這是誤判，可以：",
  "unauthorized.helpItem1": "確認登入的是正確的帳號",
  "unauthorized.helpItem2": "聯絡管理員開通權限",
  "unauthorized.helpItem3": "登出後重新登入",
  "unauthorized.title": "訪問受限",
} satisfies Record<keyof typeof en, string>;
