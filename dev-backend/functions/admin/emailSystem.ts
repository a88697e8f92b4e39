import { growthFlags } from "../../flags";
import { type Fields, flag, number, text } from "../../readers";
import type { StoredRecord } from "../../records";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

const MAX_ATTEMPTS = 2;

/** Mail to this domain never arrives. */
const DEAD_DOMAIN = "@unreachable.example";

const refusal = (status: 400 | 404 | 409, error: string, message: string) =>
  new Refusal(status, { error, message });

const providers = worldState<Fields[]>(() => [
  {
    provider_key: "smtp2go_primary",
    display_name: "SMTP2GO 主发送",
    provider_type: "smtp2go",
    sender_email: "no-reply@example.com",
    sender_name: "QuillMere",
    api_base_url: "https://api.smtp2go.com/v3",
    priority: 100,
    enabled: true,
    credential_configured: true,
    updated_at: "2026-05-01T08:00:00.000Z",
    updated_by: "admin@example.com",
  },
]);

const seeded = worldState(() => ({ done: false }));

function table(world: World, name: "EmailTemplate" | "EmailPlan" | "EmailRun" | "EmailOutbox") {
  if (!seeded(world).done) {
    seeded(world).done = true;
    world.records("EmailTemplate").create({
      template_key: "email_verification",
      display_name: "邮箱验证",
      category: "transactional",
      subject: "验证您的邮箱，{{user_name}}",
      html_body: '<h1>您好，{{user_name}}</h1><p><a href="{{verifyUrl}}">验证邮箱</a></p>',
      text_body: "您好，{{user_name}}：{{verifyUrl}}",
      variables: [{ key: "user_name", required: true }, "verifyUrl"],
      enabled: true,
      version: 3,
    });
  }
  return world.records(name);
}

const escapeHtml = (value: string) =>
  value.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

const fill = (source: unknown, values: Fields, encode = (value: string) => value) =>
  text(source).replace(/{{\s*(\w+)\s*}}/g, (_, name: string) => encode(text(values[name])));

const render = (template: Fields, values: Fields) => ({
  subject: fill(template.subject, values),
  html: fill(template.html_body, values, escapeHtml),
  text: fill(template.text_body, values),
});

function stored(
  context: Context,
  name: "EmailTemplate" | "EmailPlan",
  id: unknown,
  key: Fields,
): StoredRecord {
  const records = table(context.world, name);
  const found = id ? records.get(text(id)) : records.find(key);
  if (!found) throw refusal(404, "not_found", "记录不存在");
  return found;
}

const templateOf = ({ template, template_id, template_key }: Payload, context: Context): Fields =>
  (template as Fields | undefined) ??
  stored(context, "EmailTemplate", template_id, { template_key: text(template_key) });

const planOf = ({ plan_id, plan_key }: Payload, context: Context) =>
  stored(context, "EmailPlan", plan_id, { plan_key: text(plan_key) });

const withoutAction = ({ action: _action, ...fields }: Payload) => fields;

const providerActions: FunctionTable = {
  listProviders: (_payload, { world }) => {
    const active = providers(world).find(({ enabled }) => enabled);
    const isOn = growthFlags(world).email_sending_enabled === true;
    return {
      providers: providers(world),
      status: {
        global_sending_enabled: isOn,
        active_provider_name: active?.display_name ?? null,
        credential_configured: active?.credential_configured ?? false,
        ready: isOn && active !== undefined,
        reason: isOn ? "No enabled provider" : "Sending is switched off",
      },
    };
  },
  createProvider: (payload, { world }) => {
    const { api_key, ...provider } = withoutAction(payload);
    if (providers(world).some(({ provider_key }) => provider_key === provider.provider_key)) {
      throw refusal(409, "duplicate_key", "Provider Key 已存在");
    }
    providers(world).push({ ...provider, credential_configured: Boolean(api_key) });
    return { provider };
  },
  updateProvider: (payload, { world, now, requireUser }) => {
    const { api_key, ...changes } = withoutAction(payload);
    const provider = providerOf(payload, world);
    Object.assign(provider, changes, {
      updated_at: now().toISOString(),
      updated_by: requireUser().email,
      ...(api_key !== undefined && { credential_configured: true }),
    });
    return { provider };
  },
  setProviderEnabled: (payload, { world }) => {
    const provider = providerOf(payload, world);
    provider.enabled = flag(payload.enabled);
    return { provider };
  },
  testProvider: (payload, { world, now }) => {
    const provider = providerOf(payload, world);
    const isDead = text(payload.recipient_email).endsWith(DEAD_DOMAIN);
    provider.last_tested_at = now().toISOString();
    provider.last_test_status = isDead ? "error" : "ok";
    provider.last_test_error_code = isDead ? "recipient_rejected" : null;
    if (isDead) throw refusal(400, "recipient_rejected", "收件人被拒绝");
    return { provider_message_id: `msg-test-${now().getTime()}` };
  },
};

