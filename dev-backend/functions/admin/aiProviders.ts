import { type Fields, flag, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

const provider = (provider_key: string, display_name: string, adapter: string, more: Fields) => ({
  provider_key,
  display_name,
  adapter,
  api_base_url: "",
  enabled: true,
  is_builtin: false,
  has_api_key: false,
  credential_state: "missing",
  capabilities: [] as string[],
  ...more,
});
type Provider = Fields & { provider_key: string; capabilities: string[] };

const KEY = {
  has_api_key: true,
  masked_api_key: "sk-••••4242",
  credential_state: "configured",
};

/** Whom the service can ask. Administrators change the list in place. */
export const registry = worldState<Provider[]>(() => [
  provider("openai", "OpenAI", "openai_chat", {
    ...KEY,
    is_builtin: true,
    effective_base_url: "https://api.openai.com/v1",
    capabilities: ["text_generation", "tts", "stt"],
  }),
  provider("deepseek", "DeepSeek", "deepseek", {
    is_builtin: true,
    effective_base_url: "https://api.deepseek.com",
  }),
  provider("openai_realtime", "OpenAI Realtime", "openai_realtime", {
    ...KEY,
    effective_base_url: "https://api.openai.com/v1",
    capabilities: ["realtime_audio", "realtime_translation"],
  }),
  provider("azure_pa", "Azure 发音评估", "azure_speech", {
    ...KEY,
    region: "westus2",
    capabilities: ["pronunciation_assessment"],
  }),
]);

export const hasKey = (world: World, adapter: string) =>
  registry(world).some((entry) => entry.adapter === adapter && flag(entry.has_api_key));

/** Who judges pronunciation. */
export function assessor(world: World) {
  const found = registry(world).find(({ adapter }) => adapter === "azure_speech");
  return {
    provider_key: found?.provider_key,
    adapter: "azure_speech",
    region: found?.region,
    source: "registry",
    available: flag(found?.enabled) && hasKey(world, "azure_speech"),
    key_present: hasKey(world, "azure_speech"),
  };
}

function providerOf({ provider_key }: Payload, world: World): Provider {
  const found = registry(world).find((entry) => entry.provider_key === provider_key);
  if (!found) throw new Refusal(404, { error: "Provider 不存在" });
  return found;
}

/** Where a stored key would be sent changes only with a confirmation. */
function checkDestination(found: Provider, payload: Payload): void {
  const moves = (field: string) =>
    payload[field] !== undefined && text(payload[field]) !== text(found[field]);
  const isMoved = moves("api_base_url") && !payload.confirm_base_url_change;
  const isRedirected =
    (moves("resource_endpoint") || moves("custom_endpoint")) &&
    !payload.confirm_credential_destination_change;
  if (flag(found.has_api_key) && (isMoved || isRedirected)) {
    throw new Refusal(409, { error: "修改端点需要确认" });
  }
}

const asListed = (found: Provider) => ({
  ...found,
  usable_for_text:
    flag(found.enabled) &&
    flag(found.has_api_key) &&
    found.capabilities.includes("text_generation"),
});

export const aiProvidersFunctions: FunctionTable = {
  manageAIProviders: forAdministrators(
    byAction({
      list: (_payload, { world }) => ({ providers: registry(world).map(asListed) }),
      effective_assess: (_payload, { world }) => ({ assess: assessor(world) }),
      save_provider: (payload, { world }) => {
        const {
          action: _action,
          confirm_base_url_change: _c,
          confirm_credential_destination_change: _d,
          ...fields
        } = payload;
        const provider_key = text(payload.provider_key).trim().toLowerCase();
        const found = registry(world).find((entry) => entry.provider_key === provider_key);
        if (!found) {
          if (!/^[a-z][a-z0-9_]*$/.test(provider_key)) {
            throw new Refusal(400, { error: "标识必须是小写 slug" });
          }
          const { adapter, display_name } = fields;
          registry(world).push({
            ...provider(provider_key, text(display_name), text(adapter), fields),
            provider_key,
          });
          return {};
        }
        checkDestination(found, payload);
        Object.assign(found, fields);
        return {};
      },
      replace_credential: (payload, { world, now, requireUser }) => {
        const mask = `••••${text(payload.api_key).trim().slice(-4)}`;
        Object.assign(providerOf(payload, world), KEY, {
          masked_api_key: mask,
          credential_updated_at: now().toISOString(),
          credential_updated_by: requireUser().email,
        });
        return {};
      },
      delete_credential: (payload, { world }) => {
        const missing = { has_api_key: false, masked_api_key: null, credential_state: "missing" };
        Object.assign(providerOf(payload, world), missing);
        return {};
      },
      set_capabilities: (payload, { world }) => {
        const capabilities = payload.capabilities as string[];
        providerOf(payload, world).capabilities = capabilities;
        return { capabilities };
      },
      test_connection: (payload, { world, now }) => {
        const found = providerOf(payload, world);
        Object.assign(found, {
          last_verified_at: now().toISOString(),
          last_verified_status: "ok",
        });
        return {
          result: {
            ok: true,
            region: found.region,
            endpoint_kind: "region_default",
            credential_source: "registry",
            latency_ms: 120,
          },
        };
      },
      delete_provider: (payload, { world }) => {
        const list = registry(world);
        list.splice(list.indexOf(providerOf(payload, world)), 1);
        return {};
      },
    }),
  ),
};
