import { growthFunctions } from "./account/growth";
import { sessionFunctions } from "./account/session";
import { aiPricesFunctions } from "./admin/aiPrices";
import { aiProvidersFunctions } from "./admin/aiProviders";
import { aiTasksFunctions } from "./admin/aiTasks";
import { batchPlansFunctions } from "./admin/batchPlans";
import { contentGenerationFunctions } from "./admin/contentGeneration";
import { databaseReadinessFunctions } from "./admin/databaseReadiness";
import { emailSystemFunctions } from "./admin/emailSystem";
import { entitlementsAdminFunctions } from "./admin/entitlementsAdmin";
import { growthAdminFunctions } from "./admin/growthAdmin";
import { learnerProfilesFunctions } from "./admin/learnerProfiles";
import { paymentProvidersFunctions } from "./admin/paymentProviders";
import { pointsAdminFunctions } from "./admin/pointsAdmin";
import { questionBatchesFunctions } from "./admin/questionBatches";
import { resellersAdminFunctions } from "./admin/resellersAdmin";
import { sceneDraftsFunctions } from "./admin/sceneDrafts";
import { speechLabFunctions } from "./admin/speechLab";
import { stripeProductsFunctions, stripeProductsRoutes } from "./admin/stripeProducts";
import { ttsRoutingFunctions } from "./admin/ttsRouting";
import { voiceBillingFunctions } from "./admin/voiceBilling";
import { voiceRolesFunctions } from "./admin/voiceRoles";
import { wordDataFunctions } from "./admin/wordData";
import { billingRoutes } from "./commerce/billing";
import { publicSiteFunctions, publicSiteRoutes } from "./commerce/publicSite";
import { resellerFunctions } from "./commerce/reseller";
import { resellerTopUpFunctions } from "./commerce/resellerTopUp";
import { storeFunctions } from "./commerce/store";
import { challengesFunctions } from "./study/challenges";
import { learnQueueFunctions } from "./study/learnQueue";
import { reinforcementFunctions } from "./study/reinforcement";
import { reviewScheduleFunctions } from "./study/reviewSchedule";
import { vocabulariesFunctions } from "./study/vocabularies";
import { wordbooksFunctions } from "./study/wordbooks";
import type { FunctionTable, Routes } from "./types";
import { customContentFunctions } from "./voice/customContent";
import { practiceRoutes } from "./voice/practice";
import { readingAloudRoutes } from "./voice/readingAloud";
import { realtimeRoutes } from "./voice/realtime";
import { scenesRoutes } from "./voice/scenes";
import { sessionReportsFunctions, sessionReportsRoutes } from "./voice/sessionReports";
import { tutorRoutes } from "./voice/tutor";
import { walletRoutes } from "./voice/wallet";
import { advancedContentFunctions } from "./words/advancedContent";
import { audioFunctions, audioRoutes } from "./words/audio";
import { dictionaryFunctions } from "./words/dictionary";
import { discussionsFunctions } from "./words/discussions";
import { textTasksFunctions } from "./words/textTasks";
import { wordsFunctions } from "./words/words";

/** One table of all; a name given twice would silently lose one of the two functions. */
function join(tables: readonly FunctionTable[]): FunctionTable {
  const joined: FunctionTable = {};
  for (const [name, handler] of tables.flatMap((table) => Object.entries(table))) {
    if (Object.hasOwn(joined, name)) throw new Error(`Two functions are called ${name}`);
    joined[name] = handler;
  }
  return joined;
}

export const functions = join([
  sessionFunctions,
  wordsFunctions,
  audioFunctions,
  dictionaryFunctions,
  wordbooksFunctions,
  advancedContentFunctions,
  discussionsFunctions,
  learnQueueFunctions,
  vocabulariesFunctions,
  reviewScheduleFunctions,
  reinforcementFunctions,
  challengesFunctions,
  growthFunctions,
  textTasksFunctions,
  storeFunctions,
  resellerFunctions,
  resellerTopUpFunctions,
  publicSiteFunctions,
  customContentFunctions,
  sessionReportsFunctions,
  batchPlansFunctions,
  wordDataFunctions,
  contentGenerationFunctions,
  questionBatchesFunctions,
  aiProvidersFunctions,
  aiTasksFunctions,
  aiPricesFunctions,
  ttsRoutingFunctions,
  voiceBillingFunctions,
  sceneDraftsFunctions,
  learnerProfilesFunctions,
  speechLabFunctions,
  voiceRolesFunctions,
  pointsAdminFunctions,
  growthAdminFunctions,
  entitlementsAdminFunctions,
  stripeProductsFunctions,
  resellersAdminFunctions,
  paymentProvidersFunctions,
  emailSystemFunctions,
  databaseReadinessFunctions,
]);

export const familyRoutes: Routes[] = [
  audioRoutes,
  billingRoutes,
  publicSiteRoutes,
  walletRoutes,
  practiceRoutes,
  readingAloudRoutes,
  scenesRoutes,
  tutorRoutes,
  realtimeRoutes,
  sessionReportsRoutes,
  stripeProductsRoutes,
];
