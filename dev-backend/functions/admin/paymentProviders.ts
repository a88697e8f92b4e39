/*
 * Manages payment providers and the webhooks nested inside them, held as one mutable list per
 * world. Handlers look up a row through providerOf or webhookOf, which throw a 404 when nothing
 * matches, and then change that object in place. Secrets are taken out of the payload and replaced
 * by a mask before anything is stored, and chooseDefault keeps the default flag on a single
 * provider.
 */
import { type Fields, flag, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

/**
 * Names the two fields the lookups depend on; the remaining provider fields are loosely typed and
 * come from the payload.
 */
interface Provider extends Fields {
  id: string;
  webhooks: Fields[];
}

const providers = worldState<Provider[]>(() => [
  {
    id: "pay_test",
    provider_key: "stripe_test_primary",
    display_name: "Stripe 测试",
    provider_type: "stripe",
    environment: "test",
    publishable_key: "pk_test_sample",
    masked_secret_key: "sk_test_••••4242",
    enabled: true,
    is_default: true,
    webhooks: [],
  },
]);

/**
 * Builds the refusal without throwing it. The throw stays at the call site, which lets TypeScript
 * narrow the looked-up value afterwards.
 */
const notFound = () => new Refusal(404, { error: "记录不存在" });

function providerOf({ provider_id }: Payload, world: World): Provider {
  const provider = providers(world).find(({ id }) => id === provider_id);
  if (!provider) throw notFound();
  return provider;
}

/**
 * Searches the webhooks of all providers, so callers pass no provider id. This relies on webhook
 * ids being unique across providers.
 */
function webhookOf({ webhook_id }: Payload, world: World): Fields {
  const webhook = providers(world)
    .flatMap(({ webhooks }) => webhooks)
    .find(({ id }) => id === webhook_id);
  if (!webhook) throw notFound();
  return webhook;
}

/** Of a secret only its mask is kept. */
const masked = (field: string, secret: unknown) =>
  secret ? { [field]: `••••${text(secret).slice(-4)}` } : {};

/**
 * Compares by object identity, so chosen must be the stored object and not a copy. The default is
 * also switched on, even if it was disabled before.
 */
function chooseDefault(world: World, chosen: Provider): void {
  for (const provider of providers(world)) provider.is_default = provider === chosen;
  chosen.enabled = true;
}

export const paymentProvidersFunctions: FunctionTable = {
  adminPaymentProviderService: forAdministrators(
    byAction({
      listProviders: (_payload, { world }) => ({ providers: providers(world) }),
      createProvider: ({ action: _action, secret_key, ...fields }, { world }) => {
        const id = world.newId("payment_provider");
        // A secret ending in 4242 becomes four bullets and 4242. An empty or absent secret yields
        // an empty object, so no mask field is added.
        const mask = masked("masked_secret_key", secret_key);
        // The mask, id and webhooks come after the payload fields and override any sent under the
        // same names.
        const provider: Provider = { ...fields, ...mask, id, webhooks: [] };
        // The row joins the list before chooseDefault walks it, so its is_default is set to a real
        // boolean along with the others.
        providers(world).push(provider);
        if (flag(fields.is_default)) chooseDefault(world, provider);
        return { provider };
      },
      updateProvider: (payload, { world }) => {
        // The request-only fields are removed here to keep them off the stored row. Whether the
        // mask changes depends on secret_key being present: without one, the old mask stays.
        const { action: _action, provider_id, secret_key, replace_secret: _r, ...fields } = payload;
        const provider = providerOf({ provider_id }, world);
        Object.assign(provider, fields, masked("masked_secret_key", secret_key));
        if (flag(fields.is_default)) chooseDefault(world, provider);
        return { provider };
      },
      setProviderEnabled: (payload, { world }) => {
        providerOf(payload, world).enabled = flag(payload.enabled);
        return {};
      },
      setDefaultProvider: (payload, { world }) => {
        chooseDefault(world, providerOf(payload, world));
        return {};
      },
      testConnection: (payload, { world, now }) => {
        // No connection is made: a fixed successful result is written to the provider, and the
        // account id is returned.
        const tested = { last_connection_test_status: "success", stripe_account_id: "acct_sample" };
        Object.assign(providerOf(payload, world), tested, {
          last_connection_test_at: now().toISOString(),
        });
        return { stripe_account_id: tested.stripe_account_id };
      },
      createWebhook: (payload, { world }) => {
        const { action: _action, provider_id, signing_secret, ...fields } = payload;
        const id = world.newId("webhook");
        const webhook = { ...fields, ...masked("masked_signing_secret", signing_secret), id };
        // An unknown provider throws here, before anything is stored. The object pushed is the
        // same one that is returned.
        providerOf({ provider_id }, world).webhooks.push(webhook);
        return { webhook };
      },
      updateWebhook: (payload, { world }) => {
        const {
          action: _action,
          webhook_id,
          signing_secret,
          replace_secret: _r,
          ...fields
        } = payload;
        // The webhook is found by its own id, and its existing mask survives when no new signing
        // secret is sent.
        const webhook = webhookOf({ webhook_id }, world);
        Object.assign(webhook, fields, masked("masked_signing_secret", signing_secret));
        return { webhook };
      },
      setWebhookEnabled: (payload, { world }) => {
        webhookOf(payload, world).enabled = flag(payload.enabled);
        return {};
      },
      testWebhookConfiguration: (payload, { world, now }) => {
        // Records a fixed success with the current time, without sending anything to the webhook.
        Object.assign(webhookOf(payload, world), {
          last_self_test_status: "success",
          last_self_test_at: now().toISOString(),
        });
        return {};
      },
    }),
  ),
};
