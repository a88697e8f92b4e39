import { matchPath } from "react-router";
import { withTexts, type MessageArea } from "@/i18n/translate";
import type { AuthUser } from "@/session/authApi";
import { isShortCodePath } from "@/study/api/shortCode";
import { lazyPage, type LazyPage } from "./lazyPage";

export interface PageRoute extends LazyPage {
  path: string;
}

/** `texts` names the area whose texts the page needs beside those that are always there. */
const route = (
  path: string,
  load: Parameters<typeof lazyPage>[0],
  texts?: MessageArea,
): PageRoute => ({
  path,
  ...lazyPage(texts ? () => withTexts(texts, load()) : load),
});

/** Brings the texts of all pages inside it. */
export const appLayout = lazyPage(() => withTexts("learner", import("../layout/AppLayout")));
export const adminRoute = lazyPage(() => import("../layout/AdminRoute"));

/** What "/" shows to someone who is signed in. */
export const dashboard = route("/", () => import("@/study/dashboard/DashboardPage"));

/** What "/" shows to a guest. */
export const guestHome = route("/", () => import("@/site/public/GuestHomePage"));

const challengePlay = route(
  "/c/:setToken/play",
  () => import("@/study/challenge/ChallengePlayPage"),
);

/** Also what a short share link opens. */
export const challengeLanding = route("/c/:setToken", async () => {
  const page = await import("@/study/challenge/ChallengeLandingPage");
  // The first tap of a stranger must not wait for the next page's code.
  void challengePlay.preload();
  return page;
});

/** Pages with a frame of their own. */
export const FULL_PAGE_ROUTES: readonly PageRoute[] = [
  route("/login", () => import("@/site/sign-in/LoginPage")),
  route("/register", () => import("@/site/registration/RegisterPage")),
  route("/verify-email", () => import("@/site/verify-email/VerifyEmailPage")),
  challengeLanding,
  challengePlay,
  route("/challenge-result", () => import("@/study/challenge/ChallengeResultPage")),
  route("/terms", () => import("@/site/legal/TermsPage")),
  route("/privacy", () => import("@/site/legal/PrivacyPage")),
  route("/features", () => import("@/site/public/FeaturesPage")),
  route("/screenshots", () => import("@/site/public/ScreenshotsPage")),
  route("/membership-comparison", () => import("@/site/public/MembershipComparisonPage"), "site"),
  route("/download/android", () => import("@/site/android/AndroidDownloadPage"), "site"),
  route("/claim-gift", () => import("@/site/gift/ClaimGiftPage"), "site"),
];

/** Pages inside the learner layout. */
export const LEARNER_ROUTES: readonly PageRoute[] = [
  route("/learn", () => import("@/study/learn/LearnPage")),
  route("/review", () => import("@/study/review/ReviewSessionPage")),
  route("/review/reinforcement/:ref", () => import("@/study/quiz/ReviewReinforcementPage")),
  route("/words", () => import("@/words/dictionary/DictionaryPage")),
  route("/dictionary", () => import("@/words/dictionary/DictionaryPage")),
  route("/dictionary/:id", () => import("@/words/dictionary/DictionaryDetailPage")),
  route("/words/:id", () => import("@/words/page/WordDetailPage")),
  route("/wordbook", () => import("@/study/wordbook/WordbookPage")),
  route("/library", () => import("@/study/library/LibraryPage")),
  route("/vocabularies/:slug", () => import("@/study/library/VocabularyDetailPage")),
  route("/store", () => import("@/site/store/StorePage"), "site"),
  route("/my-cards", () => import("@/site/cards/MyCardsPage"), "site"),
  route("/account", () => import("@/site/account/AccountPage"), "site"),
  route("/upgrade", () => import("@/site/upgrade/UpgradePage"), "site"),
  route("/checkout", () => import("@/site/checkout/CheckoutPage"), "site"),
  route("/reseller-console", () => import("@/site/reseller/ResellerConsolePage"), "site"),
  route("/voice", () => import("@/voice/practice/launcher/VoiceLauncherPage"), "voice"),
  route("/voice/practice", () => import("@/voice/practice/coach/VoicePracticePage"), "voice"),
  route("/custom-content", () => import("@/voice/practice/content/CustomContentPage"), "voice"),
  route(
    "/my-practice-content",
    () => import("@/voice/practice/content/MyPracticeContentPage"),
    "voice",
  ),
  route("/passage-practice", () => import("@/voice/practice/reading/PassagePracticePage"), "voice"),
  route(
    "/dialogue-practice",
    () => import("@/voice/practice/reading/DialoguePracticePage"),
    "voice",
  ),
  ...["/voice/history", "/voice/history/:runToken"].map((path) =>
    route(path, () => import("@/voice/conversation/history/SessionHistoryPage"), "voice"),
  ),
  route("/tutor/:profileId", () => import("@/voice/conversation/tutor/TutorPage"), "voice"),
  ...["/free-conversation", "/free-conversation/:profileId"].map((path) =>
    route(path, () => import("@/voice/conversation/realtime/RealtimeVoicePage"), "voice"),
  ),
  ...["/realtime-translation", "/realtime-translation/:profileId"].map((path) =>
    route(path, () => import("@/voice/conversation/realtime/RealtimeTranslationPage"), "voice"),
  ),
];

