import { NoAnswerError, withDeadline } from "@/api/deadline";
import { claimCache } from "@/api/queryClient";
import { errorStatus } from "@/api/serviceError";
import { claimSession, UNCONFIRMED_LOGOUT_KEY } from "@/api/sessionOwner";
import { withRetries } from "@/platform/retry";
import { readStorage, removeStorage, writeStorage } from "@/platform/storage";
import { getMe, requestLogout, type AuthUser } from "./authApi";

interface AuthError {
  /** "user_not_registered" shows the full-page notice for people without an account here. */
  type: "unknown" | "user_not_registered";
  message: string;
}

export interface AuthState {
  user: AuthUser | null;
  isLoadingAuth: boolean;
  authError: AuthError | null;
}

const LOGOUT_TIMEOUT_MS = 3000;

const isRefusedSession = (error: unknown) => [401, 403].includes(errorStatus(error) ?? 0);

async function signedOut(authError: AuthError | null): Promise<AuthState> {
  // After another failure than a refusal the same person may come back.
  if (!authError) await claimCache(null);
  return { user: null, isLoadingAuth: false, authError };
}

async function signedIn(user: AuthUser): Promise<AuthState> {
  claimSession(user.email ?? "");
  await claimCache(user.email);
  return { user, isLoadingAuth: false, authError: null };
}

/** Asks the backend who is signed in. Without an answer it is whom a sign-in has just named. */
export async function readSession(justSignedIn?: AuthUser): Promise<AuthState> {
  try {
    // Until it ends there is nothing on the screen but a spinner.
    const user = await withRetries(() => withDeadline(getMe()), {
      retries: 1,
      isFinal: (error) => isRefusedSession(error) || error instanceof NoAnswerError,
    });
    return await signedIn(user);
  } catch (error) {
    if (isRefusedSession(error)) return signedOut(null);
    console.error("User auth check failed:", error);
    if (justSignedIn) return signedIn(justSignedIn);
    const message = error instanceof Error ? error.message : "";
    return signedOut({ type: "unknown", message: message || "Authentication check failed" });
  }
}

/** Ends the session. False when the backend gave no answer; the next page load then asks again. */
export async function endSession(): Promise<boolean> {
  writeStorage("local", UNCONFIRMED_LOGOUT_KEY, "1");
  const isEnded = await requestLogout(AbortSignal.timeout(LOGOUT_TIMEOUT_MS)).then(
    () => true,
    isRefusedSession,
  );
  if (isEnded) forgetUnconfirmedLogout();
  return isEnded;
}

/** For a new sign-in: the next page load must not end it. */
export function forgetUnconfirmedLogout(): void {
  removeStorage("local", UNCONFIRMED_LOGOUT_KEY);
  claimSession(null);
}

async function readFirstSession(): Promise<AuthState> {
  const isUnconfirmed = readStorage("local", UNCONFIRMED_LOGOUT_KEY) !== null;
  return isUnconfirmed && !(await endSession()) ? signedOut(null) : readSession();
}

let known: AuthState = { user: null, isLoadingAuth: true, authError: null };
let firstCheck: Promise<AuthState> | null = null;

/** What the application starts from: the answer to the first check, if it is there already. */
export const knownSession = (): AuthState => known;

/**
 * Asks who is signed in before anything has rendered. The answer counts as soon as `prepare` has
 * made ready what it leads to.
 */
export async function beginSession(
  prepare: (isAuthenticated: boolean) => Promise<void>,
): Promise<AuthUser | null> {
  const answer = readFirstSession();
  firstCheck = answer.then(async (state) => {
    await prepare(state.user !== null);
    known = state;
    return state;
  });
  return (await answer).user;
}

/** The answer to the check that every page load begins with. */
export function firstSession(): Promise<AuthState> {
  firstCheck ??= readFirstSession();
  return firstCheck;
}
