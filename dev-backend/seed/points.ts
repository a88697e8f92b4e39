/*
 * Builds point entries for three member accounts, one voice entry per seeded wallet, and three
 * referrals that differ in status. Member entry ids come from account and position, so they stay
 * the same between calls, while the task dates move with the clock.
 */
import type { StoredRecord } from "../records";
import { seedVoiceWallets } from "./voice";
import { seedDates } from "./words";

const DAY_MS = 86_400_000;

/** Members have done their tasks for a while, and everyone has been given voice points. */
export const seedPointEntries = (): StoredRecord[] => [
  ...["paid", "premium", "admin"].flatMap((account) => {
    // `fields` is spread last so that it can replace the defaults: tasks override `created_date`,
    // and the event entry overrides `point_type_code`.
    const entry = (id: string, fields: object) => ({
      id: `points_${account}_${id}`,
      ...seedDates,
      user_email: `${account}@example.com`,
      point_type_code: "study",
      ...fields,
    });
    // `index + 1` puts the newest task 24 hours before the call and the oldest 20 days before it.
    const tasks = Array.from({ length: 20 }, (_, index) =>
      entry(`task_${index}`, {
        created_date: new Date(Date.now() - (index + 1) * DAY_MS).toISOString(),
        amount: 10,
        source_type: "daily_task",
        rule_code: "task_review_words",
      }),
    );
    // Per account this makes 1000 + 20 × 10 = 1200 study points, and 30 event points.
    return [
      entry("welcome", { amount: 1000, source_type: "other" }),
      entry("event", { amount: 30, source_type: "other", point_type_code: "event" }),
      ...tasks,
    ];
  }),
  ...seedVoiceWallets().map(({ id, user_email, points }) => ({
    id: `points_${id}`,
    ...seedDates,
    user_email,
    point_type_code: "voice_point",
    amount: points,
    source_type: "other",
    rule_code: "voice_monthly",
  })),
];

/** Three friends of one learner, all from the same address. */
export const seedReferrals = (): StoredRecord[] =>
  ["registered", "qualified", "rejected"].map((status, index) => ({
    id: `referral_${index + 1}`,
    created_date: "2026-07-01T08:30:00.000Z",
    updated_date: "2026-07-01T08:30:00.000Z",
    inviter_email: "paid@example.com",
    invitee_email: `friend${index + 1}@example.com`,
    status,
    register_ip: "203.0.113.7",
  }));
