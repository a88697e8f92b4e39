import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const price = (provider: string, service_type: string, model: string, more: Fields): Fields => ({
  id: `price_${service_type}_${model}`,
  provider,
  service_type,
  model,
  source: "https://openai.com/api/pricing",
  is_active: true,
  effective_from: "2026-05-01T00:00:00.000Z",
  billing_unit: "token_components",
  ...more,
});

const catalogue = worldState(() => ({
  capabilities: [
    {
      id: "cap_openai_mini",
      provider: "openai",
      model: "gpt-4.1-mini",
      endpoint_type: "chat_completions",
      lifecycle_status: "active",
      official_evidence_status: "verified",
      runtime_probe_status: "passed",
      supports_structured_output: true,
    },
  ] as Fields[],
  prices: [
    price("openai", "speech_to_text", "gpt-4o-mini-transcribe", {
      billing_unit: "audio_second",
      price_amount_microusd: 3000,
      price_quantity: 60,
    }),
    price("openai", "llm_tokens", "gpt-4.1-mini", {
      input_price_microusd_per_million: 400_000,
      output_price_microusd_per_million: 1_600_000,
    }),
    price("openai", "text_to_speech", "gpt-4o-mini-tts", {
      billing_unit: "audio_second",
      price_amount_microusd: 15_000,
      price_quantity: 60,
    }),
    price("openai", "realtime_tokens", "gpt-realtime-mini", {
      audio_input_price_microusd_per_million: 10_000_000,
      audio_output_price_microusd_per_million: 20_000_000,
    }),
  ],
}));

/** What has one price at a time. */
const seriesOf = ({ provider, service_type, model, region }: Fields) =>
  [provider, service_type, model ?? "", region ?? ""].join("|");

export const aiPricesFunctions: FunctionTable = {
  manageAIModelCapabilities: forAdministrators(
    byAction({
      list: (_payload, { world }) => catalogue(world),
      save_capability: ({ capability }, { world }) => {
        const sent = capability as Fields;
        const found = catalogue(world).capabilities.find(({ id }) => id === sent.id);
        if (found) Object.assign(found, sent);
        return { capability: sent };
      },
      save_price: ({ price: sent }, { world, now }) => {
        const { pricing_shape, ...fields } = sent as Fields;
        const { prices } = catalogue(world);
        for (const old of prices) {
          if (old.is_active && seriesOf(old) === seriesOf(fields)) {
            Object.assign(old, { is_active: false, effective_to: now().toISOString() });
          }
        }
        const isFlat = pricing_shape === "flat_rate";
        const saved = {
          ...fields,
          billing_unit: isFlat ? fields.billing_unit : "token_components",
          id: world.newId("price"),
          is_active: true,
          effective_from: now().toISOString(),
        };
        prices.push(saved);
        return { price: saved };
      },
      delete_price: ({ id }, { world }) => {
        const { prices } = catalogue(world);
        const index = prices.findIndex((entry) => entry.id === id);
        if (text(id).startsWith("price_llm_tokens")) {
          throw new Refusal(409, { code: "PRICE_VERSION_IN_USE", error: "in use" });
        }
        if (index < 0) throw new Refusal(404, { error: "价格版本不存在" });
        prices.splice(index, 1);
        return { id };
      },
      check_price_updates: (_payload, { world, now }) => ({
        diff: {
          model_count: 2100,
          fetched_at: now().toISOString(),
          rows: catalogue(world)
            .prices.filter(
              ({ is_active, service_type }) => is_active && service_type === "llm_tokens",
            )
            .map(({ id, provider, model, output_price_microusd_per_million: ours }) => ({
              row_id: id,
              provider,
              model,
              status: ours === 2_000_000 ? "match" : "changed",
              changes: [{ column: "output_price_microusd_per_million", ours, official: 2_000_000 }],
            })),
        },
      }),
      billing_reconciliation: () => ({
        reconciliation: {
          fidelity: {
            per_turn: [
              {
                key: "tutor_turn_llm",
                samples: 240,
                estimated_microusd: 90_000,
                actual_microusd: 117_000,
                ratio: 1.3,
              },
            ],
            per_minute: [],
            coverage: { with_estimate: 240, settled_operations: 900, without_estimate: 660 },
          },
          multiplier_revenue: [],
        },
      }),
    }),
  ),
};
