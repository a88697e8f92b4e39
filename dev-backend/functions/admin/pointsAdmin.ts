import { growthFlags } from "../../flags";
import { type Fields, flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { POINT_TYPES, TASKS } from "../account/growth";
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
  ({ action: _, ...payload }, { world }) => {
    const rows = catalogue(world)[list];
    if (rows.some((row) => row[key] === payload[key])) {
      throw new Refusal(409, { error: "duplicate_code", message: "编码已存在" });
    }
    rows.push({ is_active: true, allow_spend: true, ...payload });
    return {};
  };
const updates =
  (list: "types" | "rules", key: string): FunctionHandler =>
  ({ action: _, ...payload }, { world }) => {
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

const actions: FunctionTable = {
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
