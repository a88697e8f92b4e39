/** Browsers read "/\host" and "/" + tab + "/host" as another site, whatever the text begins with. */
function staysOnSite(target: string): boolean {
  try {
    return new URL(target, window.location.origin).origin === window.location.origin;
  } catch {
    return false;
  }
}

function sanitizeRedirect(target: string | null | undefined, closed: readonly string[]): string {
  if (!target?.startsWith("/") || target.startsWith("//")) return "/";
  if (closed.some((prefix) => target.startsWith(prefix))) return "/";
  return staysOnSite(target) ? target : "/";
}

/** Where a person goes after signing in. */
export const sanitizeLoginRedirect = (target: string | null | undefined) =>
  sanitizeRedirect(target, ["/login"]);

/** Where a person goes after registering. */
export const sanitizeRegisterRedirect = (target: string | null | undefined) =>
  sanitizeRedirect(target, ["/login", "/register"]);

/**
 * The way to the sign-in or the registration page, which then leads on to the target. An invitation
 * outlasts the way from one form to the other and back.
 */
export function authPath(
  path: "/login" | "/register",
  target: string,
  inviteCode: string | null,
): string {
  const search = new URLSearchParams();
  if (inviteCode) search.set("ref", inviteCode);
  if (target !== "/") search.set("redirect", target);
  return String(search) ? `${path}?${search}` : path;
}