/** Pages inside the learner layout that only administrators may open. */
export const ADMIN_ROUTES: readonly PageRoute[] = [
  route("/admin/discussions", () => import("@/admin/operations/discussions/AdminDiscussionsPage")),
  route(
    "/admin/marketing-tracking",
    () => import("@/admin/operations/marketing/MarketingTrackingPage"),
  ),
  route("/admin/seo", () => import("@/admin/operations/seo/AdminSeoPage"), "admin"),
  route("/admin/points", () => import("@/admin/members/points/AdminPointsPage")),
  route("/admin/point-types", () => import("@/admin/members/points/AdminPointTypesPage")),
  route("/admin/point-rules", () => import("@/admin/members/points/AdminPointRulesPage")),
  route("/admin/growth", () => import("@/admin/members/growth/AdminGrowthPage")),
  route("/admin/ops-settings", () => import("@/admin/members/settings/AdminOpsSettingsPage")),
  route(
    "/admin/vocabularies",
    () => import("@/admin/content/libraries/AdminVocabulariesPage"),
    "admin",
  ),
  route("/admin/import", () => import("@/admin/content/libraries/AdminImportPage")),
  route("/admin/batch-plans", () => import("@/admin/content/plans/AdminBatchPlansPage")),
  route("/admin/batch-import", () => import("@/admin/content/senses/WordSenseBatchImportPage")),
  route("/admin/feedback", () => import("@/admin/content/feedback/AdminFeedbackPage")),
  route(
    "/admin/reinforcement-questions",
    () => import("@/admin/questions/bank/AdminReinforcementQuestionsPage"),
  ),
  route(
    "/admin/question-batch-import",
    () => import("@/admin/questions/batches/page/AdminQuestionBatchImportPage"),
  ),
  route(
    "/admin/question-import-records",
    () => import("@/admin/questions/records/AdminQuestionImportRecordsPage"),
  ),
  route(
    "/admin/question-templates",
    () => import("@/admin/questions/templates/AdminQuestionTemplatesPage"),
  ),
  route(
    "/admin/question-batches",
    () => import("@/admin/questions/records/AdminQuestionBatchesPage"),
  ),
  route(
    "/admin/question-supply-requests",
    () => import("@/admin/questions/records/AdminQuestionSupplyRequestsPage"),
  ),
  route(
    "/admin/database-readiness",
    () => import("@/admin/operations/readiness/AdminDatabaseReadinessPage"),
  ),
  route("/admin/cache", () => import("@/admin/operations/cache/AdminCacheDiagnosticsPage")),
  route("/admin/users", () => import("@/admin/members/users/AdminUsersPage")),
  route(
    "/admin/membership-capabilities",
    () => import("@/admin/members/capabilities/AdminMembershipCapabilitiesPage"),
  ),
  route("/admin/email", () => import("@/admin/email/AdminEmailPage")),
  route("/admin/email-outbox", () => import("@/admin/email/outbox/AdminEmailOutboxPage")),
  route("/admin/email-providers", () => import("@/admin/email/providers/AdminEmailProvidersPage")),
  route("/admin/ai-settings", () => import("@/admin/ai/settings/AiSettingsPage"), "admin"),
  route("/admin/ai-providers", () => import("@/admin/ai/providers/AiProvidersPage")),
  route("/admin/ai-generation", () => import("@/admin/content/generation/AdminAIGenerationPage")),
  route("/admin/voice-roles", () => import("@/admin/voice/roles/AdminVoiceRolesPage")),
  route("/admin/speech-lab", () => import("@/admin/voice/lab/AdminSpeechLabPage")),
  route("/admin/scene-drafts", () => import("@/admin/voice/scenes/AdminSceneDraftsPage")),
  route(
    "/admin/learner-profiles",
    () => import("@/admin/voice/profiles/AdminLearnerProfilesPage"),
    "admin",
  ),
  route("/admin/resellers", () => import("@/admin/commerce/resellers/AdminResellersPage")),
  route(
    "/admin/payment-providers",
    () => import("@/admin/commerce/payments/AdminPaymentProvidersPage"),
  ),
  route("/admin/store", () => import("@/admin/commerce/store/AdminStorePage")),
  route("/admin/user-points", () => import("@/admin/members/user-points/AdminUserPointsPage")),
  route(
    "/admin/stripe-products",
    () => import("@/admin/commerce/products/AdminStripeProductsPage"),
  ),
  route(
    "/admin/reseller-topups",
    () => import("@/admin/commerce/reseller-topups/AdminResellerTopUpsPage"),
  ),
];

const isSamePath = (path: string, pathname: string) =>
  path.includes(":") ? matchPath(path, pathname) !== null : path === pathname;

/** The frame and the page that a path shows. */
function partsOf(pathname: string, isLearner: boolean): readonly LazyPage[] {
  if (pathname === "/" && !isLearner) return [guestHome];
  const matches = ({ path }: PageRoute) => isSamePath(path, pathname);
  const isShareLink = isShortCodePath(pathname.slice(1));
  const fullPage = isShareLink ? challengeLanding : FULL_PAGE_ROUTES.find(matches);
  if (fullPage) return [fullPage];
  const page = [dashboard, ...LEARNER_ROUTES, ...ADMIN_ROUTES].find(matches);
  return page ? [appLayout, page] : [appLayout];
}

/** Fetches the code that a path needs. A failure shows where the page renders. */
export async function preloadPage(pathname: string, isLearner: boolean): Promise<void> {
  await Promise.allSettled(partsOf(pathname, isLearner).map(({ preload }) => preload()));
}

/** Asks for what a path shows first, as soon as its code is there. */
export async function askFirst(
  pathname: string,
  isLearner: boolean,
  session: Promise<AuthUser | null>,
): Promise<void> {
  await Promise.allSettled(partsOf(pathname, isLearner).map((part) => part.askFirst(session)));
}
