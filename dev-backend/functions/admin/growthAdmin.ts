import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { TASKS } from "../account/growth";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const setting = (setting_key: string, default_value: number | boolean): Fields => ({
  setting_key,
  value_type: typeof default_value === "boolean" ? "boolean" : "integer",
  value: default_value,
  default_value,
  updated_at: null,
  updated_by: null,
});

const growth = worldState(() => ({
  tasks: TASKS.map(({ code, names, target, reward }): Fields => ({
    task_code: code,
    task_name: names["zh-CN"],
    target_value: target,
    rule_code: `task_${code}`,
    rule_amount: reward,
    rule_active: true,
    is_active: true,
  })),
  referrals: ["registered", "qualified", "rejected"].map((status, index): Fields => ({
    id: `referral_${index + 1}`,
    inviter_email: "paid@example.com",
    invitee_email: `friend${index + 1}@example.com`,
    status,
    invitee_verification: status === "registered" ? "pending" : "verified",
    register_ip: "203.0.113.7",
    created_at: "2026-07-01T08:30:00.000Z",
  })),
  settings: [
    setting("gift.token_expiry_hours", 168),
    setting("gift.resend_cooldown_seconds", 60),
    setting("gift.max_email_sends", 5),
    setting("gift.refund_notify_recipient", true),
    setting("email_verification.token_expiry_hours", 24),
    setting("email_verification.max_tokens_per_day", 5),
  ],
}));

function change(rows: Fields[], key: string, { action: _action, ...changes }: Fields) {
  const row = rows.find((entry) => entry[key] === changes[key]);
  if (!row) throw new Refusal(404, { error: "not_found", message: "记录不存在" });
  Object.assign(row, changes);
  return {};
}

export const growthAdminFunctions: FunctionTable = {
  adminGrowthService: forAdministrators(
    byAction({
      listTaskDefinitions: (_payload, { world }) => ({ tasks: growth(world).tasks }),
      updateTaskDefinition: (payload, { world }) =>
        change(growth(world).tasks, "task_code", payload),
      listReferrals: (_payload, { world }) => ({
        referrals: growth(world).referrals,
        ip_clusters: [{ register_ip: "203.0.113.7", registrations: 3 }],
      }),
      rejectReferral: ({ referral_id, reason }, { world }) => {
        if (!text(reason)) throw new Refusal(400, { error: "reason_required" });
        return change(growth(world).referrals, "id", { id: referral_id, status: "rejected" });
      },
      listOpsSettings: (_payload, { world }) => ({ settings: growth(world).settings }),
      updateOpsSetting: (payload, { world, now, requireUser }) =>
        change(growth(world).settings, "setting_key", {
          ...payload,
          updated_at: now().toISOString(),
          updated_by: requireUser().email,
        }),
    }),
  ),
};
