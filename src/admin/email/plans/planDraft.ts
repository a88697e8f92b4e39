/*
 * Holds the rules of a plan draft apart from the form: its defaults, the key proposed for a name,
 * the generator that goes with a plan type, and the payload. Drafts keep text as typed, so a
 * half-written date or JSON is allowed until buildEmailPlanPayload trims, checks and converts it.
 * That function throws at the first problem, and reads the benefit fields only for a campaign.
 */
import { isRecord } from "@/api/readLike";

const DEFAULT_CLAIM_DAYS = 90;

export const EMAIL_PLAN_DEFAULTS = {
  plan_key: "",
  name: "",
  template_key: "",
  recipient_emails: "",
  /** Local date and time, as the browser's field gives it. */
  scheduled_at: "",
  plan_type: "broadcast",
  activation_benefit_type: "membership_month",
  activation_benefit_snapshot: JSON.stringify({ tier_code: "basic", duration_days: 30 }, null, 2),
  activation_claim_validity_days: String(DEFAULT_CLAIM_DAYS),
  schedule_type: "once",
  timezone: Intl.DateTimeFormat().resolvedOptions().timeZone || "UTC",
  generator_type: "static_template",
  enabled: true,
};
export type PlanDraft = typeof EMAIL_PLAN_DEFAULTS;

export const CAMPAIGN = "activation_code_campaign";
/**
 * A letter followed by 1 to 79 more characters, so a key has 2 to 80 in total.
 */
const EMAIL_PLAN_KEY_PATTERN = /^[a-z][a-z0-9_]{1,79}$/;

/** The key that is proposed for a name. It always fits the pattern. */
export function slugifyPlanKey(name: string): string {
  // Humps are split before lowering the case, as they could not be found afterwards:
  // "newMemberGift" becomes "new_Member_Gift", then "new_member_gift". Each run of other
  // characters turns into one underscore, so at most one is left to strip at either end.
  const words = name
    .trim()
    .replace(/([a-z0-9])([A-Z])/g, "$1_$2")
    .replace(/[^A-Za-z0-9]+/g, "_")
    .replace(/^_|_$/g, "")
    .toLowerCase();
  const slug = /^[a-z]/.test(words) ? words : `plan_${words}`;
  // A name without Latin letters or digits leaves nothing, and slug would be a bare "plan_".
  if (!words) return "new_plan";
  return (slug.length < 2 ? `${slug}_plan` : slug).slice(0, 80);
}

/** A campaign has its codes made; a broadcast has none to make. */
export function planTypeChange(plan_type: string, draft: PlanDraft): Partial<PlanDraft> {
  if (plan_type === CAMPAIGN) return { plan_type, generator_type: "activation_code_generator" };
  // Leaving the campaign resets only the code generator. A draft set to "personalized_template"
  // keeps it.
  const isMakingCodes = draft.generator_type === "activation_code_generator";
  return { plan_type, ...(isMakingCodes && { generator_type: "static_template" }) };
}

function parseSnapshot(text: string): unknown {
  try {
    // Blank text means an empty benefit, {}, and not a mistake. Unreadable text becomes null, so
    // that readBenefit can answer it with the same message as JSON of the wrong kind.
    return text.trim() ? JSON.parse(text) : {};
  } catch {
    return null;
  }
}

/**
 * Throws unless the snapshot is an object and the type is more than spaces. Days that are empty,
 * "0" or not a number fall back to 90, as Number gives 0 or NaN for them.
 */
function readBenefit(draft: PlanDraft) {
  const benefit_snapshot = parseSnapshot(draft.activation_benefit_snapshot);
  const benefit_type = draft.activation_benefit_type.trim();
  if (!isRecord(benefit_snapshot)) throw new Error("Activation benefit snapshot 必须是 JSON 对象");
  if (!benefit_type) throw new Error("请填写 Activation benefit type");
  return {
    benefit_type,
    benefit_snapshot,
    claim_validity_days: Number(draft.activation_claim_validity_days) || DEFAULT_CLAIM_DAYS,
  };
}

function toUtc(local: string): string | null {
  // Text without an offset is read in the browser's own time zone: at UTC+8, "2030-01-01T09:00"
  // becomes "2030-01-01T01:00:00.000Z". Empty or unreadable text gives null; the check comes first
  // because toISOString throws on an invalid date.
  const time = new Date(local);
  return local && !Number.isNaN(time.getTime()) ? time.toISOString() : null;
}

/** What is sent for a draft. Throws what is wrong with it. */
export function buildEmailPlanPayload(draft: PlanDraft) {
  // Trimming comes before the checks, so a field of spaces counts as missing.
  const plan_key = draft.plan_key.trim().toLowerCase();
  const name = draft.name.trim();
  const template_key = draft.template_key.trim();
  if (!name || !plan_key || !template_key) {
    throw new Error("请填写 Plan Name、Plan Key 和 Template Key");
  }
  if (!EMAIL_PLAN_KEY_PATTERN.test(plan_key)) {
    throw new Error("Plan Key 必须是小写 slug，例如 new_member_gift_code");
  }
  const recipients = draft.recipient_emails
    // An input method's commas and semicolons have full width.
    .normalize("NFKC")
    .toLowerCase()
    .split(/[\r\n,;]+/)
    .map((address) => address.trim())
    .filter(Boolean);
  // One recipient list fills three fields, and generator_type also fills content_source, so these
  // cannot disagree. The campaign's recipient_json is left out entirely for a broadcast, and
  // building it may still throw here.
  return {
    plan_key,
    name,
    display_name: name,
    plan_type: draft.plan_type,
    template_key,
    schedule_type: draft.schedule_type,
    scheduled_at: toUtc(draft.scheduled_at),
    timezone: draft.timezone.trim() || "UTC",
    enabled: draft.enabled,
    generator_type: draft.generator_type,
    content_source: draft.generator_type,
    recipient_emails: recipients,
    recipients,
    audience: { type: "manual_import", recipients },
    ...(draft.plan_type === CAMPAIGN && { recipient_json: readBenefit(draft) }),
  };
}
