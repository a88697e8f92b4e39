import { matchPath } from "react-router";
import { isShortCodePath } from "@/study/api/shortCode";
import { lazyPage, type LazyPage } from "./lazyPage";

export interface PageRoute extends LazyPage {
  path: string;
}

const route = (path: string, load: Parameters<typeof lazyPage>[0]): PageRoute => ({
  path,
  ...lazyPage(load),
});

export const appLayout = lazyPage(() => import("../layout/AppLayout"));
export const adminRoute = lazyPage(() => import("../layout/AdminRoute"));

/** What "/" shows to someone who is signed in. */
export const dashboard = route("/", () => import("@/study/dashboard/DashboardPage"));

const challengePlay = route(
  "/c/:setToken/play",
  () => import("@/study/challenge/ChallengePlayPage"),
);

/** Also what a short share link opens. */
export const challengeLanding = route("/c/:setToken", async () => {
  const page = await import("@/study/challenge/ChallengeLandingPage");
  // The first tap of a stranger must not wait for the next page's code.
  void challengePlay.preload().catch(() => undefined);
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
];

/** Pages inside the learner layout that only administrators may open. */
export const ADMIN_ROUTES: readonly PageRoute[] = [];

/** Fetches the code that a path needs. A failure shows where the page renders. */
export async function preloadPage(pathname: string): Promise<void> {
  const matches = ({ path }: PageRoute) => matchPath(path, pathname) !== null;
  const isShareLink = isShortCodePath(pathname.slice(1));
  const fullPage = isShareLink ? challengeLanding : FULL_PAGE_ROUTES.find(matches);
  const page = [dashboard, ...LEARNER_ROUTES, ...ADMIN_ROUTES].find(matches);
  const parts = fullPage ? [fullPage] : [appLayout, ...(page ? [page] : [])];
  await Promise.allSettled(parts.map(({ preload }) => preload()));
}
