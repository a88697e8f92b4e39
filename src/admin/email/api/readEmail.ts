/*
 * Turns loosely shaped backend replies into records with fixed fields. Small helpers at the top
 * find a list, a text, a count or a nested record under several possible names, and the readers
 * below are tables of those names. Where names compete their order decides, so reordering them
 * changes what is shown or sent. References and identities are kept apart: a ref goes back to the
 * backend in calls, while an identity serves as a key or label on this side.
 */
import { asText, isRecord } from "@/api/readLike";

export type Sent = Readonly<Record<string, unknown>>;
type Names = readonly string[];

/**
 * Only undefined, null and the empty text are unfilled; 0 and false count as values.
 */
const isFilled = (value: unknown) => value !== undefined && value !== null && value !== "";

/** The value itself when it is a list, else the first of its fields that holds one. */
export function pickListField(value: unknown, names: Names): Sent[] {
  // The first list wins even if it is empty: { plans: [], items: [x] } read with plans before
  // items gives no records.
  const places = [value, ...names.map((name) => (isRecord(value) ? value[name] : null))];
  return (places.find(Array.isArray) ?? []).filter(isRecord);
}

/** Counts may arrive as text. */
function pickCountField(record: Sent, names: Names): number {
  // Number(undefined) is NaN, so a missing count ends as 0. The first filled field is final: "abc"
  // there gives 0 even if a later name holds a number.
  const number = Number(names.map((name) => record[name]).find(isFilled));
  return Number.isFinite(number) ? number : 0;
}

/** What was stored as an empty text stays empty: another field must not stand in for it. */
const pickFirstPresentField = (record: Sent, names: Names): string =>
  asText(names.map((name) => record[name]).find((value) => value != null));

const first = (record: Sent, ...names: Names) => names.map((name) => record[name]).find(isFilled);
const firstText = (record: Sent, ...names: Names) => asText(first(record, ...names));
/**
 * Finds the record whether the reply wraps it or is the record itself: with the name "plan", {
 * plan: { id: 1 } } and { id: 1 } both give { id: 1 }. Callers that must tell the two apart
 * compare the result with what they passed in.
 */
const within = (record: unknown, ...names: Names): Sent =>
  (isRecord(record) && names.map((name) => record[name]).find(isRecord)) || (record as Sent);

/** What names a record in a call; null when it has neither id nor key. */
type Reference = Readonly<Record<string, unknown>> | null;

/**
 * An id goes before a key, and the result carries one name for it whatever the record called it: {
 * id: "t1" } becomes { template_id: "t1" }. A slug is not accepted here, though it may serve as an
 * identity.
 */
function emailTemplateRef(template: Sent): Reference {
  const id = first(template, "id", "template_id");
  if (id !== undefined) return { template_id: id };
  const key = first(template, "template_key", "internal_key", "key");
  return key === undefined ? null : { template_key: key };
}

/**
 * A plan's name is no reference. A plan with nothing else gets null, which keeps its runs from
 * being asked for.
 */
function emailPlanRef(plan: Sent): Reference {
  const id = first(plan, "id", "plan_id");
  if (id !== undefined) return { plan_id: id };
  const key = first(plan, "plan_key", "key");
  return key === undefined ? null : { plan_key: key };
}

/**
 * Here the readable key comes before the id, the opposite of emailTemplateRef.
 */
const emailTemplateKeyOf = (template: Sent) =>
  firstText(template, "template_key", "internal_key", "key", "slug", "id");

/**
 * The name is the last resort, so a plan without id and key can still be told apart in a list.
 */
const emailPlanIdentity = (plan: Sent) =>
  firstText(plan, "id", "plan_id", "plan_key", "key", "name");

/**
 * A template without an enabled field counts as enabled; only an explicit false turns it off.
 */
export const readTemplate = (sent: Sent) => ({
  ref: emailTemplateRef(sent),
  identity: emailTemplateKeyOf(sent),
  title: firstText(sent, "display_name", "name") || emailTemplateKeyOf(sent),
  template_key: firstText(sent, "template_key", "internal_key", "key"),
  display_name: firstText(sent, "display_name", "name"),
  category: firstText(sent, "category") || "transactional",
  subject: firstText(sent, "subject", "subject_template"),
  html_body: firstText(sent, "html_body", "html"),
  text_body: firstText(sent, "text_body", "text", "plain_text_body"),
  variables: first(sent, "variables", "template_variables", "variable_names"),
  enabled: sent.enabled !== false,
  version: firstText(sent, "version") || "1",
});
export type EmailTemplate = ReturnType<typeof readTemplate>;

/** What a create or an update replies with. What it leaves out is as it was sent. */
export function readSavedTemplate(reply: unknown, sent: Sent): EmailTemplate {
  // Null fields are removed before the merge, or they would wipe out what was sent. An empty text
  // stays in and does replace the sent one.
  const saved = Object.entries(within(reply, "template")).filter(([, value]) => value != null);
  return readTemplate({ ...sent, ...Object.fromEntries(saved) });
}

export function normalizeTemplatePreview(reply: unknown) {
  const sent = within(reply, "preview", "rendered", "email");
  return {
    subject: firstText(sent, "subject", "rendered_subject"),
    html: firstText(sent, "html", "html_body", "rendered_html"),
    text: firstText(sent, "text", "text_body", "rendered_text"),
  };
}
export type TemplatePreview = ReturnType<typeof normalizeTemplatePreview>;

