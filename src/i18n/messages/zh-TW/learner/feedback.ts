/*
 * Words the problem report dialog in Traditional Chinese.
 */
import type { feedback as en } from "../../en/learner/feedback";

/**
 * The Prefix variants end in a full-width colon so that a value can follow directly, as in
 * "單詞：run"; the plain labels have none.
 */
export const feedback = {
  "feedback.closeAriaLabel": "關閉回報視窗",
  "feedback.describeLabel": "描述一下問題",
  "feedback.moduleLabel": "區塊",
  "feedback.moduleLabelPrefix": "區塊：",
  "feedback.placeholder": "例如：釋義有誤、例句不自然、缺少用法說明…",
  "feedback.submitFailed": "提交失敗，請重試。",
  "feedback.submitSuccess": "感謝回報！已送交管理員。",
  "feedback.targetLabelPrefix": "內容：",
  "feedback.targetPlaceholder": "例如：中途換了聲音、有句子唸錯、音訊不完整…",
  "feedback.title": "回報問題",
  "feedback.wordLabel": "單詞",
  "feedback.wordLabelPrefix": "單詞：",
} satisfies Record<keyof typeof en, string>;
