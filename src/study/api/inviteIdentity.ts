import { queryOptions } from "@tanstack/react-query";
import { callChallenge } from "./challenges";

const inviteIdentity = { found: false, display_name: "", short_code: "" };

/** Who stands behind an invite code. */
export const inviteIdentityQuery = (inviteCode: string) =>
  queryOptions({
    queryKey: ["inviteIdentity", inviteCode],
    queryFn: () =>
      callChallenge("resolveInviteIdentity", { invite_code: inviteCode }, inviteIdentity),
    enabled: inviteCode !== "",
    retry: false,
    staleTime: 60_000,
  });
