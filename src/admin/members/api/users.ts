import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { maybe, readLike } from "@/api/readLike";
import { RequestError, type JsonRequest } from "@/api/request";
import { write } from "@/api/write";
import { authRequest } from "@/session/authApi";
import { MEMBERSHIP_KEYS } from "@/site/api/billing";

const adminUser = {
  user_email: "",
  ...maybe({
    full_name: "",
    role: "",
    status: "",
    membership_tier_code: "",
    membership_tier_name: "",
    membership_expires_at: "",
    created_at: "",
    updated_at: "",
  }),
};
/** Without a login it is an address that only has learning data. */
export type AdminUserRecord = typeof adminUser & { has_login?: boolean };

const USERS = "/admin/users";

/** A refusal may come with a good status, which the session's own requests take as an answer. */
async function ask(path: string, options?: JsonRequest) {
  const reply = await authRequest<{ ok?: boolean; error?: string; users?: unknown }>(path, options);
  if (reply.ok === false) throw new RequestError(reply.error ?? "", 200, reply);
  return reply;
}

const userPath = (email: string, rest = "") => `${USERS}/${encodeURIComponent(email)}${rest}`;

export const adminUsersQuery = () =>
  queryOptions({
    queryKey: ["adminUsers"],
    queryFn: async (): Promise<AdminUserRecord[]> => {
      const { users } = await ask(USERS);
      const read = readLike(users ?? [], [adminUser]) as AdminUserRecord[] | undefined;
      if (!read) throw new Error("The user list cannot be read");
      return read;
    },
  });

/** What everybody has who has an account; it is neither granted nor taken away. */
export const BASE_TIER = "registered_member";
const tier = { tier_code: "", tier_name: "" };

export const membershipTiersQuery = () =>
  queryOptions({
    queryKey: ["membershipTiers"],
    queryFn: () => entityClient("MembershipTier", tier).list("sort_order"),
  });

const stale = () => [adminUsersQuery().queryKey];
/** It may be the administrator's own. */
const staleMembership = () => [adminUsersQuery().queryKey, ...MEMBERSHIP_KEYS];

export interface NewUser {
  email: string;
  password: string;
  full_name: string;
  role: string;
  status: string;
}

/** Also opens the login of an address that only has learning data. */
export const userCreation = write(
  (user: NewUser) => ask(USERS, { method: "POST", json: user }),
  stale,
);

interface UserChange extends Partial<Pick<NewUser, "full_name" | "role" | "status">> {
  email: string;
}

export const userWrite = write(
  ({ email, ...changes }: UserChange) => ask(userPath(email), { method: "PATCH", json: changes }),
  stale,
);

export const passwordReset = write(
  ({ email, password }: { email: string; password: string }) =>
    ask(userPath(email, "/reset-password"), {
      method: "POST",
      json: { new_password: password },
    }),
  stale,
);

interface MembershipGrant {
  email: string;
  tier_code: string;
  duration_type: string;
  note: string;
}

export const membershipGrant = write(
  ({ email, ...grant }: MembershipGrant) =>
    ask(userPath(email, "/membership"), { method: "POST", json: grant }),
  staleMembership,
);

/** Refused with `revocation_reason_required` where a membership that was paid for needs one. */
export const membershipCancellation = write(
  ({ email, reason }: { email: string; reason?: string }) =>
    ask(userPath(email, "/membership/cancel"), {
      method: "POST",
      json: reason ? { reason } : {},
    }),
  staleMembership,
);
