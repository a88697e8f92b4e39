/*
 * Gives the user menu its Traditional Chinese entries, plus the message for a failed logout.
 */
import type { userMenu as en } from "../../en/learner/userMenu";

export const userMenu = {
  "userMenu.account": "帳戶",
  "userMenu.login": "登入",
  "userMenu.logout": "登出",
  "userMenu.logoutFailed": "登出失敗，請再試一次",
  "userMenu.register": "註冊",
  "userMenu.settings": "設定",
} satisfies Record<keyof typeof en, string>;
