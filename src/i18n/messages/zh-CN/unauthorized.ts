/*
 * Simplified Chinese text for an account that has not been granted access, with three things to
 * try.
 */
import type { unauthorized as en } from "../en/unauthorized";

export const unauthorized = {
  "unauthorized.description": "你的账号尚未开通使用权限，请联系管理员申请。",
  "unauthorized.helpIntro": "如果你认为这是误判，可以：",
  "unauthorized.helpItem1": "确认登录的是正确的账号",
  "unauthorized.helpItem2": "联系管理员开通权限",
  "unauthorized.helpItem3": "退出后重新登录",
  "unauthorized.title": "访问受限",
} satisfies Record<keyof typeof en, string>;