function providerOf({ provider_key }: Payload, world: World): Fields {
  const provider = providers(world).find((entry) => entry.provider_key === provider_key);
  if (!provider) throw refusal(404, "not_found", "Provider 不存在");
  return provider;
}

const templateActions: FunctionTable = {
  listTemplates: (_payload, { world }) => ({
    templates: table(world, "EmailTemplate").filter({}, { orderBy: "-created_date" }),
  }),
  createTemplate: (payload, { world }) => {
    const { template_key } = payload;
    if (table(world, "EmailTemplate").find({ template_key })) {
      throw refusal(409, "duplicate_key", "Template Key 已存在");
    }
    const template = table(world, "EmailTemplate").create({
      ...withoutAction(payload),
      version: 1,
    });
    return { template };
  },
  updateTemplate: (payload, context) => {
    const { template_id, ...changes } = withoutAction(payload);
    const template = stored(context, "EmailTemplate", template_id, {
      template_key: text(payload.template_key),
    });
    const version = number(template.version) + 1;
    return {
      template: table(context.world, "EmailTemplate").update(template.id, { ...changes, version }),
    };
  },
  previewTemplate: (payload, context) => ({
    preview: render(templateOf(payload, context), (payload.variables ?? {}) as Fields),
  }),
  testTemplate: (payload, context) => {
    const mail = render(templateOf(payload, context), (payload.variables ?? {}) as Fields);
    context.sendMail({
      to: text(payload.recipient_email),
      subject: mail.subject,
      text: mail.text,
      link: "",
    });
    return { provider_message_id: "msg-template-test" };
  },
};

const planActions: FunctionTable = {
  listPlans: (_payload, { world }) => ({
    plans: table(world, "EmailPlan")
      .filter({}, { orderBy: "-created_date" })
      .map((plan) => ({ ...plan, ...countsOf(world, { plan_key: plan.plan_key }) })),
  }),
  createPlan: (payload, context) => {
    stored(context, "EmailTemplate", null, { template_key: text(payload.template_key) });
    return { plan: table(context.world, "EmailPlan").create(withoutAction(payload)) };
  },
  executePlan: (payload, context) => {
    const { world, now } = context;
    const plan = planOf(payload, context);
    const template = stored(context, "EmailTemplate", null, { template_key: plan.template_key });
    const run = table(world, "EmailRun").create({
      plan_key: plan.plan_key,
      started_at: now().toISOString(),
    });
    for (const address of plan.recipients as string[]) {
      const mail = render(template, { user_name: address.split("@")[0] });
      table(world, "EmailOutbox").create({
        email_type: text(plan.plan_type),
        recipient_email: address,
        status: "queued",
        rendered_subject: mail.subject,
        rendered_html: mail.html,
        rendered_text: mail.text,
        plan_key: plan.plan_key,
        plan_name: plan.name,
        run_id: run.id,
        template_key: plan.template_key,
        attempt_count: 0,
        scheduled_at: now().toISOString(),
      });
    }
    table(world, "EmailPlan").update(plan.id, { last_run_at: now().toISOString() });
    return { run_id: run.id };
  },
  listPlanRuns: (payload, context) => ({
    runs: table(context.world, "EmailRun")
      .filter({ plan_key: planOf(payload, context).plan_key }, { orderBy: "-created_date" })
      .map((run) => {
        const counts = countsOf(context.world, { run_id: run.id });
        return { ...run, ...counts, status: counts.queued_count > 0 ? "processing" : "sent" };
      }),
  }),
};

function countsOf(world: World, filters: Fields) {
  const mails = table(world, "EmailOutbox").filter(filters);
  const count = (...statuses: string[]) =>
    mails.filter(({ status }) => statuses.includes(text(status))).length;
  return {
    recipient_count: mails.length,
    queued_count: count("queued"),
    sent_count: count("sent"),
    failed_count: count("permanently_failed", "cancelled"),
  };
}

