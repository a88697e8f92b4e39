import { growthFlags } from "../../flags";
import { DEAD_DOMAIN, deliver, queueMail, render, suppress } from "../../mail";
import { type Fields, flag, number, text } from "../../readers";
import type { StoredRecord } from "../../records";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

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

function stored(
  context: Context,
  name: "EmailTemplate" | "EmailPlan",
  id: unknown,
  key: Fields,
): StoredRecord {
  const records = context.world.records(name);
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
    templates: world.records("EmailTemplate").filter({}, { orderBy: "-created_date" }),
  }),
  createTemplate: (payload, { world }) => {
    const { template_key } = payload;
    if (world.records("EmailTemplate").find({ template_key })) {
      throw refusal(409, "duplicate_key", "Template Key 已存在");
    }
    const template = world.records("EmailTemplate").create({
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
      template: context.world.records("EmailTemplate").update(template.id, { ...changes, version }),
    };
  },
  previewTemplate: (payload, context) => ({
    preview: render(templateOf(payload, context), (payload.variables ?? {}) as Fields),
  }),
  testTemplate: (payload, context) => {
    const mail = render(templateOf(payload, context), (payload.variables ?? {}) as Fields);
    context.world.mails.push({
      to: text(payload.recipient_email),
      subject: mail.subject,
      text: mail.text,
      link: null,
      sent_at: context.now().toISOString(),
    });
    return { provider_message_id: "msg-template-test" };
  },
};

const planActions: FunctionTable = {
  listPlans: (_payload, { world }) => ({
    plans: world
      .records("EmailPlan")
      .filter({}, { orderBy: "-created_date" })
      .map((plan) => ({ ...plan, ...countsOf(world, { plan_key: plan.plan_key }) })),
  }),
  createPlan: (payload, context) => {
    stored(context, "EmailTemplate", null, { template_key: text(payload.template_key) });
    return { plan: context.world.records("EmailPlan").create(withoutAction(payload)) };
  },
  executePlan: (payload, context) => {
    const { world, now } = context;
    const plan = planOf(payload, context);
    const run = world.records("EmailRun").create({
      plan_key: plan.plan_key,
      started_at: now().toISOString(),
    });
    for (const address of plan.recipients as string[]) {
      queueMail(
        world,
        { to: address, template_key: text(plan.template_key) },
        {
          email_type: plan.plan_type,
          plan_key: plan.plan_key,
          plan_name: plan.name,
          run_id: run.id,
        },
      );
    }
    world.records("EmailPlan").update(plan.id, { last_run_at: now().toISOString() });
    return { run_id: run.id };
  },
  listPlanRuns: (payload, context) => ({
    runs: context.world
      .records("EmailRun")
      .filter({ plan_key: planOf(payload, context).plan_key }, { orderBy: "-created_date" })
      .map((run) => {
        const counts = countsOf(context.world, { run_id: run.id });
        return { ...run, ...counts, status: counts.queued_count > 0 ? "processing" : "sent" };
      }),
  }),
};

function countsOf(world: World, filters: Fields) {
  const mails = world.records("EmailOutbox").filter(filters);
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
    emails: world
      .records("EmailOutbox")
      .filter(status ? { status } : {}, { orderBy: "-created_date" })
      .map(({ rendered_html: _html, rendered_text: _text, created_date, ...mail }) => ({
        ...mail,
        created_at: created_date,
      })),
  }),
  getOutbox: ({ outbox_id }, { world }) => ({
    email: world.records("EmailOutbox").get(text(outbox_id)),
  }),
  retryEmail: ({ outbox_id }, { world }) => {
    const changes = { status: "queued", attempt_count: 0, last_error: null };
    world.records("EmailOutbox").update(text(outbox_id), changes);
    return {};
  },
  runOutboxSweep: (_payload, { world }) => {
    if (growthFlags(world).email_sending_enabled !== true) {
      return { skipped: true, reason: "email_sending_disabled" };
    }
    const claimed = world.records("EmailOutbox").filter({ status: "queued" });
    const outcomes = claimed.map((mail) => deliver(world, mail));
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
  addSuppression: ({ recipient_email }, { world }) => {
    suppress(world, text(recipient_email).toLowerCase(), "manual");
    return {};
  },
  removeSuppression: ({ recipient_email }, { world }) => {
    const entry = world.records("EmailSuppression").find({ recipient_email });
    if (entry) world.records("EmailSuppression").delete(entry.id);
    return {};
  },
};

export const emailSystemFunctions: FunctionTable = {
  adminEmailService: forAdministrators(
    byAction({ ...providerActions, ...templateActions, ...planActions, ...outboxActions }),
  ),
};
