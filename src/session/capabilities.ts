import { queryOptions, useQuery } from "@tanstack/react-query";
import { invokeFunction } from "@/api/localApi";
import { callService, unwrapServiceReply } from "@/api/serviceReply";
import { useAuth } from "./AuthProvider";

export interface MembershipCapabilities {
  tierCode: string | null;
  capabilities: Record<string, unknown>;
}

export async function getMyMembershipCapabilities(
  userEmail: string,
): Promise<MembershipCapabilities> {
  const reply = await callService<{ tier_code: string; capabilities: Record<string, unknown> }>(
    "getMyMembershipCapabilities",
    { user_email: userEmail },
    { tier_code: "", capabilities: {} },
  );
  return { tierCode: reply.tier_code ?? null, capabilities: reply.capabilities ?? {} };
}

export const membershipCapabilitiesQuery = (email: string) =>
  queryOptions({
    queryKey: ["myMembershipCapabilities", email],
    queryFn: () => getMyMembershipCapabilities(email),
    staleTime: 60_000,
  });

/** The signed-in learner's capabilities. A flag counts as granted only when it is exactly true. */
export function useMembershipCapabilities() {
  const email = useAuth().user?.email ?? "";
  const query = useQuery({ ...membershipCapabilitiesQuery(email), enabled: Boolean(email) });
  const can = (flag: string) => query.data?.capabilities[flag] === true;
  return { ...query, can };
}

export interface CapabilityMatrix {
  tiers: { tier_code: string; tier_name: string }[];
  capabilities: { code: string; name: string; category?: string; value_type?: string }[];
  matrix: { tier_code: string; capability_code: string; value_json: unknown }[];
}

const MATRIX_EXAMPLE: CapabilityMatrix = {
  tiers: [{ tier_code: "", tier_name: "" }],
  capabilities: [{ code: "", name: "", category: "", value_type: "" }],
  matrix: [{ tier_code: "", capability_code: "", value_json: true }],
};

async function readCapabilityMatrix(action: string): Promise<CapabilityMatrix> {
  const reply = await callService("membershipCapabilityService", { action }, MATRIX_EXAMPLE);
  return {
    tiers: reply.tiers ?? [],
    capabilities: reply.capabilities ?? [],
    matrix: reply.matrix ?? [],
  };
}

export const listCapabilities = () => readCapabilityMatrix("listCapabilities");
export const listPublicCapabilities = () => readCapabilityMatrix("listPublicCapabilities");

export const publicCapabilitiesQuery = () =>
  queryOptions({ queryKey: ["publicMembershipCapabilities"], queryFn: listPublicCapabilities });

export async function updateCapabilityDefinition(code: string, fields: Record<string, unknown>) {
  const reply = await invokeFunction("membershipCapabilityService", {
    ...fields,
    action: "updateCapabilityDefinition",
    code,
  });
  return unwrapServiceReply<{ capability: CapabilityMatrix["capabilities"][number] }>(reply)
    .capability;
}

export async function updateTierCapability(
  tierCode: string,
  capabilityCode: string,
  value: unknown,
) {
  const reply = await invokeFunction("membershipCapabilityService", {
    action: "updateTierCapability",
    tier_code: tierCode,
    capability_code: capabilityCode,
    value_json: value,
  });
  return unwrapServiceReply<{ tier_capability: CapabilityMatrix["matrix"][number] }>(reply)
    .tier_capability;
}

export const CAPABILITY_VALUE_LABELS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  voice_point_grant_frequency: {
    none: "不发放",
    daily: "每天",
    weekly: "每周",
    monthly: "每月",
  },
};
