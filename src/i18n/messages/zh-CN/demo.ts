/*
 * Simplified Chinese labels for the demo account badge and the links beside it.
 */
import type { demo as en } from "../en/demo";

export const demo = {
  "demo.aboutLink": "了解 QuillMere",
  "demo.badge": "演示账号",
  "demo.downloadAppLink": "下载 App",
  "demo.membershipLink": "会员价格",
  "demo.registerLink": "免费注册",
} satisfies Record<keyof typeof en, string>;
