/*
 * Answers the administrators' growth requests: tasks joined with the reward rule in force,
 * referrals with shared-address counts, and operational settings. Both edits go through change,
 * which overwrites fields on the row it finds, while rejecting a referral updates the stored
 * record by id. forAdministrators runs the admin check before byAction hands the payload to a
 * handler.
 */
import { opsSettings } from "../../opsSettings";
import { activeRule, pointCatalogue } from "../../points";
import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

function change(rows: Fields[], key: string, { action: _action, ...changes }: Fields) {
  // The payload carries both the identifying key and the new values. The action name is split off
  // in the signature so that it does not end up stored on the row.
  const row = rows.find((entry) => entry[key] === changes[key]);
  if (!row) throw new Refusal(404, { error: "not_found", message: "记录不存在" });
  Object.assign(row, changes);
  return {};
}

export const growthAdminFunctions: FunctionTable = {
  adminGrowthService: forAdministrators(
    byAction({
      listTaskDefinitions: (_payload, { world }) => ({
        tasks: pointCatalogue(world).tasks.map((task) => {
          // A task without an active rule is still listed, with rule_active false and rule_amount
          // undefined.
          const rule = activeRule(world, task.rule_code);
          return { ...task, rule_active: rule !== undefined, rule_amount: rule?.amount };
        }),
      }),
      updateTaskDefinition: (payload, { world }) =>
        change(pointCatalogue(world).tasks, "task_code", payload),
      listReferrals: (_payload, { world }) => {
        const referrals = world.records("Referral").filter({}, { orderBy: "-created_date" });
        // Addresses are made distinct first, then counted. Referrals from A, A and B give counts
        // of 2 and 1, and the final filter keeps just A.
        const addresses = [...new Set(referrals.map(({ register_ip }) => register_ip))];
        return {
          referrals: referrals.map(({ created_date, ...referral }) => ({
            ...referral,
            created_at: created_date,
            invitee_verification: referral.status === "registered" ? "pending" : "verified",
          })),
          ip_clusters: addresses
            .map((register_ip) => ({
              register_ip,
              registrations: referrals.filter((row) => row.register_ip === register_ip).length,
            }))
            .filter(({ registrations }) => registrations > 1),
        };
      },
      rejectReferral: ({ referral_id, reason }, { world }) => {
        if (!text(reason)) throw new Refusal(400, { error: "reason_required" });
        world.records("Referral").update(text(referral_id), { status: "rejected" });
        return {};
      },
      listOpsSettings: (_payload, { world }) => ({ settings: opsSettings(world) }),
      // The two stamps follow the spread, so values for them in the payload are overridden.
      updateOpsSetting: (payload, { world, now, requireUser }) =>
        change(opsSettings(world), "setting_key", {
          ...payload,
          updated_at: now().toISOString(),
          updated_by: requireUser().email,
        }),
    }),
  ),
};
