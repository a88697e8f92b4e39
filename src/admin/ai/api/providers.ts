import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";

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

export const callAIProviders = <T extends object>(
  action: string,
  fields: object = {},
  example?: T,
) => callService("manageAIProviders", { ...fields, action }, example);

/** Read by several pages, each of which wants it as it is now. */
export const aiProvidersQuery = () =>
  queryOptions({
    queryKey: ["ai-providers"],
    queryFn: async (): Promise<AIProvider[]> =>
      (await callAIProviders("list", {}, { providers: [aiProvider] })).providers ?? [],
  });
