import { resolveApiUrl } from "@/platform/shell";

export interface AuthUser {
  id: string;
  email: string;
  full_name?: string | null;
  display_name_visibility?: "public" | "masked";
  role?: string | null;
  is_admin?: boolean;
  is_demo?: boolean;
  membership_tier_code?: string | null;
  membership_tier_name?: string | null;
  membership_source?: string | null;
  membership_expires_at?: string | null;
}

export class AuthRequestError extends Error {
  override name = "AuthRequestError";

  constructor(
    message: string,
    readonly status: number,
    readonly data: Record<string, unknown>,
  ) {
    super(message);
  }
}

interface AuthReply extends Record<string, unknown> {
  user?: unknown;
  error?: string;
}

export async function authRequest<T = unknown>(path: string, options: RequestInit = {}) {
  const response = await fetch(resolveApiUrl(path), {
    ...options,
    credentials: "include",
    headers: { "Content-Type": "application/json", ...(options.headers as Record<string, string>) },
  });
  const body = ((await response.json().catch(() => null)) ?? {}) as AuthReply;
  if (!response.ok) {
    const message = body.error || `Auth request failed with ${response.status}`;
    throw new AuthRequestError(message, response.status, body);
  }
  return (body.user ?? body) as T;
}

const send = <T = unknown>(method: string, path: string, body?: unknown) =>
  authRequest<T>(path, {
    method,
    ...(body === undefined ? {} : { body: JSON.stringify(body) }),
  });

export async function getMe(): Promise<AuthUser> {
  const user = await authRequest<Partial<AuthUser>>("/api/auth/me");
  // The sign-in page of a public network answers successfully, whatever was asked for.
  if (!user.id && !user.email) throw new Error("The session reply names no user");
  return user as AuthUser;
}

export const updateMe = (
  fields: Partial<Pick<AuthUser, "full_name" | "display_name_visibility">>,
) => send<AuthUser>("PATCH", "/api/auth/me", fields);

export const changeMyPassword = (currentPassword: string, newPassword: string) =>
  send("POST", "/api/auth/me/password", {
    current_password: currentPassword,
    new_password: newPassword,
  });

export const login = (email: string, password: string) =>
  send<AuthUser>("POST", "/api/auth/login", { email, password });

export interface Registration {
  email: string;
  password: string;
  fullName: string;
  inviteCode?: string | undefined;
  challengeSetToken?: string | undefined;
}

export const register = (registration: Registration) =>
  send<AuthUser>("POST", "/api/auth/register", {
    email: registration.email,
    password: registration.password,
    full_name: registration.fullName,
    invite_code: registration.inviteCode || undefined,
    challenge_set_token: registration.challengeSetToken || undefined,
  });

export const requestLogout = (signal: AbortSignal) =>
  authRequest("/api/auth/logout", { method: "POST", signal });
