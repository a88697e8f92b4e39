import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callForReport, callService } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";
import { storeEnabledQuery } from "@/site/api/storeService";
import { growthFlagsQuery, pointsEnabledQuery } from "@/study/api/growth";

const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminPointsService", { action, ...fields }, example);

/** Amounts may arrive as numeric text. */
const amount = 0 as number | null | undefined;

const featureFlag = { flag_code: "" };
export type FeatureFlag = typeof featureFlag & { enabled?: boolean };

const pointType = {
  type_code: "",
  type_name: "",
  ...maybe({
    description: "",
    default_validity_days: 0,
    spend_priority: 0,
    daily_earn_limit: 0,
    max_balance: 0,
    circulating: 0,
    pending_circulating: 0,
  }),
};
export type PointType = typeof pointType & { allow_spend?: boolean; is_active?: boolean };

const rewardRule = {
  rule_code: "",
  event_type: "",
  point_type_code: "",
  ...maybe({
    amount: "",
    validity_days_override: 0,
    daily_limit: 0,
    total_limit: 0,
    observation_days: 0,
    grant_count: 0,
    granted_total: 0,
  }),
};
export type RewardRule = typeof rewardRule & { is_active?: boolean };

const pointBalance = {
  point_type_code: "",
  ...maybe({ type_name: "", available: 0, pending: 0, expiring_soon: 0 }),
};

const pointGrant = {
  id: "",
  point_type_code: "",
  status: "",
  ...maybe({
    original_amount: 0,
    remaining_amount: 0,
    source_type: "",
    source_ref: "",
    created_at: "",
    expires_at: "",
  }),
};
export type PointGrant = typeof pointGrant;

const adjustmentEntry = {
  id: "",
  ...maybe({ created_at: "", direction: "", amount: 0, reason: "", actor_email: "" }),
};
export type AdjustmentEntry = typeof adjustmentEntry;

const userPoints = {
  balances: [pointBalance],
  grants: [pointGrant],
  dailyConsumption: [{ day: "", ...maybe({ consumed: 0 }) }],
  adjustments: [adjustmentEntry],
};
export type UserPointsSummary = typeof userPoints;

const ledgerEntry = {
  id: "",
  ...maybe({ created_at: "", operation_type: "", entry_type: "", amount: 0, reason: "" }),
};
export type LedgerEntry = typeof ledgerEntry & { is_session_eval?: boolean };

const ledgerTurn = {
  entries: [ledgerEntry],
  ...maybe({
    turn_key: "",
    earliest_created_at: "",
    duration_ms: 0,
    total_amount: 0,
    video_input_tokens: 0,
  }),
};
export type LedgerTurn = typeof ledgerTurn;

const ledgerRound = maybe({
  round_key: "",
  earliest_created_at: "",
  voice_mode: "",
  practice_source_type: "",
  role_profile_name: "",
  role_profile_key: "",
  duration_ms: 0,
  voice_metrics: maybe({
    tts_voice_duration_ms: 0,
    user_voice_duration_ms: 0,
    blank_duration_ms: 0,
    llm_output_char_count: 0,
  }),
  total_amount: 0,
  turns: [ledgerTurn],
  entries: [ledgerEntry],
  segment_count: 0,
  session_eval_entries: [ledgerEntry],
  video_input_tokens: 0,
});
export type LedgerRound = typeof ledgerRound;

const ledgerDay = { total_duration_ms: 0, total_consumed: 0, rounds: [ledgerRound] };

const overview = {
  totals: [
    {
      point_type_code: "",
      total_granted: amount,
      granted_today: amount,
      circulating: amount,
      pending: amount,
      consumed: amount,
      expired: amount,
      reversed: amount,
    },
  ],
  expiring_soon: [{ point_type_code: "", amount, users: amount }],
  top_holders: [{ user_email: "", point_type_code: "", held: amount }],
  by_source: [{ source_type: "", point_type_code: "", grants: amount, total: amount }],
};
export type PointsOverview = typeof overview;

const mismatch = { user_email: "", point_type_code: "" };
const reconcileReport = {
  checked: 0,
  // Their amounts are compared by eye and stay as they came.
  mismatches: [mismatch as typeof mismatch & MismatchAmounts],
};
type MismatchAmounts = Partial<
  Record<
    "available_cached" | "available_truth" | "pending_cached" | "pending_truth",
    number | string | null
  >
>;
export type ReconcileReport = typeof reconcileReport;

/** Shared by the points overview and the outbox, whose switches are among these flags. */
export const featureFlagsQuery = () =>
  queryOptions({
    queryKey: ["growthFeatureFlags"],
    queryFn: async (): Promise<FeatureFlag[]> =>
      (await call("listFeatureFlags", {}, { flags: [featureFlag] })).flags ?? [],
  });

