/** The addresses on the road from a challenge link to an account. */
const withRef = (path: string, inviteCode: string) =>
  inviteCode ? `${path}?ref=${encodeURIComponent(inviteCode)}` : path;

export const challengePath = (setToken: string, inviteCode = ""): string =>
  withRef(`/c/${encodeURIComponent(setToken)}`, inviteCode);

export const playPath = (setToken: string, inviteCode: string): string =>
  withRef(`/c/${encodeURIComponent(setToken)}/play`, inviteCode);

/** The link of a set for which the backend has made none. */
export const buildChallengeShareUrl = (
  origin: string,
  setToken: string,
  inviteCode: string | null | undefined,
): string => origin.replace(/\/+$/, "") + challengePath(setToken, inviteCode?.trim());

export const featuresPath = (inviteCode: string): string => withRef("/features", inviteCode);

export const resultPath = (token: string): string =>
  `/challenge-result?token=${encodeURIComponent(token)}`;

export const loginPath = (target: string): string =>
  `/login?redirect=${encodeURIComponent(target)}`;

export function registerPath(target: string, inviteCode: string): string {
  const params = new URLSearchParams(inviteCode ? { ref: inviteCode } : {});
  params.set("redirect", target);
  return `/register?${params}`;
}
