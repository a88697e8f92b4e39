import { isNativeShell, shellPlatform } from "@/platform/shell";

/** In which kind of installation the client runs. The backend chooses the payment provider by it. */
const CHANNELS = [
  "web",
  "android_direct",
  "android_google_play",
  "ios_direct",
  "ios_app_store",
] as const;
export type DistributionChannel = (typeof CHANNELS)[number];

const ALIASES = new Map([
  ["apk", "android_direct"],
  ["google_play", "android_google_play"],
  ["apple_iap", "ios_app_store"],
]);

const plainName = (value: unknown) => (typeof value === "string" ? value.trim().toLowerCase() : "");

export function normalizeDistributionChannel(value: unknown): DistributionChannel | null {
  const name = plainName(value);
  return CHANNELS.find((channel) => channel === (ALIASES.get(name) ?? name)) ?? null;
}

interface Installation {
  platform: unknown;
  native?: boolean;
  configuredChannel?: unknown;
}

export function resolveDistributionChannel(installation: Installation): DistributionChannel {
  const { native = true, configuredChannel } = installation;
  const platform = plainName(installation.platform);
  if (!native || (platform !== "android" && platform !== "ios")) return "web";
  const configured = normalizeDistributionChannel(configuredChannel);
  return configured?.startsWith(platform) ? configured : `${platform}_direct`;
}

export const resolveClientDistributionChannel = (): DistributionChannel =>
  resolveDistributionChannel({
    platform: shellPlatform(),
    native: isNativeShell(),
    configuredChannel: "android_direct",
  });
