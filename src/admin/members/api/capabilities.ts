import { queryOptions } from "@tanstack/react-query";
import { write } from "@/api/write";
import {
  listCapabilities,
  updateCapabilityDefinition,
  updateTierCapability,
  type CapabilityDefinition,
} from "@/session/capabilities";

export const capabilityMatrixQuery = () =>
  queryOptions({ queryKey: ["membershipCapabilities"], queryFn: listCapabilities });

const stale = () => [capabilityMatrixQuery().queryKey, ["myMembershipCapabilities"]];

export const capabilityWrite = write(
  ({ code, ...changes }: Partial<CapabilityDefinition> & { code: string }) =>
    updateCapabilityDefinition(code, changes),
  stale,
);

export const tierCapabilityWrite = write(updateTierCapability, stale);
