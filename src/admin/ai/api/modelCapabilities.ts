import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";

const modelCapability = {
  id: "",
  provider: "",
  model: "",
  ...maybe({
    endpoint_type: "",
    lifecycle_status: "",
    official_evidence_status: "",
    runtime_probe_status: "",
    official_source_reference: "",
  }),
};
export type ModelCapability = typeof modelCapability & {
  supports_structured_output?: boolean;
  supports_delivery_instructions?: boolean;
  supports_exact_text_mode?: boolean;
  supports_image?: boolean;
  returns_usage?: boolean;
};

/** Money in micro-dollars: for a million tokens, or for `price_quantity` units. */
const priceVersion = {
  id: "",
  provider: "",
  service_type: "",
  ...maybe({
    model: "",
    region: "",
    source: "",
    charge_multiplier: 0,
    input_price_microusd_per_million: 0,
    cached_input_price_microusd_per_million: 0,
    image_input_price_microusd_per_million: 0,
    audio_input_price_microusd_per_million: 0,
    cached_audio_input_price_microusd_per_million: 0,
    output_price_microusd_per_million: 0,
    reasoning_output_price_microusd_per_million: 0,
    audio_output_price_microusd_per_million: 0,
    billing_unit: "",
    price_amount_microusd: 0,
    price_quantity: 0,
    billing_increment: 0,
    minimum_billable_quantity: 0,
    effective_from: "",
    effective_to: "",
  }),
};
export type PriceVersion = typeof priceVersion & { is_active?: boolean };

export const callModelCapabilities = <T extends object>(
  action: string,
  fields: object = {},
  example?: T,
) => callService("manageAIModelCapabilities", { ...fields, action }, example);

/** All capability rows, and every version of every price. */
export const modelCapabilitiesQuery = () =>
  queryOptions({
    queryKey: ["ai-model-capabilities"],
    queryFn: async () => {
      const { capabilities = [], prices = [] } = await callModelCapabilities(
        "list",
        {},
        { capabilities: [modelCapability], prices: [priceVersion] },
      );
      return { capabilities, prices } as {
        capabilities: ModelCapability[];
        prices: PriceVersion[];
      };
    },
  });
