/*
 * Merges five groups of Simplified Chinese admin text into one flat object keyed by full message
 * id.
 */
import type { EN_ADMIN_MESSAGES } from "./en.admin";
import { adminLearnerProfiles } from "./zh-CN/admin/adminLearnerProfiles";
import { adminSeo } from "./zh-CN/admin/adminSeo";
import { adminVocabularies } from "./zh-CN/admin/adminVocabularies";
import { adminVoiceFeedback } from "./zh-CN/admin/adminVoiceFeedback";
import { adminVoiceProbes } from "./zh-CN/admin/adminVoiceProbes";

/**
 * An id in the English admin set that none of these groups supplies fails type checking here.
 */
export const ZH_CN_ADMIN_MESSAGES = {
  ...adminLearnerProfiles,
  ...adminSeo,
  ...adminVocabularies,
  ...adminVoiceFeedback,
  ...adminVoiceProbes,
} satisfies Record<keyof typeof EN_ADMIN_MESSAGES, string>;
