import type { CapabilityMatrix } from "@/session/capabilities";

const COMPARISON_TIER_ORDER = ["registered_member", "paid_member", "premium_member"];

/** The tiers on sale, the plainest first. */
export function comparedTiers({ tiers }: CapabilityMatrix) {
  return COMPARISON_TIER_ORDER.flatMap((code) => tiers.filter((tier) => tier.tier_code === code));
}

/** Capabilities by category, both in the order in which they came. */
export function capabilityGroups({ capabilities }: CapabilityMatrix) {
  const groups = new Map<string, CapabilityMatrix["capabilities"]>();
  for (const capability of capabilities) {
    const category = capability.category ?? "";
    groups.set(category, [...(groups.get(category) ?? []), capability]);
  }
  return [...groups];
}

export function capabilityValues({ matrix }: CapabilityMatrix) {
  const key = (tier: string, capability: string) => JSON.stringify([tier, capability]);
  const values = new Map(
    matrix.map((entry) => [key(entry.tier_code, entry.capability_code), entry.value_json]),
  );
  return (tier: string, capability: string) => values.get(key(tier, capability));
}
