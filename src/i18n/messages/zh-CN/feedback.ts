/*
 * Mirrors the ids of ../en/feedback for the problem report form.
 */
import type { feedback as en } from "../en/feedback";

/**
 * Both a missing and a surplus id fail the check, because the keys are written directly in this
 * literal.
 */
export const feedback = {
  "feedback.closeAriaLabel": "",
  "feedback.describeLabel": "",
  "feedback.moduleLabel": "",
  "feedback.moduleLabelPrefix": "",
  "feedback.placeholder": "",
  "feedback.submitFailed": "",
  "feedback.submitSuccess": "",
  "feedback.targetLabelPrefix": "",
  "feedback.targetPlaceholder": "",
  "feedback.title": "",
  "feedback.wordLabel": "",
  "feedback.wordLabelPrefix": "",
} satisfies Record<keyof typeof en, string>;
