import { matchPath } from "react-router";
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

/** Pages with a frame of their own. */
export const FULL_PAGE_ROUTES: readonly PageRoute[] = [
  route("/login", () => import("@/site/sign-in/LoginPage")),
  route("/register", () => import("@/site/registration/RegisterPage")),
  route("/verify-email", () => import("@/site/verify-email/VerifyEmailPage")),
];

/** Pages inside the learner layout. */
export const LEARNER_ROUTES: readonly PageRoute[] = [
  route("/learn", () => import("@/study/learn/LearnPage")),
  route("/review", () => import("@/study/review/ReviewSessionPage")),
  route("/words", () => import("@/words/dictionary/DictionaryPage")),
  route("/dictionary", () => import("@/words/dictionary/DictionaryPage")),
  route("/dictionary/:id", () => import("@/words/dictionary/DictionaryDetailPage")),
  route("/words/:id", () => import("@/words/page/WordDetailPage")),
  route("/library", () => import("@/study/library/LibraryPage")),
  route("/vocabularies/:slug", () => import("@/study/library/VocabularyDetailPage")),
];

/** Pages inside the learner layout that only administrators may open. */
export const ADMIN_ROUTES: readonly PageRoute[] = [];

/** Fetches the code that a path needs. A failure shows where the page renders. */
export async function preloadPage(pathname: string): Promise<void> {
  const matches = ({ path }: PageRoute) => matchPath(path, pathname) !== null;
  const fullPage = FULL_PAGE_ROUTES.find(matches);
  const page = fullPage ?? [...LEARNER_ROUTES, ...ADMIN_ROUTES].find(matches);
  const parts = fullPage ? [fullPage] : [appLayout, ...(page ? [page] : [])];
  await Promise.allSettled(parts.map(({ preload }) => preload()));
}
