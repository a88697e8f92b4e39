import { batchPlansFunctions } from "./admin/batchPlans";
import { wordDataFunctions } from "./admin/wordData";
import { contentGenerationFunctions } from "./admin/contentGeneration";
import { questionBatchesFunctions } from "./admin/questionBatches";
import { aiProvidersFunctions } from "./admin/aiProviders";
import { aiTasksFunctions } from "./admin/aiTasks";
import { aiPricesFunctions } from "./admin/aiPrices";
import { ttsRoutingFunctions } from "./admin/ttsRouting";
import { voiceBillingFunctions } from "./admin/voiceBilling";
import { sceneDraftsFunctions } from "./admin/sceneDrafts";
import { learnerProfilesFunctions } from "./admin/learnerProfiles";
import { speechLabFunctions } from "./admin/speechLab";
import { voiceRolesFunctions } from "./admin/voiceRoles";
import { pointsAdminFunctions } from "./admin/pointsAdmin";
import { growthAdminFunctions } from "./admin/growthAdmin";
import { entitlementsAdminFunctions } from "./admin/entitlementsAdmin";
import { stripeProductsFunctions, stripeProductsRoutes } from "./admin/stripeProducts";
import { resellersAdminFunctions } from "./admin/resellersAdmin";
import { paymentProvidersFunctions } from "./admin/paymentProviders";
import { emailSystemFunctions } from "./admin/emailSystem";
import { databaseReadinessFunctions } from "./admin/databaseReadiness";
import { billingRoutes } from "./commerce/billing";
import { storeFunctions } from "./commerce/store";
import { resellerFunctions } from "./commerce/reseller";
import { resellerTopUpFunctions } from "./commerce/resellerTopUp";
import { publicSiteFunctions, publicSiteRoutes } from "./commerce/publicSite";
import { walletRoutes } from "./voice/wallet";
import { practiceRoutes } from "./voice/practice";
import { customContentFunctions } from "./voice/customContent";
import { readingAloudRoutes } from "./voice/readingAloud";
import { scenesRoutes } from "./voice/scenes";
import { tutorRoutes } from "./voice/tutor";
import { realtimeRoutes } from "./voice/realtime";
import { sessionReportsFunctions, sessionReportsRoutes } from "./voice/sessionReports";
import { advancedContentFunctions } from "./words/advancedContent";
import { audioFunctions, audioRoutes } from "./words/audio";
import { challengesFunctions } from "./study/challenges";
import { dictionaryFunctions } from "./words/dictionary";
import { discussionsFunctions } from "./words/discussions";
import { growthFunctions } from "./account/growth";
import { learnQueueFunctions } from "./study/learnQueue";
import { reinforcementFunctions } from "./study/reinforcement";
import { reviewScheduleFunctions } from "./study/reviewSchedule";
import { sessionFunctions } from "./account/session";
import { textTasksFunctions } from "./words/textTasks";
import type { FunctionTable, Routes } from "./types";
import { vocabulariesFunctions } from "./study/vocabularies";
import { wordbooksFunctions } from "./study/wordbooks";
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
