/*
 * Simplified Chinese text for the page a shared vocabulary challenge link opens, from the sharer's
 * result to the invitation to play or register.
 */
import type { challengeLanding as en } from "../en/challengeLanding";

/**
 * notFound is for a link that does not exist, revoked for one that no longer works.
 */
export const challengeLanding = {
  "challengeLanding.accuracy": "正确率",
  "challengeLanding.backHome": "返回首页",
  "challengeLanding.challengeButton": "接受挑战",
  "challengeLanding.comingSoon": "敬请期待",
  "challengeLanding.completedLine": "刚刚完成了一轮词汇挑战",
  "challengeLanding.correctCount": "答对",
  "challengeLanding.errorGeneric": "挑战加载失败，请稍后再试。",
  "challengeLanding.haveAccount": "已有账号？去登录",
  "challengeLanding.learnMore": "了解更多",
  "challengeLanding.notFound": "这个挑战链接不存在。",
  "challengeLanding.registerButton": "免费注册，保存学习进度",
  "challengeLanding.revoked": "这个挑战链接已失效。",
  "challengeLanding.title": "词汇挑战",
  "challengeLanding.totalQuestions": "总题数",
} satisfies Record<keyof typeof en, string>;
