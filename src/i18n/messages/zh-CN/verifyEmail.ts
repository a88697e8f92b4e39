/*
 * Simplified Chinese text for the result of opening an email verification link.
 */
import type { verifyEmail as en } from "../en/verifyEmail";

/**
 * The 24 hours in errorTokenExpired is fixed text, not a placeholder, so it has to be edited if
 * the link's lifetime changes.
 */
export const verifyEmail = {
  "verifyEmail.backHome": "返回首页",
  "verifyEmail.errorGeneric": "邮箱验证失败，请稍后再试。",
  "verifyEmail.errorTokenAlreadyUsed": "该验证链接已被使用过。",
  "verifyEmail.errorTokenExpired": "该验证链接已过期，链接有效期为 24 小时。",
  "verifyEmail.errorTokenNotFound": "该验证链接无效。",
  "verifyEmail.goAccountToResend": "前往账户页重新发送",
  "verifyEmail.goLogin": "前往登录",
  "verifyEmail.missingToken": "链接不完整，请从验证邮件中打开完整链接。",
  "verifyEmail.success": "邮箱验证成功。",
  "verifyEmail.title": "邮箱验证",
} satisfies Record<keyof typeof en, string>;
