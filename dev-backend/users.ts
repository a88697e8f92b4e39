import { tierRecords } from "./capabilities";
import type { UserRecord } from "./records";

/** A new account's fields: a registered member, until the given fields say otherwise. */
export const newUser = (email: string, password: string, given: Partial<UserRecord>) => ({
  email,
  password,
  full_name: "",
  role: "user" as const,
  is_admin: given.role === "admin",
  is_demo: false,
  status: "active" as const,
  membership_tier_code: "registered_member" as const,
  membership_source: "registered",
  membership_expires_at: null,
  display_name_visibility: "public" as const,
  invite_code: "",
  email_verified: false,
  ...given,
});

/** A user as replies carry it. */
export function publicUser({ password: _password, ...user }: UserRecord) {
  const tier = tierRecords.find(({ tier_code }) => tier_code === user.membership_tier_code);
  return { ...user, membership_tier_name: tier?.tier_name ?? "" };
}

/** The name that other learners see. */
export function displayName(user: UserRecord): string {
  if (user.display_name_visibility === "public" || !user.full_name) return user.full_name;
  return `${user.full_name.slice(0, 1)}**`;
}
