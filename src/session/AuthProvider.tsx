import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
  type ReactNode,
} from "react";
import { claimCache } from "@/api/queryClient";
import { errorStatus } from "@/api/serviceError";
import { getMe, requestLogout, type AuthUser } from "./authApi";

interface AuthError {
  /** "user_not_registered" shows the full-page notice for people without an account here. */
  type: "unknown" | "user_not_registered";
  message: string;
}

interface AuthState {
  user: AuthUser | null;
  isLoadingAuth: boolean;
  authError: AuthError | null;
}

export interface AuthContextValue extends AuthState {
  isAuthenticated: boolean;
  isDemoSession: boolean;
  logout: (redirect?: boolean) => Promise<void>;
  navigateToLogin: () => void;
  checkUserAuth: () => Promise<AuthUser | null>;
}

const LOGOUT_TIMEOUT_MS = 3000;

const AuthContext = createContext<AuthContextValue | null>(null);

const isRefusedSession = (error: unknown) => [401, 403].includes(errorStatus(error) ?? 0);

function toAuthError(error: unknown): AuthError | null {
  if (isRefusedSession(error)) return null;
  console.error("User auth check failed:", error);
  const message = error instanceof Error ? error.message : "";
  return { type: "unknown", message: message || "Authentication check failed" };
}

async function readSession(): Promise<AuthState> {
  try {
    const user = await getMe();
    await claimCache(user.email);
    return { user, isLoadingAuth: false, authError: null };
  } catch (error) {
    if (isRefusedSession(error)) await claimCache(null);
    return { user: null, isLoadingAuth: false, authError: toAuthError(error) };
  }
}

let firstCheck: Promise<AuthState> | null = null;

/**
 * Asks who is signed in before anything has rendered. The provider takes up the answer as soon as
 * `prepare` has made ready what the answer leads to.
 */
export function beginSession(prepare: (isAuthenticated: boolean) => Promise<void>): void {
  firstCheck = readSession().then(async (state) => {
    await prepare(state.user !== null);
    return state;
  });
}

// Full page loads, because the auth state lives outside the router.
function navigateToLogin(): void {
  const target = window.location.pathname + window.location.search;
  const suffix = target && target !== "/login" ? `?redirect=${encodeURIComponent(target)}` : "";
  window.location.assign(`/login${suffix}`);
}

export function AuthProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState<AuthState>({
    user: null,
    isLoadingAuth: true,
    authError: null,
  });

  const checkUserAuth = useCallback(async () => {
    setState((current) => ({ ...current, isLoadingAuth: true, authError: null }));
    const next = await readSession();
    setState(next);
    return next.user;
  }, []);

  const logout = useCallback(async (redirect = true) => {
    await Promise.race([
      requestLogout().catch(() => undefined),
      new Promise((resolve) => setTimeout(resolve, LOGOUT_TIMEOUT_MS)),
    ]);
    setState((current) => ({ ...current, user: null, authError: null }));
    if (redirect) window.location.assign("/login");
  }, []);

  useEffect(() => {
    firstCheck ??= readSession();
    void firstCheck.then(setState);
  }, []);

  const value = useMemo<AuthContextValue>(
    () => ({
      ...state,
      isAuthenticated: state.user !== null,
      isDemoSession: state.user?.is_demo === true,
      logout,
      navigateToLogin,
      checkUserAuth,
    }),
    [state, logout, checkUserAuth],
  );

  return <AuthContext value={value}>{children}</AuthContext>;
}

export function useAuth(): AuthContextValue {
  const value = useContext(AuthContext);
  if (!value) throw new Error("useAuth must be used within an AuthProvider");
  return value;
}
