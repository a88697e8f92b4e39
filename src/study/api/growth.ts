import { queryOptions } from "@tanstack/react-query";
import { callService } from "@/api/serviceReply";
import { getTimeZone } from "@/platform/timeZone";

export interface DailyTask {
  task_code: string;
  task_name: string;
  progress_value: number;
  target_value: number;
  completed: boolean;
  reward_amount: number;
}

export interface DailyTasksReply {
  enabled: boolean;
  tasks: DailyTask[];
  total_reward_summary: { amount: number; type_name: string }[];
  new_awards: { task_code: string; amount: number }[];
}

export interface PointBalance {
  point_type_code: string;
  type_name: string;
  /** Whole points, which may arrive as decimal text. */
  available: number | string;
}

interface GrowthFlags {
  daily_tasks_enabled: boolean;
  referral_enabled: boolean;
}

interface ReferralOverview {
  invite_code: string;
  referrals: { invitee_email: string; status: string }[];
}

const callGrowthService = <T extends object>(action: string, fields: object = {}) =>
  callService<T>("growthService", { action, ...fields });

export const getGrowthFlags = () => callGrowthService<GrowthFlags>("getFlags");

export const getMyDailyTasks = () =>
  callGrowthService<DailyTasksReply>("getMyDailyTasks", { timezone: getTimeZone() });

export const getMyReferralOverview = () =>
  callGrowthService<ReferralOverview>("getMyReferralOverview");

export const isPointsEnabled = () =>
  callService<{ enabled: boolean }>("pointsService", { action: "isEnabled" });

export const getMyPointBalances = () =>
  callService<{ balances: PointBalance[] }>("pointsService", { action: "getMyBalances" });

export const growthFlagsQuery = () =>
  queryOptions({ queryKey: ["growthFlags"], queryFn: getGrowthFlags, staleTime: 60_000 });

export const dailyTasksQuery = (email: string) =>
  queryOptions({
    queryKey: ["dailyTasks", email],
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
    queryKey: ["myPointBalances", email],
    queryFn: getMyPointBalances,
    staleTime: 30_000,
  });
