import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
} from "react";
import { followSession } from "@/api/sessionOwner";
import type { AuthUser } from "./authApi";
import {
  endSession,
  firstSession,
  forgetUnconfirmedLogout,
  knownSession,
  readSession,
  type AuthState,
} from "./session";

export interface AuthContextValue extends AuthState {
  isAuthenticated: boolean;
  isDemoSession: boolean;
  logout: (redirect?: boolean) => Promise<void>;
  navigateToLogin: () => void;
  /**
   * Asks who is signed in, with a spinner in place of every page. After a sign-in it is told whom that has
   * named: one lost answer does not undo it.
   */
  checkUserAuth: (justSignedIn?: AuthUser) => Promise<AuthUser | null>;
  /** Reads the person's record again while the page stays as it is. */
  refreshUser: () => Promise<void>;
}

const AuthContext = createContext<AuthContextValue | null>(null);

// Full page loads, because the auth state lives outside the router.
function navigateToLogin(): void {
  const target = window.location.pathname + window.location.search;
  const suffix = target && target !== "/login" ? `?redirect=${encodeURIComponent(target)}` : "";
  window.location.assign(`/login${suffix}`);
}

export function AuthProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(knownSession);
  const isUnsure = state.authError !== null;
  const email = state.user?.email;
  const isGuest = state.user === null;

  // Answers may overtake each other: an older record must not take back what is in sight.
  const reads = useRef({ begun: 0, shown: 0 });
  const refreshUser = useCallback(async () => {
    const turn = (reads.current.begun += 1);
    const next = await readSession();
    if (!next.user || turn < reads.current.shown) return;
    reads.current.shown = turn;
    // Not for someone who has signed out meanwhile.
    setState((current) => (current.user || current.authError ? next : current));
  }, []);

  useEffect(() => void firstSession().then(setState), []);

  // Tabs share one session: what this one went on to save would land in the other account.
  useEffect(
    () => (email ? followSession(email, () => window.location.reload()) : undefined),
    [email],
  );

  useEffect(() => {
    if (!isUnsure) return undefined;
    // Opened without a network, the application goes on by itself when there is one.
    const onOnline = () => void refreshUser();
    window.addEventListener("online", onOnline);
    return () => window.removeEventListener("online", onOnline);
  }, [isUnsure, refreshUser]);

  const checkUserAuth = useCallback(
    async (justSignedIn?: AuthUser) => {
      setState((current) => ({ ...current, isLoadingAuth: true, authError: null }));
      // The session of someone who only reads the record again goes on, in the other tabs too.
      if (isGuest) forgetUnconfirmedLogout();
      const next = await readSession(justSignedIn);
      setState(next);
      return next.user;
    },
    [isGuest],
  );

  const logout = useCallback(async (redirect = true) => {
    await endSession();
    setState((current) => ({ ...current, user: null, authError: null }));
    if (redirect) window.location.assign("/login");
  }, []);

  const value = useMemo<AuthContextValue>(
    () => ({
      ...state,
      isAuthenticated: state.user !== null,
      isDemoSession: state.user?.is_demo === true,
      logout,
      navigateToLogin,
      checkUserAuth,
      refreshUser,
    }),
    [state, logout, checkUserAuth, refreshUser],
  );

  return <AuthContext value={value}>{children}</AuthContext>;
}

export function useAuth(): AuthContextValue {
  const value = useContext(AuthContext);
  if (!value) throw new Error("useAuth must be used within an AuthProvider");
  return value;
}
