/*
 * Simplified Chinese labels for the account menu, signed in or out.
 */
import type { userMenu as en } from "../../en/learner/userMenu";

export const userMenu = {
  "userMenu.account": "账户",
  "userMenu.login": "登录",
  "userMenu.logout": "退出登录",
  "userMenu.logoutFailed": "退出失败，请重试",
  "userMenu.register": "注册",
  "userMenu.settings": "设置",
} satisfies Record<keyof typeof en, string>;
