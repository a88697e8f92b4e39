/*
 * Reads and changes the payment providers and the webhooks that belong to them. One query returns
 * the providers with their webhooks nested inside, so every write here, also one to a webhook,
 * makes that same list stale. The writes pick a backend action and pass the fields on; the tests
 * of a connection or webhook are writes too.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("adminPaymentProviderService", { action, ...fields }, example);

/** Secrets are only ever written; what comes back is a mask of them. */
const webhook = {
  id: "",
  ...maybe({
    name: "",
    endpoint_path: "",
    endpoint_url: "",
    masked_signing_secret: "",
    last_self_test_status: "",
    last_self_test_at: "",
    last_verification_status: "",
    last_verified_at: "",
    last_event_type: "",
    last_event_at: "",
  }),
};
/**
 * enabled is in the type alone, not in the example.
 */
export type WebhookEndpointRecord = typeof webhook & { enabled?: boolean };

const provider = {
  id: "",
  provider_key: "",
  provider_type: "",
  ...maybe({
    display_name: "",
    environment: "",
    publishable_key: "",
    masked_secret_key: "",
    last_connection_test_status: "",
    last_connection_test_at: "",
    stripe_account_id: "",
    webhooks: [webhook],
  }),
};
/**
 * webhooks is taken out and declared again, so that its entries have enabled and the list itself
 * may be null.
 */
export type PaymentProviderRecord = Omit<typeof provider, "webhooks"> & {
  enabled?: boolean;
  is_default?: boolean;
  webhooks?: WebhookEndpointRecord[] | null;
};

/**
 * With a staleTime of 0 the cached list counts as old at once, so a page that opens again reads it
 * anew.
 */
export const paymentProvidersQuery = () =>
  queryOptions({
    queryKey: ["adminPaymentProviders"],
    staleTime: 0,
    queryFn: async (): Promise<PaymentProviderRecord[]> =>
      (await call("listProviders", {}, { providers: [provider] })).providers ?? [],
  });

const stale = () => [["adminPaymentProviders"]];

/**
 * secret_key and replace_secret are optional, so a form can save its other fields without sending
 * a secret. replace_secret is either true or left out, never false.
 */
interface ProviderFields {
  provider_type: "stripe";
  provider_key: string;
  display_name: string;
  environment: string;
  publishable_key: string;
  enabled: boolean;
  is_default: boolean;
  secret_key?: string;
  replace_secret?: true;
}

interface WebhookFields {
  name: string;
  environment: string;
  endpoint_path: string;
  endpoint_url: string;
  enabled: boolean;
  signing_secret?: string;
  replace_secret?: true;
}

export const paymentProviderWrite = write(
  /** Without an id it is a new one. */
  ({ provider_id, ...fields }: ProviderFields & { provider_id: string | undefined }) =>
    provider_id
      ? call("updateProvider", { provider_id, ...fields })
      : call("createProvider", fields),
  stale,
);

/**
 * An update names the webhook alone: provider_id is taken out of the fields and not sent. A new
 * webhook needs it, to be attached to its provider.
 */
export const webhookWrite = write(
  ({
    provider_id,
    webhook_id,
    ...fields
  }: WebhookFields & { provider_id: string; webhook_id: string | undefined }) =>
    webhook_id
      ? call("updateWebhook", { webhook_id, ...fields })
      : call("createWebhook", { provider_id, ...fields }),
  stale,
);

/**
 * Sends the switch alone, so it can be used without the other fields of the provider form.
 */
export const paymentProviderSwitch = write(
  (fields: { provider_id: string; enabled: boolean }) => call("setProviderEnabled", fields),
  stale,
);
export const webhookSwitch = write(
  (fields: { webhook_id: string; enabled: boolean }) => call("setWebhookEnabled", fields),
  stale,
);
/**
 * Rereads the whole list, because is_default is a field of each provider in it.
 */
export const defaultProviderWrite = write(
  (provider_id: string) => call("setDefaultProvider", { provider_id }),
  stale,
);
/**
 * Goes through write so that the list is read again, as last_connection_test_status and its time
 * are shown from there. The reply has the account id.
 */
export const connectionTest = write(
  (provider_id: string) =>
    call("testConnection", { provider_id }, maybe({ stripe_account_id: "" })),
  stale,
);
/**
 * Its outcome is likewise read from the list, in the last_self_test fields.
 */
export const webhookTest = write(
  (webhook_id: string) => call("testWebhookConfiguration", { webhook_id }),
  stale,
);
