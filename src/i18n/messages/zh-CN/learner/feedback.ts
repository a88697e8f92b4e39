/*
 * Simplified Chinese text for the form that reports a problem with learning content.
 */
import type { feedback as en } from "../../en/learner/feedback";

/**
 * The LabelPrefix strings end in a full-width colon, ready for a value to follow; their plain
 * counterparts stand alone.
 */
export const feedback = {
  "feedback.closeAriaLabel": "关闭反馈窗口",
  "feedback.describeLabel": "描述一下问题",
  "feedback.moduleLabel": "板块",
  "feedback.moduleLabelPrefix": "板块：",
  "feedback.placeholder": "例如：释义有误、例句不自然、缺少用法说明…",
  "feedback.submitFailed": "提交失败，请重试。",
  "feedback.submitSuccess": "感谢反馈！已提交给管理员。",
  "feedback.targetLabelPrefix": "内容：",
  "feedback.targetPlaceholder": "例如：中途换了声音、有句子读错、音频不完整…",
  "feedback.title": "反馈问题",
  "feedback.wordLabel": "单词",
  "feedback.wordLabelPrefix": "单词：",
} satisfies Record<keyof typeof en, string>;
