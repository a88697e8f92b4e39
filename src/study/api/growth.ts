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

export const growthFlagsQuery = () =>
  queryOptions({
    queryKey: ["growthFlags"],
    queryFn: () =>
      callService<{ daily_tasks_enabled: boolean; referral_enabled: boolean }>("growthService", {
        action: "getFlags",
      }),
    staleTime: 60_000,
  });

export const dailyTasksQuery = (email: string) =>
  queryOptions({
    queryKey: ["dailyTasks", email],
    queryFn: () =>
      callService<DailyTasksReply>("growthService", {
        action: "getMyDailyTasks",
        timezone: getTimeZone(),
      }),
    staleTime: 30_000,
  });

export const referralOverviewQuery = (email: string) =>
  queryOptions({
    queryKey: ["referralOverview", email],
    queryFn: () =>
      callService<{
        invite_code: string;
        referrals: { invitee_email: string; status: string }[];
      }>("growthService", { action: "getMyReferralOverview" }),
    staleTime: 60_000,
  });

export const pointsEnabledQuery = () =>
  queryOptions({
    queryKey: ["pointsEnabled"],
    queryFn: () => callService<{ enabled: boolean }>("pointsService", { action: "isEnabled" }),
    staleTime: 60_000,
  });

export const pointBalancesQuery = (email: string) =>
  queryOptions({
    queryKey: ["myPointBalances", email],
    queryFn: () =>
      callService<{ balances: PointBalance[] }>("pointsService", { action: "getMyBalances" }),
    staleTime: 30_000,
  });