const outboxActions: FunctionTable = {
  listOutbox: ({ status }, { world }) => ({
    emails: table(world, "EmailOutbox")
      .filter(status ? { status } : {}, { orderBy: "-created_date" })
      .map(({ rendered_html: _html, rendered_text: _text, created_date, ...mail }) => ({
        ...mail,
        created_at: created_date,
      })),
  }),
  getOutbox: ({ outbox_id }, { world }) => ({
    email: table(world, "EmailOutbox").get(text(outbox_id)),
  }),
  retryEmail: ({ outbox_id }, { world }) => {
    const changes = { status: "queued", attempt_count: 0, last_error: null };
    table(world, "EmailOutbox").update(text(outbox_id), changes);
    return {};
  },
  runOutboxSweep: (_payload, { world, now }) => {
    if (growthFlags(world).email_sending_enabled !== true) {
      return { skipped: true, reason: "email_sending_disabled" };
    }
    const claimed = table(world, "EmailOutbox").filter({ status: "queued" });
    const outcomes = claimed.map((mail) => deliver(mail, world, now().toISOString()));
    const count = (outcome: string) => outcomes.filter((entry) => entry === outcome).length;
    return {
      claimed: claimed.length,
      sent: count("sent"),
      failed: count("queued"),
      permanently_failed: count("permanently_failed"),
    };
  },
  listDeliveryEvents: (_payload, { world }) => ({
    events: world.records("EmailEvent").filter({}, { orderBy: "-created_date" }),
  }),
  listDeliveryLogs: ({ status }, { world }) => ({
    logs: world.records("EmailEvent").filter(status ? { event_type: status } : {}, {
      orderBy: "-created_date",
    }),
  }),
  listSuppressions: (_payload, { world }) => ({
    suppressions: world.records("EmailSuppression").filter({}, { orderBy: "-created_date" }),
  }),
  addSuppression: ({ recipient_email }, { world, now }) => {
    suppress(world, text(recipient_email).toLowerCase(), "manual", null, now().toISOString());
    return {};
  },
  removeSuppression: ({ recipient_email }, { world }) => {
    const entry = world.records("EmailSuppression").find({ recipient_email });
    if (entry) world.records("EmailSuppression").delete(entry.id);
    return {};
  },
};

function suppress(
  world: World,
  recipient_email: string,
  reason: string,
  source_event_id: string | null,
  created_at: string,
): void {
  if (world.records("EmailSuppression").find({ recipient_email })) return;
  world
    .records("EmailSuppression")
    .create({ recipient_email, reason, source_event_id, created_at });
}

/** One attempt to send a mail; returns the status that it has then. */
function deliver(mail: StoredRecord, world: World, time: string): string {
  const update = (changes: Fields) => {
    table(world, "EmailOutbox").update(mail.id, changes);
    return text(changes.status);
  };
  const address = text(mail.recipient_email);
  if (world.records("EmailSuppression").find({ recipient_email: address })) {
    return update({ status: "cancelled", last_error: "suppressed" });
  }
  const attempt_count = number(mail.attempt_count) + 1;
  const provider_message_id = `msg-${mail.id}-${attempt_count}`;
  const isDead = address.endsWith(DEAD_DOMAIN);
  const event = world.records("EmailEvent").create({
    event_type: isDead ? "bounced" : "delivered",
    recipient_email: address,
    provider_message_id,
    outbox_id: mail.id,
    provider_key: "smtp2go_primary",
    occurred_at: time,
    received_at: time,
  });
  if (!isDead) {
    return update({ status: "sent", attempt_count, provider_message_id, first_sent_at: time });
  }
  if (attempt_count < MAX_ATTEMPTS) {
    return update({ status: "queued", attempt_count, last_error: "Mailbox unavailable" });
  }
  suppress(world, address, "bounce", event.id, time);
  return update({
    status: "permanently_failed",
    attempt_count,
    last_error: "Mailbox unavailable",
  });
}

export const emailSystemFunctions: FunctionTable = {
  adminEmailService: forAdministrators(
    byAction({ ...providerActions, ...templateActions, ...planActions, ...outboxActions }),
  ),
};
