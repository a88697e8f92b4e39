// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { resolvePlayableAudioUrl } from "./resolvePlayableAudioUrl";

afterEach(() => vi.unstubAllGlobals());

test("inside the shell a path leads to the service's site, and nothing else changes", () => {
  const addresses = ["/a.wav", "https://cdn.example/a.wav", "blob:x", "data:audio/wav,x", "", null];
  expect(addresses.map(resolvePlayableAudioUrl)).toEqual([...addresses.slice(0, -1), ""]);

  vi.stubGlobal("Capacitor", { isNativePlatform: () => true });
  const [path, ...others] = addresses.map(resolvePlayableAudioUrl);
  expect(path).toBe(`${window.location.origin}/a.wav`);
  expect(others).toEqual([...addresses.slice(1, -1), ""]);
});
