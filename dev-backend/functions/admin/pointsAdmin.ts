/*
 * Runs the points administration: catalogue edits, balances, grants, adjustments, feature flags
 * and summary figures. Stored point entries carry signed amounts, positive for grants and negative
 * for debits, and the reports derive their totals from them and from pointBalance. The actions
 * table is wrapped by byAction and then by forAdministrators, which other admin modules also use
 * as their gate. A few actions return fixed sample data.
 */
import { growthFlags } from "../../flags";
import { addPoints, pointBalance, pointCatalogue, reversePoints } from "../../points";
import { type Fields, flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import { byAction, type Context, type FunctionHandler, type FunctionTable } from "../types";

/** What one row of a catalogue can do; `key` names it. */
const creates =
  (list: "types" | "rules", key: string): FunctionHandler =>
  ({ action: _action, ...payload }, { world }) => {
    // Works on the catalogue's own array, so the push below adds to that array. The code must be
    // unused, otherwise the call ends in a 409 with nothing added.
    const rows: Fields[] = pointCatalogue(world)[list];
    if (rows.some((row) => row[key] === payload[key])) {
      throw new Refusal(409, { error: "duplicate_code", message: "编码已存在" });
    }
    // Defaults come first, so a payload with is_active false creates an inactive row.
    rows.push({ is_active: true, allow_spend: true, ...payload });
    return {};
  };
/**
 * Counterpart of creates for an existing row: the code in the payload selects it, the other fields
 * overwrite it, and fields not sent keep their values.
 */
const updates =
  (list: "types" | "rules", key: string): FunctionHandler =>
  ({ action: _action, ...payload }, { world }) => {
    const rows: Fields[] = pointCatalogue(world)[list];
    const row = rows.find((entry) => entry[key] === payload[key]);
    if (!row) throw new Refusal(404, { error: "not_found", message: "记录不存在" });
    Object.assign(row, payload);
    return {};
  };

const sum = (rows: readonly Fields[]) =>
  rows.reduce((total, { amount }) => total + number(amount), 0);

/** Who has points of a type, the richest first. */
const holders = (world: World, point_type_code: string) =>
  world
    .records("User")
    .filter()
    .map((user) => ({
      user_email: user.email,
      point_type_code,
      held: Number(pointBalance(world, user, point_type_code)),
    }))
    .filter(({ held }) => held > 0)
    .toSorted((a, b) => b.held - a.held);

/**
 * Adds up positive balances, since holders drops users at zero or below. One user's negative
 * balance does not reduce the total.
 */
const circulating = (world: World, code: string) =>
  holders(world, code).reduce((total, { held }) => total + held, 0);

/**
 * Builds the dashboard from positive entries for what was granted and from live balances for what
 * is still held.
 */
function overview({ world, today }: Context) {
  const { types } = pointCatalogue(world);
  const granted = world
    .records("PointEntry")
    .filter()
    .filter(({ amount }) => number(amount) > 0);
  // A date-time without a zone is read as local time, and toISOString then turns it into UTC. In a
  // UTC+8 process, 2026-05-02 becomes 2026-05-01T16:00:00.000Z. The later comparison with
  // created_date is between strings, so both need this same format.
  const midnight = new Date(`${today()}T00:00:00`).toISOString();
  // Each distinct pair of source and point type becomes one string, because a Set would compare
  // arrays or objects by identity.
  const sources = new Set(
    granted.map((entry) => `${text(entry.source_type)} ${text(entry.point_type_code)}`),
  );
  return {
    totals: types.map(({ type_code }) => {
      const own = granted.filter(({ point_type_code }) => point_type_code === type_code);
      const held = circulating(world, type_code);
      // Consumption is derived, not read from debits: with 30 granted and 18 still held, consumed
      // is 12.
      return {
        point_type_code: type_code,
        total_granted: sum(own),
        granted_today: sum(own.filter(({ created_date }) => created_date >= midnight)),
        circulating: held,
        consumed: sum(own) - held,
      };
    }),
    expiring_soon: [],
    top_holders: types.flatMap(({ type_code }) => holders(world, type_code).slice(0, 3)),
    by_source: [...sources].map((source) => {
      // Takes the pair apart again at the space, so neither code may contain one.
      const [source_type, point_type_code] = source.split(" ");
      const own = granted.filter(
        (entry) => entry.source_type === source_type && entry.point_type_code === point_type_code,
      );
      return { source_type, point_type_code, grants: own.length, total: sum(own) };
    }),
  };
}

const DAY_MS = 86_400_000;
/**
 * Cuts the ISO string to its first ten characters, giving a UTC date such as 2026-05-01. It counts
 * back from the system clock, not from the context's now.
 */
const utcDay = (daysAgo: number) =>
  new Date(Date.now() - daysAgo * DAY_MS).toISOString().slice(0, 10);

const userPoints: FunctionHandler = ({ user_email }, context) => {
  const user = context.world.records("User").find({ email: text(user_email) });
  // An unknown email gives an empty object instead of a 404.
  if (!user) return {};
  const { world } = context;
  const entries = world
    .records("PointEntry")
    .filter({ user_email: user.email }, { orderBy: "-created_date" });
  // Grants are the positive entries, while adjustments are entries of either sign that carry a
  // reason, so one entry can appear in both. An amount of -5 is shown as a debit of 5. The daily
  // consumption is sample data: 12, 40 and 96 for 3, 10 and 24 days ago.
  return {
    balances: pointCatalogue(world).types.map(({ type_code, type_name }) => ({
      point_type_code: type_code,
      type_name,
      available: String(pointBalance(world, user, type_code)),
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
        source_type: entry.source_type,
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

/**
 * Returns one fixed sample round for whatever day is asked; the day affects just the timestamps.
 * The amounts must agree with each other: entries of -8 and -4 make -12 for the turn and the
 * round, reported as 12 consumed.
 */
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
    // The amount must be positive because direction supplies the sign: 5 with "debit" is stored as
    // -5, and with another direction as 5.
    if (amount <= 0) throw new Refusal(400, { error: "invalid_amount", message: "数量必须大于 0" });
    addPoints(world, {
      user_email: text(payload.user_email),
      point_type_code: payload.point_type_code,
      amount: payload.direction === "debit" ? -amount : amount,
      source_type: "admin",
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
    reversePoints(world, text(grant_id));
    return {};
  },
  listFeatureFlags: (_payload, { world }) => ({
    flags: Object.entries(growthFlags(world)).map(([flag_code, enabled]) => ({
      flag_code,
      enabled,
    })),
  }),
  setFeatureFlag: ({ flag_code, enabled }, { world }) => {
    // Writes straight into the flags object. A code that is not there yet is added as a new flag.
    growthFlags(world)[text(flag_code)] = flag(enabled);
    return {};
  },
  listPointTypes: (_payload, { world }) => ({
    point_types: pointCatalogue(world).types.map((type) => ({
      ...type,
      circulating: circulating(world, type.type_code),
    })),
  }),
  createPointType: creates("types", "type_code"),
  updatePointType: updates("types", "type_code"),
  listRewardRules: (_payload, { world }) => ({
    rules: pointCatalogue(world).rules.map((rule) => {
      // Entries are matched by rule code without regard to sign, so a negative one would count in
      // grant_count and lower granted_total.
      const given = world.records("PointEntry").filter({ rule_code: rule.rule_code });
      return { ...rule, grant_count: given.length, granted_total: sum(given) };
    }),
  }),
  createRewardRule: creates("rules", "rule_code"),
  updateRewardRule: updates("rules", "rule_code"),
  getOverview: (_payload, context) => overview(context),
  // Both this and reconcile answer with fixed figures and change no entries.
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
    // The result is ignored, so a refusal has to come as a throw, which stops the handler from
    // running.
    context.requireAdmin();
    return handler(payload, context);
  };

/**
 * forAdministrators is called while the module loads, so its const must be declared above this
 * line.
 */
export const pointsAdminFunctions: FunctionTable = {
  adminPointsService: forAdministrators(byAction(actions)),
};
