// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { changeMyPassword, getMe, login } from "@/session/authApi";
import { invokeFunction } from "./localApi";
import { createRequest } from "./request";
import { claimSession, sessionRefusals } from "./sessionOwner";

const fetchMock = vi.fn<typeof fetch>();
vi.stubGlobal("fetch", fetchMock);
afterEach(() => fetchMock.mockReset());

const answer = (body: string, status = 200) =>
  fetchMock.mockResolvedValueOnce(new Response(body, { status }));

const billing = createRequest({
  base: "/api/billing",
  code: { field: "error_code", fallback: "FAILED" },
  failure: (status, call) => `${call} failed with ${status}`,
});

test.each([
  ['{"ok":false,"error":"No.","error_code":"FULL"}', 200, "No.", "FULL"],
  ["<p>Bad gateway", 502, "POST /plans failed with 502", "FAILED"],
])("%s with status %i fails", async (body, status, message, code) => {
  answer(body, status);
  const failure = billing("/plans", { method: "POST", json: { id: 1, none: undefined } });
  await expect(failure).rejects.toMatchObject({ message, status, code });
  expect(fetchMock).toHaveBeenCalledWith("/api/billing/plans", {
    method: "POST",
    credentials: "include",
    headers: { "Content-Type": "application/json" },
    body: '{"id":1}',
  });
});

test("a reply without JSON is null, and of a service that names it, the value stands alone", async () => {
  answer("");
  await expect(billing("/status")).resolves.toBeNull();
  answer('{"ok":false,"user":{"id":"u1"}}');
  await expect(getMe()).resolves.toMatchObject({ id: "u1" });
});

test("only a refused session counts as lost, not a wrong password or a guest", async () => {
  const refused = async (call: () => Promise<unknown>) => {
    answer('{"error":"no"}', 401);
    await expect(call()).rejects.toMatchObject({ status: 401 });
    return sessionRefusals.get();
  };
  expect(await refused(() => billing("/plans"))).toBe(0);
  claimSession("ann@example.com");
  expect(await refused(() => login("ann@example.com", "x"))).toBe(0);
  expect(await refused(() => changeMyPassword("x", "y"))).toBe(0);
  expect(await refused(() => billing("/plans"))).toBe(1);
  claimSession("ann@example.com");
  expect(sessionRefusals.get()).toBe(0);
});

test("after a sign-in in another tab only the question who is signed in goes out", async () => {
  claimSession("ann@example.com");
  localStorage.setItem("quillmere:sessionOwner", "bob@example.com");
  await expect(invokeFunction("f")).rejects.toMatchObject({ status: 401 });
  await expect(billing("/plans")).rejects.toMatchObject({ status: 401 });
  expect(fetchMock).not.toHaveBeenCalled();
  answer('{"user":{"id":"bob"}}');
  await expect(getMe()).resolves.toMatchObject({ id: "bob" });

  claimSession("bob@example.com");
  answer('{"ok":true}');
  await expect(billing("/plans")).resolves.toEqual({ ok: true });
});
