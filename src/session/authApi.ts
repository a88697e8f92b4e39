import { withDeadline } from "@/api/deadline";
import { maybe, readLike } from "@/api/readLike";
import { createRequest, readJson, RequestError, type JsonRequest } from "@/api/request";

const authUser = {
  id: "",
  email: "",
  ...maybe({
    full_name: "",
    role: "",
    membership_tier_code: "",
    membership_tier_name: "",
    membership_source: "",
    membership_expires_at: "",
  }),
};
export type AuthUser = typeof authUser & {
  display_name_visibility?: "public" | "masked";
  is_admin?: boolean;
  is_demo?: boolean;
};

/** The console asks for its users here, too. */
export const authRequest = createRequest({
  base: "/api/auth",
  headers: () => ({ "Content-Type": "application/json" }),
  read: async (response) => (await readJson(response)) ?? {},
  trustsStatus: true,
  failure: (status) => `Auth request failed with ${status}`,
  valueIn: ["user"],
});

/** The host page asks before this code arrives. Its answer counts once. */
function takeBegunSession(): Promise<Response> | undefined {
  const page = globalThis as { quillMereSession?: Promise<Response> | undefined };
  const begun = page.quillMereSession;
  page.quillMereSession = undefined;
  return begun;
}

/** For requests about the session itself, which are answered with its user record. */
async function requestSession(
  path: string,
  options?: JsonRequest,
  begun?: Promise<Response>,
): Promise<AuthUser> {
  const reply = await authRequest<Partial<AuthUser> & { user?: null }>(
    path,
    { ...options, anySession: true },
    begun,
  );
  // Nobody is signed in: another way to refuse.
  if (reply.user === null) throw new RequestError("Authentication required", 401, reply);
  const user = readLike(reply, authUser);
  // The sign-in page of a public network answers successfully, whatever was asked for.
  if (!user?.id && !user?.email) throw new Error("The session reply names no user");
  return user as AuthUser;
}

export const getMe = () => requestSession("/me", {}, takeBegunSession());

export const updateMe = (
  fields: Partial<Pick<AuthUser, "full_name" | "display_name_visibility">>,
) => authRequest<AuthUser>("/me", { method: "PATCH", json: fields });

export const changeMyPassword = (currentPassword: string, newPassword: string) =>
  authRequest("/me/password", {
    method: "POST",
    json: { current_password: currentPassword, new_password: newPassword },
    checksPassword: true,
  });

export const login = (email: string, password: string) =>
  withDeadline(requestSession("/login", { method: "POST", json: { email, password } }));

export interface Registration {
  password: string;
  fullName: string;
  inviteCode?: string | undefined;
  challengeSetToken?: string | null | undefined;
}

/** A challenge's claim token, from the result e-mail, stands for the address. */
export const register = (
  by: { email: string } | { claimToken: string },
  { password, fullName, inviteCode, challengeSetToken }: Registration,
) =>
  requestSession("/register", {
    method: "POST",
    json: {
      ...("email" in by ? by : { challenge_claim_token: by.claimToken }),
      password,
      full_name: fullName,
      invite_code: inviteCode || undefined,
      challenge_set_token: challengeSetToken || undefined,
    },
  });

export const requestLogout = (signal: AbortSignal) =>
  authRequest("/logout", { method: "POST", signal, anySession: true });
