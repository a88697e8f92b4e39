import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callForReport, callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const aiProvider = {
  provider_key: "",
  display_name: "",
  /** Which client the backend uses for it. */
  adapter: "",
  ...maybe({
    api_base_url: "",
    effective_base_url: "",
    /** The only form in which a credential ever comes back. */
    masked_api_key: "",
    credential_state: "",
    last_verified_at: "",
    last_verified_status: "",
    last_verified_error_code: "",
    credential_updated_at: "",
    credential_updated_by: "",
    capabilities: [""],
    region: "",
    resource_endpoint: "",
    custom_endpoint: "",
    default_model: "",
    available_models: [""],
  }),
};
export type AIProvider = typeof aiProvider & {
  enabled?: boolean;
  usable_for_text?: boolean;
  is_builtin?: boolean;
  has_api_key?: boolean;
};

/** A provider can be added without a name. */
export const providerName = ({ display_name, provider_key }: AIProvider) =>
  display_name || provider_key;

const callAIProviders = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("manageAIProviders", { ...fields, action }, example);

/** Read by several pages, each of which wants it as it is now. */
export const aiProvidersQuery = () =>
  queryOptions({
    queryKey: ["ai-providers"],
    staleTime: 0,
    queryFn: async (): Promise<AIProvider[]> =>
      (await callAIProviders("list", {}, { providers: [aiProvider] })).providers ?? [],
  });

const assess = maybe({ source: "", mode: "", provider_key: "" });
/** What scores pronunciation now: a provider of the registry, or one that the environment names. */
export type EffectiveAssessProvider = typeof assess & { available?: boolean };

export const effectiveAssessQuery = () =>
  queryOptions({
    queryKey: ["ai-effective-assess"],
    staleTime: 0,
    queryFn: async (): Promise<EffectiveAssessProvider | null> =>
      (await callAIProviders("effective_assess", {}, { assess })).assess ?? null,
  });

/** Lists of voices too: kept for minutes, they would go on saying that a key is missing. */
const stale = () => [
  ["ai-providers"],
  ["ai-effective-assess"],
  ["voice-stage-voices"],
  ["speechLabVoices"],
];

export interface ProviderFields {
  provider_key: string;
  display_name?: string;
  adapter?: string;
  enabled?: boolean;
  api_base_url?: string;
  /** The stored key will go to another address: someone has agreed to that. */
  confirm_base_url_change?: true;
  region?: string;
  resource_endpoint?: string;
  custom_endpoint?: string;
  confirm_credential_destination_change?: true;
  default_model?: string;
  available_models?: readonly string[];
}

export const providerWrite = write(
  (fields: ProviderFields) => callAIProviders("save_provider", fields),
  stale,
);

interface CapabilitiesChange {
  provider_key: string;
  capabilities: readonly string[];
}
export const capabilitiesWrite = write(
  (change: CapabilitiesChange) => callAIProviders("set_capabilities", change),
  stale,
);

/** A new provider, and what it may be used for. */
export const providerCreation = write(
  async ({ capabilities, ...fields }: ProviderFields & { capabilities: readonly string[] }) => {
    await callAIProviders("save_provider", fields);
    if (capabilities.length === 0) return {};
    const provider_key = fields.provider_key.trim().toLowerCase();
    return callAIProviders("set_capabilities", { provider_key, capabilities });
  },
  stale,
);

/** Forgotten as soon as it has been sent: a key stays nowhere in the browser. */
export const credentialWrite = {
  ...write(
    (fields: { provider_key: string; api_key: string }) =>
      callAIProviders("replace_credential", fields),
    stale,
  ),
  gcTime: 0,
};
export const credentialDeletion = write(
  (provider_key: string) => callAIProviders("delete_credential", { provider_key }),
  stale,
);
export const providerDeletion = write(
  (provider_key: string) => callAIProviders("delete_provider", { provider_key }),
  stale,
);

const testResult = maybe({
  normalized_error_code: "",
  region: "",
  endpoint_kind: "",
  credential_source: "",
  latency_ms: 0,
});
export type ProviderConnectionTestResult = typeof testResult & { ok?: boolean };

export const connectionTest = write(
  async (fields: {
    provider_key: string;
    capability?: string;
  }): Promise<ProviderConnectionTestResult> => {
    const payload = { ...fields, action: "test_connection" };
    const example = { result: testResult };
    return (await callForReport("manageAIProviders", payload, example)).result ?? {};
  },
  stale,
);