export const featureFlagWrite = write(
  (flag: { flag_code: string; enabled: boolean }) => call("setFeatureFlag", flag),
  // The learners' pages ask for the same switches in ways of their own.
  () => [
    ["growthFeatureFlags"],
    growthFlagsQuery().queryKey,
    pointsEnabledQuery().queryKey,
    storeEnabledQuery().queryKey,
    ["dailyTasks"],
  ],
);

export const pointTypesQuery = () =>
  queryOptions({
    queryKey: ["adminPointTypes"],
    queryFn: async (): Promise<PointType[]> =>
      (await call("listPointTypes", {}, { point_types: [pointType] })).point_types ?? [],
  });

type NewPointType = Pick<
  PointType,
  "type_code" | "type_name" | "description" | "default_validity_days" | "spend_priority"
>;

export const pointTypeCreation = write(
  (type: NewPointType) => call("createPointType", type),
  () => [["adminPointTypes"]],
);

export const pointTypeWrite = write(
  ({ type_code, ...changes }: Pick<PointType, "type_code"> & Partial<PointType>) =>
    call("updatePointType", { type_code, ...changes }),
  () => [["adminPointTypes"], ["myPointBalances"], ["dailyTasks"]],
);

const listRewardRules = async (): Promise<RewardRule[]> =>
  (await call("listRewardRules", {}, { rules: [rewardRule] })).rules ?? [];

export const rewardRulesQuery = () =>
  queryOptions({ queryKey: ["adminPointRules"], queryFn: listRewardRules });

/** The capability matrix has a copy of its own, which edits of the rules leave alone. */
export const matrixRewardRulesQuery = () =>
  queryOptions({
    queryKey: ["pointRewardRulesForMembershipMatrix"],
    queryFn: listRewardRules,
  });

type NewRewardRule = Pick<
  RewardRule,
  "rule_code" | "event_type" | "point_type_code" | "amount" | "daily_limit" | "observation_days"
>;

export const rewardRuleCreation = write(
  (rule: NewRewardRule) => call("createRewardRule", rule),
  () => [["adminPointRules"]],
);

type RewardRuleChange = Omit<Partial<RewardRule>, "amount"> & { amount?: string | number | null };

export const rewardRuleWrite = write(
  ({ rule_code, ...changes }: { rule_code: string } & RewardRuleChange) =>
    call("updateRewardRule", { rule_code, ...changes }),
  () => [["adminPointRules"], ["dailyTasks"]],
);

export const userPointsQuery = (userEmail: string) =>
  queryOptions({
    queryKey: ["adminUserPoints", userEmail],
    queryFn: () => call("getUserPoints", { user_email: userEmail }, userPoints),
  });

/** `day` is a UTC date, such as "2026-03-01". */
export const ledgerDayQuery = (userEmail: string, day: string) =>
  queryOptions({
    queryKey: ["adminLedgerDay", userEmail, day],
    queryFn: () => call("getLedgerDay", { user_email: userEmail, day }, ledgerDay),
  });

export interface PointAdjustment {
  user_email: string;
  point_type_code: string;
  direction: "credit" | "debit";
  amount: string;
  /** For a credit; null: as the type has it. */
  validity_days: number | null;
  reason: string;
  note: string | null;
}

export const pointAdjustmentWrite = write(
  (adjustment: PointAdjustment) => call("adjustUserPoints", adjustment),
  ({ user_email }) => [
    ["adminUserPoints", user_email],
    ["myPointBalances", user_email],
  ],
);

interface GrantMove {
  userEmail: string;
  grantId: string;
  reason: string;
}

const grantWrite = (action: string) =>
  write(
    ({ grantId, reason }: GrantMove) => call(action, { grant_id: grantId, reason }),
    ({ userEmail }) => [
      ["adminUserPoints", userEmail],
      ["myPointBalances", userEmail],
    ],
  );

export const grantActivationWrite = grantWrite("activateGrant");
export const grantReversalWrite = grantWrite("reverseGrant");

export const pointsOverviewQuery = () =>
  queryOptions({
    queryKey: ["pointsOverview"],
    queryFn: () => call("getOverview", {}, overview),
  });

export const expirySweepWrite = unhurriedWrite(
  () => call("runExpirySweep", {}, { users: 0, grants_expired: 0 }),
  () => [["pointsOverview"]],
);

/** Only reports; it corrects nothing. */
export const reconcileWrite = write(() =>
  callForReport("adminPointsService", { action: "reconcile" }, reconcileReport),
);

/** With the browser's own digit grouping; a missing amount is 0. */
export const formatPoints = (points: unknown): string => (Number(points) || 0).toLocaleString();
