import { queryOptions, useQuery } from "@tanstack/react-query";
import { callService } from "@/api/serviceReply";
import { useAuth } from "./AuthProvider";

export interface MembershipCapabilities {
  tierCode: string | null;
  capabilities: Record<string, unknown>;
}

async function getMyMembershipCapabilities(userEmail: string): Promise<MembershipCapabilities> {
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
    // People pay in another tab, and come back for what they have paid for.
    refetchOnWindowFocus: true,
  });

/** The signed-in learner's capabilities. A flag counts as granted only when it is exactly true. */
export function useMembershipCapabilities() {
  const email = useAuth().user?.email ?? "";
  const query = useQuery({ ...membershipCapabilitiesQuery(email), enabled: Boolean(email) });
  const can = (flag: string) => query.data?.capabilities[flag] === true;
  return { ...query, can };
}

export interface MembershipTier {
  tier_code: string;
  tier_name: string;
  description?: string | null;
  is_active?: boolean;
  sort_order?: number | null;
}

export interface CapabilityDefinition {
  code: string;
  name: string;
  category?: string;
  /** "boolean" and "number"; anything else is a text. */
  value_type?: string;
  status?: string;
  /** Whether the product acts on it already. */
  is_enforced?: boolean;
  is_publicly_listed?: boolean;
  dev_note?: string | null;
}

export interface TierCapabilityValue {
  tier_code: string;
  capability_code: string;
  /** A number of null means "without limit". */
  value_json: unknown;
}

export interface CapabilityMatrix {
  tiers: MembershipTier[];
  capabilities: CapabilityDefinition[];
  matrix: TierCapabilityValue[];
}

const MATRIX_EXAMPLE: CapabilityMatrix = {
  tiers: [{ tier_code: "", tier_name: "", description: "", sort_order: 0 }],
  capabilities: [{ code: "", name: "", category: "", value_type: "", status: "", dev_note: "" }],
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
const listPublicCapabilities = () => readCapabilityMatrix("listPublicCapabilities");

export const publicCapabilitiesQuery = () =>
  queryOptions({ queryKey: ["publicMembershipCapabilities"], queryFn: listPublicCapabilities });

export const updateCapabilityDefinition = (
  code: string,
  changes: Partial<Omit<CapabilityDefinition, "code">>,
) =>
  callService("membershipCapabilityService", {
    ...changes,
    action: "updateCapabilityDefinition",
    code,
  });

export const updateTierCapability = ({
  tier_code,
  capability_code,
  value_json,
}: TierCapabilityValue) =>
  callService("membershipCapabilityService", {
    action: "updateTierCapability",
    tier_code,
    capability_code,
    value_json,
  });

export const CAPABILITY_VALUE_LABELS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  voice_point_grant_frequency: {
    none: "不发放",
    daily: "每天",
    weekly: "每周",
    monthly: "每月",
  },
};
