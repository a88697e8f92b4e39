import type { Fields } from "../../readers";
import { worldState } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const price = (provider: string, service_type: string, model: string, more: Fields): Fields => ({
  id: `price_${service_type}_${model}`,
  provider,
  service_type,
  model,
  is_active: true,
  effective_from: "2026-05-01T00:00:00.000Z",
  ...more,
});

const catalogue = worldState(() => ({
  capabilities: [] as Fields[],
  prices: [
    price("openai", "speech_to_text", "gpt-4o-mini-transcribe", {
      billing_unit: "minute",
      price_amount_microusd: 3000,
      price_quantity: 1,
    }),
    price("openai", "llm_tokens", "gpt-4.1-mini", {
      input_price_microusd_per_million: 400_000,
      output_price_microusd_per_million: 1_600_000,
    }),
    price("openai", "text_to_speech", "gpt-4o-mini-tts", {
      billing_unit: "minute",
      price_amount_microusd: 15_000,
      price_quantity: 1,
    }),
    price("openai", "realtime_tokens", "gpt-realtime-mini", {
      audio_input_price_microusd_per_million: 10_000_000,
      audio_output_price_microusd_per_million: 20_000_000,
    }),
  ],
}));

export const aiPricesFunctions: FunctionTable = {
  manageAIModelCapabilities: forAdministrators(
    byAction({ list: (_payload, { world }) => catalogue(world) }),
  ),
};
