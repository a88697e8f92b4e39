/*
 * Supplies the sample cards and the membership periods that match the sample accounts. Cards are
 * written out by hand over the defaults in `card`, while periods are derived from each account's
 * tier fields, so a change to an account carries over to its period.
 */
import { tierRecords } from "../capabilities";
import type { CardRecord, StoredRecord } from "../records";
import { sampleAccounts } from "./users";

const seeded = {
  created_date: "2026-01-05T08:00:00.000Z",
  updated_date: "2026-01-05T08:00:00.000Z",
};

/**
 * Without overrides this is an unused month card of the paid account. A row that sets `status` to
 * "redeemed" has to set `redeemed_at` as well, because the default is null.
 */
const card = (id: string, code: string, fields: Partial<CardRecord>): CardRecord => ({
  id,
  ...seeded,
  product_code: "month_card",
  benefit_type: "membership_month",
  owner_email: "paid@example.com",
  code,
  status: "available",
  expires_at: "2030-01-01T00:00:00.000Z",
  redeemed_at: null,
  received_gifter_display_name: null,
  source_type: "point_redemption",
  ...fields,
});

export const seedCards = (): CardRecord[] => [
  card("card_discount", "QM-7K2M-9PXA-4T6R-HW3D-5NQE-8YBC-2FVJ", {
    product_code: "discount_card",
    benefit_type: "discount_percentage",
  }),
  card("card_used", "QM-3HTB-6WNE-8RKD-2XFY-7PMC-4AVQ-9JGS", {
    status: "redeemed",
    redeemed_at: "2026-02-11T09:30:00.000Z",
    received_gifter_display_name: "林晓",
    source_type: "gift",
  }),
  card("card_bought", "QM-5WQD-8RTE-3KMX-6VBA-9HNP-2CYF-7JLU", {
    product_code: "year_card",
    benefit_type: "membership_year",
    owner_email: "premium@example.com",
    status: "redeemed",
    redeemed_at: "2026-01-08T10:00:00.000Z",
    source_type: "cash_purchase",
  }),
  // Nobody's yet: a code to type.
  card("card_code", "QM-FREE-CARD-2026-ABCD-EFGH-JKMN-PQRS", {
    owner_email: "",
    source_type: "campaign",
  }),
];

/** The memberships that sample accounts begin with. */
export const seedMembershipPeriods = (): StoredRecord[] =>
  sampleAccounts.flatMap(({ email, fields }) => {
    // An account whose tier code matches no tier record gets no period: the empty list vanishes in
    // `flatMap`, while a single object is kept as one entry.
    const tier = tierRecords.find(({ tier_code }) => tier_code === fields.membership_tier_code);
    if (!tier) return [];
    return {
      id: `period_${email}`,
      ...seeded,
      user_email: email,
      tier_name: tier.tier_name,
      source_type: fields.membership_source,
      gift: null,
      starts_at: seeded.created_date,
      expires_at: fields.membership_expires_at,
    };
  });
