// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { DEFAULT_APP_DISTRIBUTION } from "@/api/appDistribution";
import { getNativeAppInfo } from "@/platform/shell";
import { dismissAppUpdate, findAppUpdate } from "./appUpdate";

vi.mock(import("@/platform/shell"), async (original) => ({
  ...(await original()),
  getNativeAppInfo: vi.fn<() => Promise<{ build: string }>>(),
}));

afterEach(() => vi.unstubAllGlobals());

test("a release is offered until it is installed or declined", async () => {
  const offered = async (installed: string, published: number) => {
    vi.mocked(getNativeAppInfo).mockResolvedValue({ build: installed });
    const record = { ...DEFAULT_APP_DISTRIBUTION, ok: true, version_code: published };
    vi.stubGlobal("fetch", async () => Response.json(record));
    return findAppUpdate();
  };
  expect(await offered("13", 13)).toBeNull();
  expect(await offered("debug", 13)).toBeNull();

  const release = await offered("12", 13);
  expect(release?.version_code).toBe(13);
  if (release) dismissAppUpdate(release);
  expect(await offered("12", 13)).toBeNull();
  expect((await offered("12", 14))?.version_code).toBe(14);

  localStorage.setItem("quillmere:dismissedUpdateVersionCode", "soon");
  expect((await offered("12", 13))?.version_code).toBe(13);
});
