import type { UserRecord } from "../records";
import { newUser } from "../users";

interface SampleAccount {
  email: string;
  password: string;
  /** What the account is there to show. */
  about: string;
  invite_code: string;
  fields: Partial<UserRecord>;
}

/**
 * Spread this before any membership field that should differ: the premium account sets
 * `membership_source` afterwards, and so replaces `manual`.
 */
const tier = (membership_tier_code: UserRecord["membership_tier_code"]) => ({
  membership_tier_code,
  membership_source: "manual",
  membership_expires_at: "2030-01-01T00:00:00.000Z",
});

/** The accounts of every fresh world. */
export const sampleAccounts: SampleAccount[] = [
  {
    email: "free@example.com",
    password: "free-pass",
    about: "free learner, 25 words due",
    invite_code: "QMFREE",
    fields: { full_name: "林晓" },
  },
  {
    email: "paid@example.com",
    password: "paid-pass",
    about: "paid learner, 25 words due",
    invite_code: "QMPAID",
    fields: { full_name: "陈一诺", ...tier("paid_member") },
  },
  {
    email: "premium@example.com",
    password: "premium-pass",
    about: "premium learner and reseller",
    invite_code: "QMPREM",
    fields: {
      full_name: "周子墨",
      ...tier("premium_member"),
      membership_source: "stripe_subscription",
    },
  },
  {
    email: "admin@example.com",
    password: "admin-pass",
    about: "administrator",
    invite_code: "QMADMN",
    fields: { full_name: "管理员", role: "admin", ...tier("premium_member") },
  },
  {
    email: "demo@example.com",
    password: "demo-pass",
    about: "shared demonstration account",
    invite_code: "QMDEMO",
    fields: { full_name: "体验账号", is_demo: true },
  },
  {
    email: "empty@example.com",
    password: "empty-pass",
    about: "learner who has not begun",
    invite_code: "QMNEWB",
    fields: { full_name: "", email_verified: false },
  },
];

/**
 * An account's own `fields` come after `email_verified: true`, which is how the empty account
 * stays unverified. `newUser` derives `is_admin` from the role in these fields, so the admin
 * account needs only `role`.
 */
export const seedUsers = (): UserRecord[] =>
  sampleAccounts.map(({ email, password, invite_code, fields }, index) => ({
    ...newUser(email, password, { invite_code, email_verified: true, ...fields }),
    id: `user_${index + 1}`,
    created_date: "2026-01-05T08:00:00.000Z",
    updated_date: "2026-01-05T08:00:00.000Z",
  }));
