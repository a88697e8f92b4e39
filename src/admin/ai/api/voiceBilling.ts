/*
 * Reads and steers the billing of voice AI: its overview, the factor of each voice mode, the
 * billing mode, two checks and a reconciliation run. The feedback on tutor sessions comes from a
 * service of its own. Changing a factor, switching the mode and reconciling name the overview as
 * stale. A switch of the mode is also written straight into the cached overview, ahead of the next
 * read.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callForReport, callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("manageVoiceBilling", { ...fields, action }, example);

/**
 * The result can be absent. Both callers then put an empty object in its place, whose `ok` is
 * undefined, so test for true and not for "not false".
 */
const check = async <T extends object>(action: string, result: T) =>
  (await callForReport("manageVoiceBilling", { action }, { result })).result;

/**
 * Costs are in micro-dollars and charges in points: a cost of 2,500,000 is 2.50 dollars. The two
 * must not be added or compared directly.
 */
const overview = maybe({
  billing_execution_mode: "",
  billing_mode_source: "",
  billing_enforced_canary_email: "",
  pending_reconcile: 0,
  assess: maybe({
    provider_key: "",
    provider: "",
    adapter: "",
    region: "",
    source: "",
    reason: "",
  }),
  price_version: maybe({
    id: "",
    provider: "",
    service_type: "",
    region: "",
    price_amount_microusd: 0,
    price_quantity: 0,
    billing_unit: "",
  }),
  provider_stats: maybe({
    provider_call_count: 0,
    succeeded_count: 0,
    failed_count: 0,
    timeout_count: 0,
    abandoned_count: 0,
    total_provider_cost_microusd: 0,
    total_estimated_provider_cost_microusd: 0,
    provider_cost_unknown_count: 0,
    provider_price_missing_count: 0,
    last_call_at: "",
  }),
  user_theoretical_stats: maybe({
    chargeable_operations: 0,
    total_reference_cost_microusd: 0,
    total_would_be_charge_points: 0,
    total_final_charge_points: 0,
    price_missing_count: 0,
  }),
  pipeline_stats: [
    {
      service_type: "",
      ...maybe({ voice_mode: "", calls: 0, provider_cost_microusd: 0, uncharged_shadow_calls: 0 }),
    },
  ],
  charged_stats: [
    {
      operation_type: "",
      ...maybe({ settled_operations: 0, charged_points: 0, manual_review_operations: 0 }),
    },
  ],
});
type Assess = (typeof overview)["assess"] & { available?: boolean; key_present?: boolean };
export type VoiceBillingOverview = Omit<typeof overview, "assess"> & { assess?: Assess | null };
/**
 * The list itself can be missing, and its element type can be taken only once null and undefined
 * are removed.
 */
export type PipelineStat = NonNullable<(typeof overview)["pipeline_stats"]>[number];
export type ChargedStat = NonNullable<(typeof overview)["charged_stats"]>[number];

/**
 * Stale at once: a page that opens reads the mode and the figures again even if a copy is cached.
 */
export const voiceOverviewQuery = () =>
  queryOptions({
    queryKey: ["voice-ai-overview"],
    staleTime: 0,
    queryFn: async (): Promise<VoiceBillingOverview> => {
      const sent = (await call("overview", {}, { overview })).overview;
      // An empty one would read as "billing is off".
      if (!sent) throw new Error("回复中没有概览");
      return sent;
    },
  });

const staleOverview = () => [["voice-ai-overview"]];

const policy = { voice_mode: "", ...maybe({ billing_factor: 0, points_per_usd: 0 }) };
export type VoiceBillingPolicy = typeof policy & { in_effect?: boolean };

export const billingPoliciesQuery = () =>
  queryOptions({
    queryKey: ["voice-billing-policies"],
    staleTime: 0,
    // Policies come whether or not they are in effect. A page that wants only those in force has
    // to filter by `in_effect`.
    queryFn: async (): Promise<VoiceBillingPolicy[]> =>
      (await call("list_policies", {}, { policies: [policy] })).policies ?? [],
  });

/**
 * Names the overview as well as the policies, while a switch of the mode names the overview alone.
 */
export const billingPolicyWrite = write(
  (fields: { voice_mode: string; billing_factor: number }) => call("save_policy", fields),
  () => [["voice-billing-policies"], ["voice-ai-overview"]],
);

interface ModeSwitch {
  mode: "disabled" | "shadow" | "enforced";
  /** Enforced billing for this one account. */
  canary_email: string | null;
  /** Enforced billing for everyone: the phrase that was typed for it. */
  confirm_global_phrase: string | null;
}
/**
 * Patches the overview only where one is cached. Otherwise the updater returns undefined, which
 * leaves the cache untouched, so no half-filled overview can arise.
 */
export const billingModeWrite = write(async (change: ModeSwitch, client) => {
  const example = { result: maybe({ mode: "", canary_email: "" }) };
  const { result } = await call("set_billing_mode", change, example);
  // A reply that names no mode is taken to confirm what was sent: after a switch to "shadow" with
  // a null address, the cached overview shows just these two values.
  const now = result?.mode ? result : change;
  // Should the overview not come again, the page must not go on showing the mode of before.
  client.setQueryData(
    voiceOverviewQuery().queryKey,
    (known) =>
      known && {
        ...known,
        billing_execution_mode: now.mode,
        billing_enforced_canary_email: now.canary_email,
      },
  );
  return now;
}, staleOverview);

const preflight = maybe({ reasons: [""] });
export type EnforcedPreflightResult = typeof preflight & { ok?: boolean };
/**
 * Names no query as stale, so a cached overview stays as it is. The connection test below does the
 * same.
 */
export const enforcedPreflight = write(
  async (): Promise<EnforcedPreflightResult> =>
    (await check("enforced_preflight", preflight)) ?? {},
);

const assessTest = maybe({ error_code: "", source: "", region: "", endpoint_kind: "" });
export type AssessConnectionTestResult = typeof assessTest & { ok?: boolean };
export const assessConnectionTest = write(
  async (): Promise<AssessConnectionTestResult> =>
    (await check("test_assess_connection", assessTest)) ?? {},
);

const reconcile = maybe({ scanned: 0, resolved: 0, skipped: 0, failed: 0 });
/**
 * The overview is named as stale after a dry run too. Without a result the object is empty, and
 * `ran` is then undefined.
 */
export const billingReconcile = write(
  async (dry_run: boolean): Promise<typeof reconcile & { ran?: boolean }> =>
    (await call("reconcile", { dry_run }, { result: reconcile })).result ?? {},
  staleOverview,
);

const feedback = {
  run_id: "",
  ...maybe({
    updated_at: "",
    user_email: "",
    persona_display_name: "",
    feedback_comment: "",
    eval_status: "",
  }),
};
export type TutorSessionFeedback = typeof feedback & {
  /** From -5 to 5. A dimension that is missing was not rated. */
  persona_ratings?: Record<string, number | null> | null;
};

export const tutorFeedbackQuery = () =>
  queryOptions({
    queryKey: ["voice-tutor-session-feedback"],
    staleTime: 0,
    queryFn: async (): Promise<TutorSessionFeedback[]> => {
      const example = { feedback: [feedback] };
      // Asks for 50 entries and offers no way to get further ones. A reply without a list looks
      // the same as one with no feedback, whereas the overview query throws when its data is
      // missing.
      return (await callService("listTutorSessionFeedback", { limit: 50 }, example)).feedback ?? [];
    },
  });
