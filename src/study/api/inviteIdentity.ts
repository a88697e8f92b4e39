import { queryOptions } from "@tanstack/react-query";
import { callChallenge } from "./challenges";

interface InviteIdentity {
  found: boolean;
  display_name: string;
  short_code: string;
}

/** Who stands behind an invite code. */
export const inviteIdentityQuery = (inviteCode: string) =>
  queryOptions({
    queryKey: ["inviteIdentity", inviteCode],
    queryFn: () =>
      callChallenge<InviteIdentity>("resolveInviteIdentity", { invite_code: inviteCode }),
    enabled: inviteCode !== "",
    retry: false,
    staleTime: 60_000,
  });
