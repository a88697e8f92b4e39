const PUBLIC_PATHS: readonly string[] = [
  "/",
  "/login",
  "/register",
  "/terms",
  "/privacy",
  "/download/android",
  "/features",
  "/welcome",
  "/screenshots",
  "/membership-comparison",
  "/verify-email",
  "/challenge-result",
];

const CHALLENGE_PATH_PATTERN = /^\/c\/[^/]+(?:\/play)?\/*$/i;

/** Tells whether a path is open without sign-in. `isShortCodePath` decides about share links. */
export function isPublicPath(
  pathname: string,
  isShortCodePath: (segment: string) => boolean,
): boolean {
  return (
    PUBLIC_PATHS.includes(pathname) ||
    CHALLENGE_PATH_PATTERN.test(pathname) ||
    isShortCodePath(pathname.slice(1))
  );
}

/** The shell has its own welcome, so its guests start at the sign-in page. */
export const shouldRedirectNativeGuest = (
  native: boolean,
  isAuthenticated: boolean,
  pathname: string,
): boolean => native && !isAuthenticated && pathname === "/";
