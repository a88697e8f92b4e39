import type { AuthUser } from "./authApi";

type MaybeUser = Pick<AuthUser, "role" | "is_admin"> | null | undefined;

/** Shows administrator tools on learners' screens. */
export const hasAdminRole = (user: MaybeUser): boolean => user?.role === "admin";

/** Admits to administrator pages: wider than the role, since some accounts carry only the mark. */
export const isAdministrator = (user: MaybeUser): boolean =>
  hasAdminRole(user) || user?.is_admin === true;
