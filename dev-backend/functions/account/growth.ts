import { growthFlags } from "../../flags";
import { activeRule, award, inLanguage, pointBalance, pointCatalogue } from "../../points";
import { fields, number, text } from "../../readers";
import type { UserRecord } from "../../records";
import { byAction, type Context, type FunctionTable } from "../types";

export const growthFunctions: FunctionTable = {
  growthService: byAction({
    getFlags: (_payload, { world }) => growthFlags(world),

    getMyDailyTasks: (_payload, context) => {
      const { world, locale, today } = context;
      const { email } = context.requireUser();
      const { tasks: all, types } = pointCatalogue(world);
      const tasks = all
        .filter(({ is_active }) => is_active)
        .map(({ task_code, task_name, call, target_value, rule_code }) => {
          const progress = countToday(context, email, call);
          return {
            task_code,
            task_name: inLanguage(task_name, locale),
            progress_value: progress,
            target_value,
            completed: progress >= target_value,
            reward_amount: number(activeRule(world, rule_code)?.amount),
            rule_code,
          };
        });
      return {
        enabled: growthFlags(world).daily_tasks_enabled,
        tasks,
        total_reward_summary: types.flatMap(({ type_code, type_name }) => {
          const amount = tasks
            .filter(({ rule_code }) => activeRule(world, rule_code)?.point_type_code === type_code)
            .reduce((sum, { reward_amount }) => sum + reward_amount, 0);
          return amount > 0 ? [{ amount, type_name: inLanguage(type_name, locale) }] : [];
        }),
        new_awards: tasks.flatMap(({ completed, task_code, rule_code }) => {
          const given = { user_email: email, task_code, day: today() };
          if (!completed || world.records("PointEntry").find(given)) return [];
          const amount = award(world, email, rule_code, given);
          return amount > 0 ? [{ task_code, amount }] : [];
        }),
      };
    },

    getMyReferralOverview: (_payload, { world, requireUser }) => {
      const { email, invite_code } = requireUser();
      return { invite_code, referrals: world.records("Referral").filter({ inviter_email: email }) };
    },
  }),

  pointsService: byAction({
    isEnabled: (_payload, { world }) => ({ enabled: growthFlags(world).points_enabled }),

    getMyBalances: (_payload, { world, requireUser, locale }) => {
      const user = requireUser();
      const balances = pointCatalogue(world)
        .types.filter(({ allow_spend }) => allow_spend)
        .map(({ type_code, type_name }) => ({
          point_type_code: type_code,
          type_name: inLanguage(type_name, locale),
          // Large numbers leave a database as text.
          available: String(pointBalance(world, user, type_code)),
        }));
      return { balances: balances.filter((balance) => balance.available !== "0") };
    },
  }),
};

/** Notes who has brought a new learner. */
export function addReferral({ world }: Context, invitee: UserRecord, inviteCode: string): void {
  const inviter = world.records("User").find({ invite_code: inviteCode.toUpperCase() });
  if (!inviter) return;
  world.records("Referral").create({
    inviter_email: inviter.email,
    invitee_email: invitee.email,
    status: "registered",
    register_ip: "127.0.0.1",
  });
}

/** Whoever invited a learner is rewarded once the learner's address is known to be true. */
export function qualifyReferral({ world }: Context, invitee_email: string): void {
  const referral = world.records("Referral").find({ invitee_email, status: "registered" });
  if (!referral) return;
  world.records("Referral").update(referral.id, { status: "qualified" });
  if (growthFlags(world).referral_enabled) award(world, text(referral.inviter_email), "referral");
}

/** A call that was repeated for the same word counts once. */
function countToday({ world, today }: Context, email: string, name: string): number {
  const midnight = new Date(`${today()}T00:00:00`).toISOString();
  const calls = world.calls.filter(
    (call) =>
      call.name === name && call.user === email && call.status === 200 && call.at >= midnight,
  );
  return new Set(calls.map(({ payload, at }) => text(fields(payload).word_ref) || at)).size;
}
