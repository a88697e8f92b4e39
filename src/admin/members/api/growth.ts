import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminGrowthService", { action, ...fields }, example);

const task = {
  task_code: "",
  ...maybe({ task_name: "", target_value: 0, rule_code: "", rule_amount: 0 }),
};
export type GrowthTaskDefinition = typeof task & { rule_active?: boolean; is_active?: boolean };

const referral = {
  id: "",
  status: "",
  ...maybe({
    inviter_email: "",
    invitee_email: "",
    invitee_verification: "",
    register_ip: "",
    created_at: "",
  }),
};
export type ReferralRecord = typeof referral;

const ipCluster = { register_ip: "", registrations: 0 };
export type IpCluster = typeof ipCluster;

const opsSetting = {
  setting_key: "",
  value_type: "",
  ...maybe({ updated_at: "", updated_by: "" }),
};
export type OpsSetting = typeof opsSetting & {
  value?: boolean | number | string | null;
  default_value?: boolean | number | string | null;
};

export const growthTasksQuery = () =>
  queryOptions({
    queryKey: ["adminGrowthTasks"],
    queryFn: async (): Promise<GrowthTaskDefinition[]> =>
      (await call("listTaskDefinitions", {}, { tasks: [task] })).tasks ?? [],
  });

export const referralsQuery = () =>
  queryOptions({
    queryKey: ["adminGrowthReferrals"],
    queryFn: () => call("listReferrals", {}, { referrals: [referral], ip_clusters: [ipCluster] }),
  });

const stale = () => [growthTasksQuery().queryKey, referralsQuery().queryKey, ["dailyTasks"]];

export const growthTaskWrite = write(
  (change: { task_code: string } & Partial<GrowthTaskDefinition>) =>
    call("updateTaskDefinition", change),
  stale,
);

export const referralRejection = write(
  (rejection: { referral_id: string; reason: string }) => call("rejectReferral", rejection),
  stale,
);

export const opsSettingsQuery = () =>
  queryOptions({
    queryKey: ["adminOpsSettings"],
    queryFn: async (): Promise<OpsSetting[]> =>
      (await call("listOpsSettings", {}, { settings: [opsSetting] })).settings ?? [],
  });

export const opsSettingWrite = write(
  (setting: { setting_key: string; value: boolean | number }) => call("updateOpsSetting", setting),
  () => [opsSettingsQuery().queryKey],
);
