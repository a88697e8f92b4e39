/*
 * Merges the admin sections' Traditional Chinese texts into one flat table. The English import is
 * type-only, so no English text is loaded for it.
 */
import type { EN_ADMIN_MESSAGES } from "./en.admin";
import { adminLearnerProfiles } from "./zh-TW/admin/adminLearnerProfiles";
import { adminSeo } from "./zh-TW/admin/adminSeo";
import { adminVocabularies } from "./zh-TW/admin/adminVocabularies";
import { adminVoiceFeedback } from "./zh-TW/admin/adminVoiceFeedback";
import { adminVoiceProbes } from "./zh-TW/admin/adminVoiceProbes";

/**
 * A key that English has and no section supplies fails to compile here.
 */
export const ZH_TW_ADMIN_MESSAGES = {
  ...adminLearnerProfiles,
  ...adminSeo,
  ...adminVocabularies,
  ...adminVoiceFeedback,
  ...adminVoiceProbes,
} satisfies Record<keyof typeof EN_ADMIN_MESSAGES, string>;
