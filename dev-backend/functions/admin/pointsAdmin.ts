import { growthFlags } from "../../flags";
import { type Fields, flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { pointBalance, POINT_TYPES, TASKS } from "../account/growth";
import { byAction, type Context, type FunctionHandler, type FunctionTable } from "../types";

const catalogue = worldState(() => ({
  types: POINT_TYPES.map(({ code, names }): Fields => ({
    type_code: code,
    type_name: names["zh-CN"],
    description: null,
    default_validity_days: null,
    spend_priority: 0,
    daily_earn_limit: null,
    max_balance: null,
    allow_spend: true,
    is_active: true,
    circulating: 1200,
    pending_circulating: 0,
  })),
  rules: TASKS.map(({ code, reward }): Fields => ({
    rule_code: `task_${code}`,
    event_type: "daily_task",
    point_type_code: "study",
    amount: String(reward),
    validity_days_override: null,
    daily_limit: 1,
    total_limit: null,
    observation_days: null,
    is_active: true,
    grant_count: 12,
    granted_total: 12 * reward,
  })),
}));

/** What one row of a catalogue can do; `key` names it. */
const creates =
  (list: "types" | "rules", key: string): FunctionHandler =>
  ({ action: _action, ...payload }, { world }) => {
    const rows = catalogue(world)[list];
    if (rows.some((row) => row[key] === payload[key])) {
      throw new Refusal(409, { error: "duplicate_code", message: "编码已存在" });
    }
    rows.push({ is_active: true, allow_spend: true, ...payload });
    return {};
  };
const updates =
  (list: "types" | "rules", key: string): FunctionHandler =>
  ({ action: _action, ...payload }, { world }) => {
    const row = catalogue(world)[list].find((entry) => entry[key] === payload[key]);
    if (!row) throw new Refusal(404, { error: "not_found", message: "记录不存在" });
    Object.assign(row, payload);
    return {};
  };

const overview = ({ world }: Context) => {
  const entries = world.records("PointEntry").filter({});
  return {
    totals: POINT_TYPES.map(({ code }) => {
      const granted = entries
        .filter((entry) => entry.point_type_code === code)
        .reduce((sum, entry) => sum + Math.max(0, number(entry.amount)), 0);
      return { point_type_code: code, total_granted: granted, circulating: granted + 1200 };
    }),
    expiring_soon: [],
    top_holders: [{ user_email: "paid@example.com", point_type_code: "study", held: 1200 }],
    by_source: [{ source_type: "daily_task", point_type_code: "study", grants: 12, total: 120 }],
  };
};

/** What administrators have given and taken; each is also an entry of the learner's own balance. */
const grantsOf = ({ world }: Context, email: string) =>
  world.records("PointEntry").filter({ user_email: email }, { orderBy: "-created_date" });

const DAY_MS = 86_400_000;
const utcDay = (daysAgo: number) =>
  new Date(Date.now() - daysAgo * DAY_MS).toISOString().slice(0, 10);

const userPoints: FunctionHandler = ({ user_email }, context) => {
  const user = context.world.records("User").find({ email: text(user_email) });
  if (!user) return {};
  const entries = grantsOf(context, user.email);
  return {
    balances: POINT_TYPES.map(({ code, names }) => ({
      point_type_code: code,
      type_name: names["zh-CN"],
      available: String(pointBalance(context, user, code)),
      pending: 0,
      expiring_soon: 0,
    })),
    grants: entries
      .filter(({ amount }) => number(amount) > 0)
      .map((entry) => ({
        id: entry.id,
        point_type_code: entry.point_type_code,
        original_amount: entry.amount,
        remaining_amount: entry.amount,
        status: entry.status ?? "active",
        source_type: entry.reason ? "admin" : "daily_task",
        created_at: entry.created_date,
        expires_at: null,
      })),
    dailyConsumption: [3, 10, 24].map((ago) => ({ day: utcDay(ago), consumed: ago * 4 })),
    adjustments: entries
      .filter(({ reason }) => reason)
      .map(({ id, created_date, amount, reason, actor_email }) => ({
        id,
        created_at: created_date,
        direction: number(amount) > 0 ? "credit" : "debit",
        amount: Math.abs(number(amount)),
        reason,
        actor_email,
      })),
  };
};

const ledgerDay: FunctionHandler = ({ day }) => {
  const created_at = `${text(day)}T09:30:00.000Z`;
  const entry = (id: string, amount: number) => ({
    id,
    created_at,
    operation_type: "tts_synthesis",
    amount,
  });
  const turn = { turn_key: "t1", earliest_created_at: created_at, duration_ms: 8400 };
  return {
    total_duration_ms: 61_000,
    total_consumed: 12,
    rounds: [
      {
        round_key: "r1",
        earliest_created_at: created_at,
        voice_mode: "speaking_training",
        role_profile_name: "Mia",
        duration_ms: 61_000,
        voice_metrics: { tts_voice_duration_ms: 20_000, user_voice_duration_ms: 30_000 },
        total_amount: -12,
        turns: [{ ...turn, total_amount: -12, entries: [entry("e1", -8), entry("e2", -4)] }],
      },
    ],
  };
};

const actions: FunctionTable = {
  getUserPoints: userPoints,
  getLedgerDay: ledgerDay,
  adjustUserPoints: (payload, { world, requireUser }) => {
    const amount = number(payload.amount);
    if (amount <= 0) throw new Refusal(400, { error: "invalid_amount", message: "数量必须大于 0" });
    world.records("PointEntry").create({
      user_email: payload.user_email,
      point_type_code: payload.point_type_code,
      amount: payload.direction === "debit" ? -amount : amount,
      reason: payload.reason,
      actor_email: requireUser().email,
    });
    return {};
  },
  activateGrant: ({ grant_id }, { world }) => {
    world.records("PointEntry").update(text(grant_id), { status: "active" });
    return {};
  },
  reverseGrant: ({ grant_id }, { world }) => {
    world.records("PointEntry").update(text(grant_id), { status: "reversed", amount: 0 });
    return {};
  },
  listFeatureFlags: (_payload, { world }) => ({
    flags: Object.entries(growthFlags(world)).map(([flag_code, enabled]) => ({
      flag_code,
      enabled,
    })),
  }),
  setFeatureFlag: ({ flag_code, enabled }, { world }) => {
    growthFlags(world)[text(flag_code)] = flag(enabled);
    return {};
  },
  listPointTypes: (_payload, { world }) => ({ point_types: catalogue(world).types }),
  createPointType: creates("types", "type_code"),
  updatePointType: updates("types", "type_code"),
  listRewardRules: (_payload, { world }) => ({ rules: catalogue(world).rules }),
  createRewardRule: creates("rules", "rule_code"),
  updateRewardRule: updates("rules", "rule_code"),
  getOverview: (_payload, context) => overview(context),
  runExpirySweep: () => ({ users: 2, grants_expired: 3 }),
  reconcile: () => ({
    checked: 6,
    mismatches: [
      {
        user_email: "free@example.com",
        point_type_code: "study",
        available_cached: 10,
        available_truth: 0,
        pending_cached: 0,
        pending_truth: 0,
      },
    ],
  }),
};

/** Administrators only, whatever the action. */
export const forAdministrators =
  (handler: FunctionHandler): FunctionHandler =>
  (payload, context) => {
    context.requireAdmin();
    return handler(payload, context);
  };

export const pointsAdminFunctions: FunctionTable = {
  adminPointsService: forAdministrators(byAction(actions)),
};
