/*
 * Provides the Traditional Chinese texts of the page behind a shared vocabulary challenge link.
 */
import type { challengeLanding as en } from "../en/challengeLanding";

/**
 * Three failures are told apart: notFound for a link that doesn't exist, revoked for one that no
 * longer works, and errorGeneric, which alone suggests trying later.
 */
export const challengeLanding = {
  "challengeLanding.accuracy": "正確率",
  "challengeLanding.backHome": "返回首頁",
  "challengeLanding.challengeButton": "接受挑戰",
  "challengeLanding.comingSoon": "敬請期待",
  "challengeLanding.completedLine": "剛剛完成了一輪詞彙挑戰",
  "challengeLanding.correctCount": "答對",
  "challengeLanding.errorGeneric": "無法載入這個挑戰，請稍後再試。",
  "challengeLanding.haveAccount": "已經有帳號？登入",
  "challengeLanding.learnMore": "瞭解更多",
  "challengeLanding.notFound": "這個挑戰連結不存在。",
  "challengeLanding.registerButton": "免費註冊，儲存學習進度",
  "challengeLanding.revoked": "這個挑戰連結已失效。",
  "challengeLanding.title": "詞彙挑戰",
  "challengeLanding.totalQuestions": "總題數",
} satisfies Record<keyof typeof en, string>;
