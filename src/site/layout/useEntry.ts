import { useNavigate } from "react-router";
import { write } from "@/api/write";
import type { AuthUser } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { useIsShown } from "@/ui/useIsShown";

interface Entry {
  /** Where it leads. */
  target: string;
  /** Signs in or registers, and yields whom. */
  enter: () => Promise<AuthUser>;
  failed: (error: Error) => string;
}

/** The way into an account, by either of its two forms. */
export function useEntry({ target, enter, failed }: Entry) {
  const { isAuthenticated, isLoadingAuth, checkUserAuth } = useAuth();
  const navigate = useNavigate();
  const isShown = useIsShown();
  const action = useAction(
    write(async () => {
      const user = await enter();
      // Who has gone on to another page meanwhile stays there.
      const isWaiting = isShown.current;
      // From here on the form may be gone: the check shows a spinner in its place.
      await checkUserAuth(user);
      if (isWaiting) await navigate(target, { replace: true });
    }),
    { failed, inline: true },
  );
  return { ...action, isSignedIn: !isLoadingAuth && isAuthenticated };
}
