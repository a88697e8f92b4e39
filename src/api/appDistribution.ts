import { deployment } from "@/platform/deployment";
import { resolveApiUrl } from "@/platform/shell";

/** The current Android release. */
export interface AppDistribution {
  ok?: boolean;
  version: string;
  /** Compared with the installed build. */
  version_code: number;
  released_at: string;
  apk: { url: string; size_bytes: number; sha256: string };
  google_play_url: string | null;
  country_code: string | null;
  /** Which download the public page offers first. */
  primary_channel: "apk" | "google_play";
}

export const DEFAULT_APP_DISTRIBUTION: Readonly<AppDistribution> = {
  version: "0.1.0",
  version_code: 1,
  released_at: "2026-07-13",
  apk: {
    url: "/download/quillmere.apk",
    size_bytes: deployment.androidPackage.sizeBytes,
    // Empty when the build has not seen the package: a made-up digest would vouch for any file.
    sha256: deployment.androidPackage.sha256,
  },
  google_play_url: null,
  country_code: null,
  primary_channel: "apk",
};

function isValidAppDistribution(reply: unknown): reply is AppDistribution {
  if (typeof reply !== "object" || reply === null) return false;
  const { ok, version, version_code, apk, primary_channel } = reply as Partial<AppDistribution>;
  return (
    ok === true &&
    typeof version === "string" &&
    Number.isInteger(version_code) &&
    typeof apk?.url === "string" &&
    /^\/(?![\\/])/.test(apk.url) &&
    Number.isSafeInteger(apk.size_bytes) &&
    typeof apk.sha256 === "string" &&
    (primary_channel === "apk" || primary_channel === "google_play")
  );
}

/** Never fails: without a valid record from the service the built-in one answers. */
export async function fetchAppDistribution(): Promise<AppDistribution> {
  try {
    const response = await fetch(resolveApiUrl("/api/app-distribution"));
    const reply: unknown = await response.json();
    return isValidAppDistribution(reply) ? reply : DEFAULT_APP_DISTRIBUTION;
  } catch {
    return DEFAULT_APP_DISTRIBUTION;
  }
}
