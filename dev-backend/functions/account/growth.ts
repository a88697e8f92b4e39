import { growthFlags } from "../../flags";
import { fields, text } from "../../readers";
import type { UserRecord } from "../../records";
import { byAction, type Context, type FunctionTable } from "../types";

type Names = Record<string, string>;

export const POINT_TYPES: { code: string; names: Names }[] = [
  { code: "study", names: { en: "Study points", "zh-CN": "学习积分", "zh-TW": "學習積分" } },
  { code: "event", names: { en: "Event points", "zh-CN": "活动积分", "zh-TW": "活動積分" } },
];

/** Each task counts the successful calls of one backend function since midnight. */
export const TASKS: { code: string; call: string; target: number; reward: number; names: Names }[] =
  [
    {
      code: "learn_new_words",
      call: "learnQueueService.markWordLearning",
      target: 10,
      reward: 10,
      names: { en: "Learn new words", "zh-CN": "学习新单词", "zh-TW": "學習新單詞" },
    },
    {
      code: "review_words",
      call: "reviewScheduleService.submitReviewResult",
      target: 20,
      reward: 10,
      names: { en: "Complete review", "zh-CN": "完成复习", "zh-TW": "完成複習" },
    },
    {
      code: "reinforcement_sessions",
      call: "submitReviewReinforcementResult",
      target: 1,
      reward: 5,
      names: {
        en: "Complete reinforcement practice",
        "zh-CN": "完成强化练习",
        "zh-TW": "完成強化練習",
      },
    },
  ];

export const growthFunctions: FunctionTable = {
  growthService: byAction({
    getFlags: (_payload, { world }) => growthFlags(world),

    getMyDailyTasks: (_payload, context) => {
      const user = context.requireUser();
      const tasks = TASKS.map(({ code, call, target, reward, names }) => {
        const progress = countToday(context, user, call);
        return {
          task_code: code,
          task_name: named(names, context),
          progress_value: progress,
          target_value: target,
          completed: progress >= target,
          reward_amount: reward,
        };
      });
      return {
        enabled: true,
        tasks,
        total_reward_summary: [
          {
            amount: TASKS.reduce((sum, { reward }) => sum + reward, 0),
            type_name: named(POINT_TYPES[0]?.names, context),
          },
        ],
        new_awards: tasks
          .filter(({ completed, task_code }) => completed && !isAwarded(context, user, task_code))
          .map(({ task_code, reward_amount }) => {
            points(context).create({
              user_email: user.email,
              point_type_code: "study",
              amount: reward_amount,
              task_code,
              day: context.today(),
            });
            return { task_code, amount: reward_amount };
          }),
      };
    },

    getMyReferralOverview: (_payload, { world, requireUser }) => {
      const { invite_code } = requireUser();
      const invited = world
        .records("User")
        .filter({})
        .filter(({ invited_by }) => text(invited_by).toUpperCase() === invite_code);
      return {
        invite_code,
        referrals: invited.map(({ email, email_verified }) => ({
          invitee_email: email,
          status: email_verified ? "qualified" : "registered",
        })),
      };
    },
  }),

  pointsService: byAction({
    isEnabled: (_payload, { world }) => ({ enabled: growthFlags(world).points_enabled }),

    getMyBalances: (_payload, context) => {
      const user = context.requireUser();
      const balances = POINT_TYPES.map(({ code, names }) => ({
        point_type_code: code,
        type_name: named(names, context),
        // Large numbers leave a database as text.
        available: String(pointBalance(context, user, code)),
      }));
      return { balances: balances.filter((balance) => balance.available !== "0") };
    },
  }),
};

/** The entries of "PointEntry" (`user_email`, `point_type_code`, `amount`) make up the balances. */
const points = ({ world }: Context) => world.records("PointEntry");

/** Exact, also beyond what a number holds. */
export const pointBalance = (context: Context, user: UserRecord, code: string): bigint =>
  points(context)
    .filter({ user_email: user.email, point_type_code: code })
    .reduce((sum, entry) => sum + BigInt(text(entry.amount)), BigInt(welcomePoints(user, code)));

const welcomePoints = ({ membership_tier_code }: UserRecord, code: string) =>
  membership_tier_code === "registered_member" ? 0 : code === "study" ? 1200 : 30;

const isAwarded = (context: Context, { email }: UserRecord, task_code: string) =>
  points(context).find({ user_email: email, task_code, day: context.today() }) !== undefined;

const named = (names: Names | undefined, { locale }: Context) =>
  names?.[locale] ?? names?.["zh-CN"] ?? "";

/** A call that was repeated for the same word counts once. */
function countToday({ world, today }: Context, { email }: UserRecord, name: string): number {
  const midnight = new Date(`${today()}T00:00:00`).toISOString();
  const calls = world.calls.filter(
    (call) =>
      call.name === name && call.user === email && call.status === 200 && call.at >= midnight,
  );
  return new Set(calls.map(({ payload, at }) => text(fields(payload).word_ref) || at)).size;
}
