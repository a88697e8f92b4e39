/*
 * Reads and changes, through one backend service, what AI models can do and what they cost, and
 * fetches two reports: a price comparison and a billing reconciliation. Sample objects serve
 * twice, as the source of the types and as the example handed over with a call. Saving a
 * capability and adding or deleting a price name the same list query as stale, because both lists
 * come from it.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

/**
 * The values stand only for their types. Fields inside `maybe` can be absent from a row, those
 * outside it are counted on.
 */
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
/**
 * The flags are declared beside the sample and not in it. Each can be undefined, which a reader
 * must not confuse with a reported false.
 */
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

/**
 * The action is spread last, so that a field of the same name cannot replace it.
 */
const callModelCapabilities = <T extends object>(
  action: string,
  fields: object = {},
  example?: T,
) => callService("manageAIModelCapabilities", { ...fields, action }, example);

/** All capability rows, and every version of every price. */
export const modelCapabilitiesQuery = () =>
  queryOptions({
    queryKey: ["ai-model-capabilities"],
    queryFn: async () => {
      const { capabilities, prices } = await callModelCapabilities(
        "list",
        {},
        { capabilities: [modelCapability], prices: [priceVersion] },
      );
      // Missing lists become empty ones, so that a page can go through both without a check. The
      // cast adds the flags that the samples leave out.
      return { capabilities: capabilities ?? [], prices: prices ?? [] } as {
        capabilities: ModelCapability[];
        prices: PriceVersion[];
      };
    },
  });

const stale = () => [["ai-model-capabilities"]];

export const capabilityWrite = write(
  (capability: ModelCapability) => callModelCapabilities("save_capability", { capability }),
  stale,
);

/** Adds a version, which ends the one in force. None is ever changed. */
export const priceCreation = write(
  (price: Readonly<Record<string, unknown>>) => callModelCapabilities("save_price", { price }),
  stale,
);
export const priceDeletion = write(
  (id: string) => callModelCapabilities("delete_price", { id }),
  stale,
);

/**
 * A change sets our number beside the official one for a single column. Either can be absent, so
 * check both before reckoning with them.
 */
const checkRow = {
  row_id: "",
  provider: "",
  model: "",
  ...maybe({
    status: "",
    changes: [{ column: "", ...maybe({ ours: 0, official: 0 }) }],
  }),
};
export type PriceCheckRow = typeof checkRow;
const diff = maybe({ model_count: 0, fetched_at: "", rows: [checkRow] });
export type PriceCheckDiff = typeof diff;

/** Compares with what the public knows of the prices. Writes nothing. */
export const priceCheck = write(
  async (): Promise<PriceCheckDiff | null> =>
    (await callModelCapabilities("check_price_updates", {}, { diff })).diff ?? null,
);

/**
 * Amounts are in micro-dollars: 1,500,000 is 1.50 dollars.
 */
const accuracy = {
  key: "",
  ...maybe({ samples: 0, estimated_microusd: 0, actual_microusd: 0, ratio: 0 }),
};
export type AccuracyRow = typeof accuracy;
/**
 * Counted in points, unlike the amounts of the accuracy rows.
 */
const revenue = {
  key: "",
  ...maybe({ multiplier: 0, samples: 0, charged_points: 0, points_at_k1: 0, extra_points: 0 }),
};
export type RevenueRow = typeof revenue;

const reconciliation = maybe({
  fidelity: maybe({
    per_turn: [accuracy],
    per_minute: [accuracy],
    coverage: maybe({ with_estimate: 0, settled_operations: 0, without_estimate: 0 }),
  }),
  multiplier_revenue: [revenue],
});

/**
 * Fresh for a minute: a page opened again within it shows the cached report without a new call. No
 * write here names this key as stale.
 */
export const reconciliationQuery = () =>
  queryOptions({
    queryKey: ["billing-reconciliation"],
    staleTime: 60_000,
    // A reply without a report yields an empty object, since the query library treats undefined
    // from a query function as a failure.
    queryFn: async () =>
      (
        await callModelCapabilities(
          "billing_reconciliation",
          { since: null },
          {
            reconciliation,
          },
        )
      ).reconciliation ?? {},
  });
