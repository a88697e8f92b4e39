import { fetchAppDistribution, type AppDistribution } from "@/api/appDistribution";
import { getNativeAppInfo } from "@/platform/shell";
import { readStorage, writeStorage } from "@/platform/storage";

const DISMISSED_VERSION_KEY = "quillmere:dismissedUpdateVersionCode";

const readDismissedUpdateVersionCode = () =>
  Number.parseInt(readStorage("local", DISMISSED_VERSION_KEY) ?? "", 10) || 0;

/** The same or an older release is never offered again on this device. */
export function dismissAppUpdate({ version_code }: AppDistribution): void {
  writeStorage("local", DISMISSED_VERSION_KEY, String(version_code));
}

/** The release to offer inside the Android shell, or null. */
export async function findAppUpdate(): Promise<AppDistribution | null> {
  const [release, { build }] = await Promise.all([fetchAppDistribution(), getNativeAppInfo()]);
  const installed = Number.parseInt(build, 10);
  if (!Number.isSafeInteger(installed)) return null;
  const known = Math.max(installed, readDismissedUpdateVersionCode());
  return release.version_code > known ? release : null;
}
