import { deployment } from "./deployment";

/** The Android shell puts this object on the window before any page script runs. */
interface ShellBridge {
  isNativePlatform?: () => boolean;
  getPlatform?: () => string;
}

const bridge = () => (globalThis as { Capacitor?: ShellBridge }).Capacitor;

export function isNativeShell(): boolean {
  return bridge()?.isNativePlatform?.() === true;
}

/** Such as "android"; undefined when the bridge does not say. */
export const shellPlatform = (): string | undefined => bridge()?.getPlatform?.();

/** The origin that shared links and downloads carry. Pages in the shell are served from "localhost". */
export function getPublicWebOrigin(): string {
  return deployment.publicOrigin || window.location.origin;
}

/** Every HTTP and socket path goes through here: relative on the web, absolute inside the shell. */
export function resolveApiUrl(path: string): string {
  return isNativeShell() ? `${getPublicWebOrigin()}${path}` : path;
}

export async function getNativeAppInfo(): Promise<{ build: string }> {
  const { App } = await import("@capacitor/app");
  return App.getInfo();
}

export function openInSystemBrowser(url: string): void {
  window.open(url, "_system");
}
