/*
 * Defines the queries and writes behind the administration of mail providers, templates and plans.
 * Calls go out through call or callFor, and the readers of readEmail turn template and plan
 * records, whose field names vary, into one shape. A write that changes stored data also names the
 * query keys it makes stale, so these must match the keys of the queries here. Templates and plans
 * carry a ref, which later calls spread into their fields to say which record is meant.
 */
import { queryOptions } from "@tanstack/react-query";
import { WRITE_DEADLINE_MS, withDeadline } from "@/api/deadline";
import { maybe } from "@/api/readLike";
import { unhurriedWrite, write } from "@/api/write";
import { call, callFor } from "./callEmail";
import {
  type EmailPlan,
  type EmailTemplate,
  normalizeTemplatePreview,
  pickListField,
  readPlan,
  readPlanRun,
  readSavedPlan,
  readSavedTemplate,
  readTemplate,
} from "./readEmail";

/**
 * Either field may hold the id. messageIdOf prefers provider_message_id and gives an empty text
 * when both are missing or empty.
 */
const messageId = maybe({ provider_message_id: "", message_id: "" });
const messageIdOf = ({ provider_message_id, message_id }: typeof messageId) =>
  provider_message_id || message_id || "";

// Providers

const emailProvider = {
  provider_key: "",
  ...maybe({
    display_name: "",
    provider_type: "",
    sender_email: "",
    sender_name: "",
    api_base_url: "",
    priority: 0,
    updated_at: "",
    updated_by: "",
    last_tested_at: "",
    last_test_status: "",
    last_test_error_code: "",
  }),
};
/**
 * The flags are added in the type alone. The example handed to callFor does not list them, so code
 * that reads them must allow for undefined.
 */
export type EmailProvider = typeof emailProvider & {
  enabled?: boolean;
  /** The credential itself is only ever written. */
  credential_configured?: boolean;
};

const sendingStatus = maybe({ active_provider_name: "", reason: "" });
export type EmailSendingStatus = typeof sendingStatus & {
  global_sending_enabled?: boolean;
  credential_configured?: boolean;
  ready?: boolean;
};

export const emailProvidersQuery = () =>
  queryOptions({
    queryKey: ["adminEmailProviders"],
    staleTime: 0,
    queryFn: async () => {
      const example = { providers: [emailProvider], status: sendingStatus };
      // A reply without providers or status becomes an empty list and an empty object, so a view
      // needs no null checks on either. The casts bring in the flags that the examples lack.
      const { providers, status } = await callFor("listProviders", {}, example);
      return {
        providers: (providers ?? []) as EmailProvider[],
        status: (status ?? {}) as EmailSendingStatus,
      };
    },
  });

const staleProviders = () => [["adminEmailProviders"]];

export interface ProviderFields {
  provider_key: string;
  display_name: string;
  sender_email: string;
  sender_name: string;
  api_base_url: string;
  priority: number;
  enabled: boolean;
  /** Left out, the stored credential stays. */
  api_key?: string;
}

/**
 * The provider type is fixed here and set after the spread, so nothing in the fields can replace
 * it.
 */
export const providerCreation = write(
  (fields: ProviderFields) => call("createProvider", { ...fields, provider_type: "smtp2go" }),
  staleProviders,
);
export const providerWrite = write(
  (fields: ProviderFields) => call("updateProvider", fields),
  staleProviders,
);
export const providerSwitch = write(
  (fields: { provider_key: string; enabled: boolean }) => call("setProviderEnabled", fields),
  staleProviders,
);
/**
 * A test makes the list stale too, because each provider carries the time, status and error code
 * of its last test.
 */
export const providerTest = write(
  async (fields: { provider_key: string; recipient_email: string }) =>
    messageIdOf(await callFor("testProvider", fields, messageId)),
  staleProviders,
);

// Templates

export const emailTemplatesQuery = () =>
  queryOptions({
    queryKey: ["adminEmailTemplates"],
    staleTime: 30_000,
    // The list may be the reply itself or lie under one of these names, tried in this order.
    queryFn: async () =>
      pickListField(await call("listTemplates", { limit: 100 }), [
        "templates",
        "items",
        "data",
      ]).map(readTemplate),
  });

export interface TemplateFields {
  template_key: string;
  display_name: string;
  category: string;
  subject: string;
  html_body: string;
  text_body: string;
  variables: unknown;
  enabled: boolean;
}

interface TemplateSave {
  /** Null for a new one. */
  ref: EmailTemplate["ref"];
  fields: TemplateFields;
}

/**
 * The ref decides the action: null creates, and spreading null adds nothing to the fields. With {
 * template_id: "t1" } the call is updateTemplate and template_id goes along.
 */
export const templateWrite = write(
  async ({ ref, fields }: TemplateSave) => {
    // Kept in a variable because it is used twice: as the request, and as the source for whatever
    // the reply leaves out.
    const sent = { ...ref, ...fields };
    return readSavedTemplate(await call(ref ? "updateTemplate" : "createTemplate", sent), sent);
  },
  () => [["adminEmailTemplates"]],
);

/** A stored template by its reference, or one that has not been saved by its fields. */
export type TemplateTarget = NonNullable<EmailTemplate["ref"]> | { template: TemplateFields };

interface Rendering {
  target: TemplateTarget;
  variables: Record<string, unknown>;
}

/**
 * No query keys are named, as a preview leaves the stored templates as they are. Spreading the
 * target puts either its reference or a whole unsaved template beside the variables.
 */
export const templatePreview = write(async ({ target, variables }: Rendering) =>
  normalizeTemplatePreview(await call("previewTemplate", { ...target, variables })),
);

export const templateTest = write(
  async ({ target, ...fields }: Rendering & { recipient_email: string }) =>
    messageIdOf(await callFor("testTemplate", { ...target, ...fields }, messageId)),
);

// Plans

export const emailPlansQuery = () =>
  queryOptions({
    queryKey: ["adminEmailPlans"],
    staleTime: 15_000,
    queryFn: async () =>
      pickListField(await call("listPlans", { limit: 100 }), ["plans", "items", "data"]).map(
        readPlan,
      ),
  });

/**
 * A plan known only by its name has an identity but no ref. Its query stays disabled, for the call
 * could not say whose runs are wanted.
 */
export const planRunsQuery = ({ identity, ref }: EmailPlan) =>
  queryOptions({
    queryKey: ["adminEmailPlanRuns", identity],
    enabled: ref !== null,
    queryFn: async () =>
      pickListField(await call("listPlanRuns", { ...ref, limit: 50 }), [
        "runs",
        "plan_runs",
        "items",
        "data",
      ]).map(readPlanRun),
  });

/**
 * Yields null when the reply does not identify a plan, so a caller has to handle a creation
 * without a plan to show.
 */
export const planCreation = write(
  async (fields: object) => readSavedPlan(await call("createPlan", fields)),
  () => [["adminEmailPlans"]],
);

export const planExecution = {
  ...unhurriedWrite(
    async ({ ref }: EmailPlan) => {
      const fields = { ...ref, source: "admin_email_system" };
      // With an end of its own: the next one may not begin before this one is over.
      const asked = callFor("executePlan", fields, maybe({ run_id: "" }));
      // A reply without a run_id still counts as done and gives an empty text.
      return (await withDeadline(asked, WRITE_DEADLINE_MS)).run_id ?? "";
    },
    ({ identity }) => [["adminEmailPlans"], ["adminEmailPlanRuns", identity]],
  ),
  mutationKey: ["adminEmailPlanExecution"],
};
