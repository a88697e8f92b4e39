import type { AuthUser } from "./authApi";

type MaybeUser = Pick<AuthUser, "role" | "is_admin"> | null | undefined;

/** Everybody has a tier; the one of registration is no membership. */
export const isMemberTier = (tierCode: string | null | undefined): boolean =>
  Boolean(tierCode) && tierCode !== "registered_member";

/** Shows administrator tools on learners' screens. */
export const hasAdminRole = (user: MaybeUser): boolean => user?.role === "admin";

/** Admits to administrator pages: wider than the role, since some accounts carry only the mark. */
export const isAdministrator = (user: MaybeUser): boolean =>
  hasAdminRole(user) || user?.is_admin === true;
