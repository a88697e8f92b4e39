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
export const LEARNER_ROUTES: readonly PageRoute[] = [];

/** Pages inside the learner layout that only administrators may open. */
export const ADMIN_ROUTES: readonly PageRoute[] = [];
