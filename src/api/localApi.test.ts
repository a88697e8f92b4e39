import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setCurrentLocale } from "@/i18n/locale";
import { entityClient, rawEntityClient } from "./entities";
import { invokeFunction, localApiRequest } from "./localApi";

const fetchMock = vi.fn<typeof fetch>();

beforeEach(() => vi.stubGlobal("fetch", fetchMock));
afterEach(() => {
  vi.unstubAllGlobals();
  fetchMock.mockReset();
});

function reply(body: string, status = 200, type = "application/json; charset=utf-8") {
  fetchMock.mockResolvedValueOnce(
    new Response(body, { status, headers: type ? { "Content-Type": type } : {} }),
  );
}

test.each([
  ['{"result":0,"data":5}', 0],
  ['{"result":null,"data":[1]}', [1]],
  ['{"rows":1}', { rows: 1 }],
  ["", null],
])("%s yields its value", async (body, value) => {
  reply(body);
  await expect(localApiRequest("/x")).resolves.toEqual(value);
});

const call = "Local API POST /functions/f/invoke";
test.each([
  ['{"ok":false,"error":"full"}', 200, "application/json", "full", 200],
  ["{}", 500, "application/json", `${call} failed with HTTP 500`, 500],
  ["{", 200, "application/json", `${call} returned invalid JSON`, undefined],
  [
    "<p>\n Bad  gateway",
    502,
    "text/html",
    `${call} returned text/html instead of JSON: <p> Bad gateway`,
    undefined,
  ],
  ["", 200, "text/html", `${call} returned text/html instead of JSON`, undefined],
])("%s with status %i and type %s fails", async (body, status, type, message, errorStatus) => {
  reply(body, status, type);
  const error = await invokeFunction("f").catch((reason: unknown) => reason);
  expect(error).toHaveProperty("message", message);
  expect((error as { status?: number }).status).toBe(errorStatus);
});

test("requests carry the current locale, encoded names and only the fields that are set", async () => {
  setCurrentLocale("zh-TW");
  reply('{"result":[]}');
  await rawEntityClient("Word Sense/1").list();
  const [url, init] = fetchMock.mock.calls[0]!;
  expect(url).toBe("/api/local/entities/Word%20Sense%2F1/list");
  expect(init).toMatchObject({
    body: '{"raw":true}',
    credentials: "include",
    headers: { "X-QuillMere-Locale": "zh-TW" },
  });
  reply('{"result":[]}');
  await entityClient("WordSense").filter({ word_id: { $in: ["a"] } }, "-created_date", 5);
  expect(fetchMock.mock.calls[1]![1]?.body).toBe(
    '{"filters":{"word_id":{"$in":["a"]}},"orderBy":"-created_date","limit":5}',
  );
});

test.each(['{"ok":true,"result":null}', '{"ok":true}'])(
  "%s is no record and no list",
  async (body) => {
    reply(body);
    await expect(entityClient("WordV2").get("a")).resolves.toBeNull();
    reply(body);
    await expect(entityClient("WordSense").filter({ word_id: "a" })).resolves.toEqual([]);
  },
);

test("a change that is refused inside a success has failed", async () => {
  reply('{"ok":true,"result":{"ok":false,"error":{"message":"Locked"}}}');
  await expect(entityClient("WordV2").update("a", {})).rejects.toThrow("Locked");
});
