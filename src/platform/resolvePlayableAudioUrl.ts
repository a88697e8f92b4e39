import { getPublicWebOrigin, isNativeShell } from "./shell";

const HAS_ORIGIN = /^([a-z][a-z\d+.-]*:|\/\/)/i;

/**
 * An address that an audio element on this page can play; empty for an empty one. Pages in the
 * shell are served from the device, so there a path needs the service's site in front.
 */
export function resolvePlayableAudioUrl(url: string | null | undefined): string {
  if (!url || !isNativeShell() || HAS_ORIGIN.test(url)) return url ?? "";
  return `${getPublicWebOrigin()}${url.startsWith("/") ? "" : "/"}${url}`;
}
