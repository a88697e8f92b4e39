import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { getCurrentLocale } from "@/i18n/locale";
import { getTimeZone } from "@/platform/timeZone";

const dailyTask = {
  task_code: "",
  task_name: "",
  ...maybe({ progress_value: 0, target_value: 0 }),
  completed: false,
  reward_amount: 0,
};
export type DailyTask = typeof dailyTask;

const dailyTasks = {
  enabled: false,
  tasks: [dailyTask],
  total_reward_summary: [{ amount: 0, type_name: "" }],
  new_awards: [{ task_code: "", amount: 0 }],
};
export type DailyTasksReply = typeof dailyTasks;

const pointBalance = {
  point_type_code: "",
  type_name: "",
  /** Whole points, which may arrive as decimal text. */
  available: "" as number | string,
};
export type PointBalance = typeof pointBalance;

const growthFlags = { daily_tasks_enabled: false, referral_enabled: false };

const referralOverview = { invite_code: "", referrals: [{ invitee_email: "", status: "" }] };

const callGrowthService = <T extends object>(action: string, example: T, fields: object = {}) =>
  callService("growthService", { action, ...fields }, example);

const getGrowthFlags = () => callGrowthService("getFlags", growthFlags);

const getMyDailyTasks = () =>
  callGrowthService("getMyDailyTasks", dailyTasks, { timezone: getTimeZone() });

const getMyReferralOverview = () => callGrowthService("getMyReferralOverview", referralOverview);

const isPointsEnabled = () =>
  callService("pointsService", { action: "isEnabled" }, { enabled: false });

export const getMyPointBalances = () =>
  callService("pointsService", { action: "getMyBalances" }, { balances: [pointBalance] });

export const growthFlagsQuery = () =>
  queryOptions({ queryKey: ["growthFlags"], queryFn: getGrowthFlags, staleTime: 60_000 });

/** The backend names tasks and points in the language in which it is asked. */
export const dailyTasksQuery = (email: string) =>
  queryOptions({
    queryKey: ["dailyTasks", email, getCurrentLocale()],
    queryFn: getMyDailyTasks,
    staleTime: 30_000,
  });

export const referralOverviewQuery = (email: string) =>
  queryOptions({
    queryKey: ["referralOverview", email],
    queryFn: getMyReferralOverview,
    staleTime: 60_000,
  });

export const pointsEnabledQuery = () =>
  queryOptions({ queryKey: ["pointsEnabled"], queryFn: isPointsEnabled, staleTime: 60_000 });

/** The cached copy is the backend's own reply, since several pages read it. */
export const pointBalancesQuery = (email: string) =>
  queryOptions({
    queryKey: ["myPointBalances", email, getCurrentLocale()],
    queryFn: getMyPointBalances,
    staleTime: 30_000,
    // They may have been spent in another tab.
    refetchOnWindowFocus: true,
  });
