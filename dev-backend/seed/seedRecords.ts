/*
 * Maps each entity name to the function that builds its starting records, and runs that function
 * when the entity is asked for. The functions run at each call, not once at load. The lookup
 * accepts only the table's own keys, so an unknown name, or one such as `constructor` that objects
 * inherit, gives an empty array instead of an error.
 */
import { tierRecords } from "../capabilities";
import type { StoredRecord } from "../records";
import { seedBankQuestions } from "./bankQuestions";
import { seedCards, seedMembershipPeriods } from "./cards";
import { seedFeedback, seedImportRuns, seedLabSamples, seedSupplyRequests } from "./console";
import { seedEmailPlans, seedEmailTemplates, seedOutbox } from "./mail";
import { seedPointEntries, seedReferrals } from "./points";
import { seedProgress } from "./progress";
import {
  seedQuestionBatches,
  seedQuestionBatchItems,
  seedQuestionImportQueue,
} from "./questionBatches";
import { seedPromptVersions, seedQuestionTypes } from "./questionTypes";
import { seedUsers } from "./users";
import { seedVocabularies, seedVocabularyWords } from "./vocabularies";
import { seedVoiceSettings, seedVoiceWallets } from "./voice";
import { seedDates, seedExtraWords, seedSenses, seedWords } from "./words";

const seeds: Record<string, () => StoredRecord[]> = {
  User: seedUsers,
  WordV2: seedWords,
  ExtraWord: seedExtraWords,
  WordSense: seedSenses,
  VocabularyList: seedVocabularies,
  VocabularyWord: seedVocabularyWords,
  UserWordProgress: seedProgress,
  WordFeedback: seedFeedback,
  QuestionSupplyRequest: seedSupplyRequests,
  ReinforcementQuestion: seedBankQuestions,
  QuestionType: seedQuestionTypes,
  QuestionPromptVersion: seedPromptVersions,
  QuestionBatch: seedQuestionBatches,
  QuestionBatchItem: seedQuestionBatchItems,
  QuestionImportQueue: seedQuestionImportQueue,
  WordSenseImportRun: seedImportRuns,
  LabSample: seedLabSamples,
  CardAsset: seedCards,
  MembershipPeriod: seedMembershipPeriods,
  EmailTemplate: seedEmailTemplates,
  EmailOutbox: seedOutbox,
  EmailPlan: seedEmailPlans,
  PointEntry: seedPointEntries,
  Referral: seedReferrals,
  VoiceWallet: seedVoiceWallets,
  VoiceSettings: seedVoiceSettings,
  // The tier's own fields are spread last, so an id or a date inside a tier record would win over
  // the ones made here. A `tier_code` of `paid_member` gives the id `tier_paid_member`.
  MembershipTier: () =>
    tierRecords.map((tier) => ({ id: `tier_${tier.tier_code}`, ...seedDates, ...tier })),
};

/** The records that an entity has in a fresh world. */
export const seedRecords = (entity: string): StoredRecord[] =>
  Object.hasOwn(seeds, entity) ? (seeds[entity]?.() ?? []) : [];
