import { adminLearnerProfiles } from "./en/admin/adminLearnerProfiles";
import { adminSeo } from "./en/admin/adminSeo";
import { adminVocabularies } from "./en/admin/adminVocabularies";
import { adminVoiceFeedback } from "./en/admin/adminVoiceFeedback";
import { adminVoiceProbes } from "./en/admin/adminVoiceProbes";

export const EN_ADMIN_MESSAGES = {
  ...adminLearnerProfiles,
  ...adminSeo,
  ...adminVocabularies,
  ...adminVoiceFeedback,
  ...adminVoiceProbes,
};
