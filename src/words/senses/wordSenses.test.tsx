// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createBackend } from "../../../dev-backend/app";
import { saveManualWordSenses } from "../api/manualSenses";
import type { WordSense } from "../api/records";
import { ensureWordSenses } from "../api/senseGeneration";
import { getWordSenses } from "../api/wordSenseService";
import { useWordSenses, type WordSensesState } from "./useWordSenses";

let send: (path: string, body?: unknown) => Promise<Response>;

beforeEach(async () => {
  const backend = createBackend();
  let cookie = "";
  vi.stubGlobal("fetch", async (path: string, init?: RequestInit) => {
    const headers = { ...(init?.headers as Record<string, string>), Cookie: cookie };
    return backend.fetch(new Request(new URL(path, "http://localhost"), { ...init, headers }));
  });
  send = (path, body) =>
    fetch(path, {
      method: body ? "POST" : "GET",
      headers: { "Content-Type": "application/json" },
      ...(body ? { body: JSON.stringify(body) } : {}),
    });
  const reply = await send("/api/auth/login", {
    email: "admin@example.com",
    password: "admin-pass",
  });
  cookie = reply.headers.getSetCookie()[0]?.split(";")[0] ?? "";
});

afterEach(() => vi.unstubAllGlobals());

const generations = async () =>
  ((await (await send("/__dev/calls?name=generateWordSenses")).json()) as unknown[]).length;

test("everyone who misses a word's senses waits for one generation", async () => {
  const harvest = { id: "word_harvest" };
  const [one, two] = await Promise.all([ensureWordSenses(harvest), ensureWordSenses(harvest)]);
  expect(one.length).toBeGreaterThan(0);
  expect(two).toEqual(one);
  expect(await generations()).toBe(1);

  const glacier = { id: "word_glacier" };
  expect(await Promise.all([ensureWordSenses(glacier), ensureWordSenses(glacier)])).toEqual([
    [],
    [],
  ]);
  expect(await generations()).toBe(2);
  expect(await ensureWordSenses(glacier)).toEqual([]);
  expect(await generations()).toBe(3);
});

test("an edited list replaces a word's senses only when every row belongs there and was saved", async () => {
  const word = { id: "word_bridge", word: "bridge" };
  const before = await getWordSenses(word);
  const first = before[0]!;
  const ofLight = await getWordSenses("word_light");

  const refused: [string, unknown[], string][] = [
    ["rows of another word", ofLight, "第 1 条保存失败：id sense_light_1 不属于当前单词"],
    ["one id twice", [first, first], "第 2 条保存失败：id sense_bridge_1 重复"],
    ["no meaning", [first, { pos: "n" }], "第 2 条保存失败：meaning_cn 不能为空。"],
    ["no row at all", [first, null], "第 2 条保存失败"],
    [
      "a share that is no number",
      [{ ...first, estimated_frequency_percent: "abc" }],
      "estimated_frequency_percent 必须是数字。",
    ],
  ];
  for (const [name, rows, message] of refused) {
    await expect(saveManualWordSenses(word, rows), name).rejects.toThrow(message);
  }
  const ids = (senses: WordSense[]) => senses.map(({ id }) => id);
  expect(ids(await getWordSenses(word))).toEqual(ids(before));
  expect(await getWordSenses("word_light")).toEqual(ofLight);

  vi.spyOn(console, "info").mockImplementation(() => undefined);
  const { senses, saveSummary } = await saveManualWordSenses(word, [
    { ...first, meaning_cn: " 大桥 ", estimated_frequency_percent: 150 },
    { id: "fallback_n_1", pos: "interjection", meaning_cn: "过桥", frequency_level: "rare" },
  ]);
  expect(saveSummary).toEqual({
    created_count: 1,
    updated_count: 1,
    deleted_count: before.length - 1,
    failed_count: 0,
  });
  expect(senses).toMatchObject([
    { id: first.id, meaning_cn: "大桥", estimated_frequency_percent: 100, source: "manual" },
    { word_id: word.id, word: "bridge", pos: "int", frequency_rank: 4, frequency_level: "rare" },
  ]);
});

test("a screen turns from provisional senses to real ones, and a failed generation stays failed", async () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  let state: WordSensesState | undefined;
  function Screen({ word }: { word: Parameters<typeof useWordSenses>[0] }) {
    state = useWordSenses(word);
    return null;
  }
  const queryClient = new QueryClient();
  const root = createRoot(document.createElement("div"));
  const show = (word: Parameters<typeof useWordSenses>[0]) =>
    act(async () =>
      root.render(
        <QueryClientProvider client={queryClient}>
          <Screen word={word} />
        </QueryClientProvider>,
      ),
    );
  const until = (check: () => void) => act(() => vi.waitFor(check, { timeout: 2000 }));

  const harvest = { id: "word_harvest", translation: "n. 收获" };
  await show(harvest);
  await until(() => expect(state?.isGenerating).toBe(true));
  expect(state).toMatchObject({ isProvisional: true, senses: [{ id: "fallback_n_1" }] });
  await until(() => expect(state).toMatchObject({ isProvisional: false, isGenerating: false }));
  // A card that came with an empty list finds them too.
  await show({ ...harvest, word_senses: [] });
  expect(state?.isProvisional).toBe(false);

  await show({ id: "word_glacier", translation: "n. 冰川" });
  await until(() => expect(state?.isGenerating).toBe(true));
  await until(() => expect(state?.isGenerating).toBe(false));
  await act(() => queryClient.refetchQueries());
  expect(state).toMatchObject({ isProvisional: true, senses: [{ meaning_cn: "冰川" }] });
  expect(await generations()).toBe(2);
  await act(async () => root.unmount());
});
