import { queryOptions } from "@tanstack/react-query";
import { invokeFunction } from "@/api/localApi";
import { toServiceError } from "@/api/serviceError";
import { unwrapServiceReply } from "@/api/serviceReply";

export interface InviteIdentity {
  found: boolean;
  display_name: string;
  short_code: string;
}

/** Who stands behind an invite code. */
export async function fetchInviteIdentity(inviteCode: string): Promise<Partial<InviteIdentity>> {
  try {
    return unwrapServiceReply<InviteIdentity>(
      await invokeFunction("resolveInviteIdentity", { invite_code: inviteCode }),
    );
  } catch (error) {
    throw toServiceError(error, "resolveInviteIdentity failed");
  }
}

export const inviteIdentityQuery = (inviteCode: string) =>
  queryOptions({
    queryKey: ["inviteIdentity", inviteCode],
    queryFn: () => fetchInviteIdentity(inviteCode),
    enabled: inviteCode !== "",
    retry: false,
    staleTime: 60_000,
  });
