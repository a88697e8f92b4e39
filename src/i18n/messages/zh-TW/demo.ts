/*
 * Gives the demo account's badge and links their Traditional Chinese wording.
 */
import type { demo as en } from "../en/demo";

export const demo = {
  "demo.aboutLink": "認識 QuillMere",
  "demo.badge": "示範帳號",
  "demo.downloadAppLink": "下載 App",
  "demo.membershipLink": "會員價格",
  "demo.registerLink": "免費註冊",
} satisfies Record<keyof typeof en, string>;
