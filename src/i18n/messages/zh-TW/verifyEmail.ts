/*
 * Reports the outcome of email verification in Traditional Chinese.
 */
import type { verifyEmail as en } from "../en/verifyEmail";

/**
 * The 24 hours in errorTokenExpired are fixed text, not a placeholder, so a different link
 * lifetime needs an edit here.
 */
export const verifyEmail = {
  "verifyEmail.backHome": "返回首頁",
  "verifyEmail.errorGeneric": "電子郵件驗證失敗，請稍後再試。",
  "verifyEmail.errorTokenAlreadyUsed": "此驗證連結已使用過。",
  "verifyEmail.errorTokenExpired": "此驗證連結已過期，連結有效期限為 24 小時。",
  "verifyEmail.errorTokenNotFound": "此驗證連結無效。",
  "verifyEmail.goAccountToResend": "前往帳戶頁重新寄送",
  "verifyEmail.goLogin": "前往登入",
  "verifyEmail.missingToken": "連結不完整，請從驗證信中開啟完整連結。",
  "verifyEmail.success": "電子郵件驗證成功。",
  "verifyEmail.title": "電子郵件驗證",
} satisfies Record<keyof typeof en, string>;