/** A count of the plan itself, else that of its statistics. */
export function emailPlanStats(plan: Sent) {
  const stats = within(plan, "stats", "statistics");
  // Without statistics, within returns the plan itself. Using it here would read the plan's own
  // fields under the statistics' names, so an empty record takes its place.
  const own = stats === plan ? {} : stats;
  // The || lets a 0 pass to the second source: 0 on the plan and 3 in its statistics give 3.
  const count = (names: Names, statNames: Names) =>
    pickCountField(plan, names) || pickCountField(own, statNames);
  return {
    recipients: count(
      ["recipient_count", "recipients_count"],
      ["recipient_count", "recipients", "total"],
    ),
    queued: count(["queued_count"], ["queued", "queued_count"]),
    sent: count(["sent_count"], ["sent", "sent_count"]),
    failed: count(["failed_count"], ["failed", "failed_count"]),
  };
}

/**
 * scheduled and nextRun read the same two fields in opposite order, so each stands in for the
 * other when one is missing. A plan without a status is judged by enabled, where only false means
 * disabled.
 */
export const readPlan = (sent: Sent) => ({
  ref: emailPlanRef(sent),
  identity: emailPlanIdentity(sent),
  title: firstText(sent, "name", "display_name") || emailPlanIdentity(sent),
  key: firstText(sent, "plan_key") || emailPlanIdentity(sent),
  type: firstText(sent, "plan_type") || "broadcast",
  template: firstText(sent, "template_key", "template_id"),
  template_key: firstText(sent, "template_key"),
  schedule: firstText(sent, "schedule_type") || "once",
  scheduled: firstText(sent, "scheduled_at", "next_run_at"),
  nextRun: firstText(sent, "next_run_at", "scheduled_at"),
  lastRun: firstText(sent, "last_run_at"),
  state: firstText(sent, "status") || (sent.enabled === false ? "disabled" : "enabled"),
  stats: emailPlanStats(sent),
});
export type EmailPlan = ReturnType<typeof readPlan>;

export function readSavedPlan(reply: unknown): EmailPlan | null {
  const plan = readPlan(within(reply, "plan"));
  // A reply that names no plan, not even by a title, gives null instead of a record full of
  // defaults.
  return plan.identity ? plan : null;
}

/**
 * A run without an id is numbered by its place, so the third becomes run-3; such an id holds only
 * within that list.
 */
export const readPlanRun = (sent: Sent, index: number) => ({
  id: firstText(sent, "id", "run_id") || `run-${index + 1}`,
  status: firstText(sent, "status", "run_status"),
  started: firstText(sent, "started_at", "created_at"),
  sent: pickCountField(sent, ["sent_count", "sent"]),
  failed: pickCountField(sent, ["failed_count", "failed"]),
});

/**
 * The fields that the outbox list and the single mail have in common; both readers spread them and
 * add their own.
 */
const mail = (sent: Sent) => ({
  id: firstText(sent, "id"),
  status: firstText(sent, "status"),
  recipient: firstText(sent, "recipient_email"),
  provider: firstText(sent, "provider_name", "provider_key"),
  attempts: pickCountField(sent, ["attempt_count"]),
  due: firstText(sent, "scheduled_at", "next_attempt_at"),
  error: firstText(sent, "last_error"),
  messageId: firstText(sent, "provider_message_id"),
  created: firstText(sent, "created_at"),
});

/**
 * The subject comes from rendered_subject alone, so a mail not yet rendered shows none, even if it
 * has a draft subject.
 */
export const readOutboxEmail = (sent: Sent) => ({
  ...mail(sent),
  type: firstText(sent, "email_type"),
  subject: firstText(sent, "rendered_subject"),
  plan: firstText(sent, "plan_name", "plan_key"),
  template: firstText(sent, "template_name", "template_key", "email_type"),
  sent: firstText(sent, "first_sent_at"),
});
export type OutboxEmail = ReturnType<typeof readOutboxEmail>;

/** One mail with its rendering as it was stored; null when the reply holds none. */
export function readRenderedEmail(reply: unknown) {
  const sent = within(reply, "email", "outbox");
  const email = {
    ...mail(sent),
    subject: pickFirstPresentField(sent, ["rendered_subject", "subject", "snapshot_subject"]),
    html: pickFirstPresentField(sent, ["rendered_html", "html_body", "html", "snapshot_html"]),
    text: pickFirstPresentField(sent, ["rendered_text", "text_body", "text", "snapshot_text"]),
    plan: firstText(sent, "plan_name", "plan_id"),
    template: firstText(sent, "template_key", "email_type"),
    sent: firstText(sent, "sent_at", "first_sent_at"),
  };
  // Missing texts are empty and missing counts are 0, so a reply without a mail leaves nothing
  // truthy. One filled field is enough to count as a mail.
  return Object.values(email).some(Boolean) ? email : null;
}

/**
 * A record without an id gets its event and place as key: a "bounced" one at index 3 becomes
 * bounced-3. The index keeps two events of the same type apart.
 */
export const readDeliveryLog = (sent: Sent, index: number) => ({
  key:
    firstText(sent, "id", "provider_event_id") ||
    `${firstText(sent, "event_type", "status")}-${index}`,
  status: firstText(sent, "status", "event_type", "type"),
  recipient: firstText(sent, "recipient_email", "to"),
  messageId: firstText(sent, "provider_message_id", "provider_event_id"),
  occurred: firstText(sent, "occurred_at", "created_at", "received_at"),
  event: firstText(sent, "event_type", "status"),
  outbox: firstText(sent, "outbox_id"),
  provider: firstText(sent, "provider_key", "provider_name"),
  /** The whole record, as it came. */
  record: sent,
  /** The same as a text for the search, which is asked with every key that is typed. */
  searchText: JSON.stringify(sent).toLowerCase(),
});
export type EmailDeliveryLog = ReturnType<typeof readDeliveryLog>;
