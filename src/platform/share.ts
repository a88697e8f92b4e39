import { isNativeShell } from "./shell";

export const SHARE_RESULT = {
  shared: "shared",
  cancelled: "cancelled",
  unavailable: "unavailable",
} as const;

export type ShareResult = (typeof SHARE_RESULT)[keyof typeof SHARE_RESULT];

type Share = (content: { text: string }) => Promise<unknown>;

interface ShareEnvironment {
  native: boolean;
  nativeShare?: Share | undefined;
  webShare?: Share | undefined;
}

const wasCancelledInShell = (error: unknown) =>
  /cancel|abort/i.test(error instanceof Error ? error.message : String(error));

const wasCancelledInBrowser = (error: unknown) =>
  error instanceof Error && error.name === "AbortError";

export async function dispatchShare(
  environment: ShareEnvironment,
  text: string,
): Promise<ShareResult> {
  const share = environment.native ? environment.nativeShare : environment.webShare;
  if (!text || !share) return SHARE_RESULT.unavailable;
  try {
    await share({ text });
    return SHARE_RESULT.shared;
  } catch (error) {
    const cancelled = environment.native ? wasCancelledInShell : wasCancelledInBrowser;
    return cancelled(error) ? SHARE_RESULT.cancelled : SHARE_RESULT.unavailable;
  }
}

/** Hands a text to the system's share sheet. */
export function shareText(text: string): Promise<ShareResult> {
  return dispatchShare(
    {
      native: isNativeShell(),
      nativeShare: async (content) => {
        const { Share } = await import("@capacitor/share");
        return Share.share(content);
      },
      webShare:
        typeof navigator.share === "function" ? (content) => navigator.share(content) : undefined,
    },
    text,
  );
}

/** False when the browser refuses, for instance without a fresh tap or on plain http. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
