import { lazy, type ComponentType } from "react";

export interface PageRoute {
  path: string;
  Page: ComponentType;
}

const route = (path: string, load: () => Promise<{ default: ComponentType }>): PageRoute => ({
  path,
  Page: lazy(load),
});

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
  route("/library", () => import("@/study/library/LibraryPage")),
  route("/vocabularies/:slug", () => import("@/study/library/VocabularyDetailPage")),
];

/** Pages inside the learner layout that only administrators may open. */
export const ADMIN_ROUTES: readonly PageRoute[] = [];
