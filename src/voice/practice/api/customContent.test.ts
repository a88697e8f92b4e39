/*
 * Checks that drafts and refusals are read alike wherever the service puts them, by running
 * `listDialogueDrafts` against a stubbed `fetch`.
 */
import { expect, test, vi } from "vitest";
import { listDialogueDrafts } from "./customContent";

/**
 * The envelope says `ok: true` even around a refusal, so the refusal must be found further in.
 */
const answerWith = (result: object) =>
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, result }));

test("an answer may stand by itself, in `data` or in `result`; a refusal is one in each", async () => {
  const answer = { drafts: [{ id: "d1", title_zh: "退手机" }] };
  const refusal = { ok: false, error: "Too many requests" };
  for (const place of [
    (held: object) => held,
    (data: object) => ({ data }),
    (result: object) => ({ result }),
  ]) {
    answerWith(place(answer));
    expect(await listDialogueDrafts("p1")).toMatchObject(answer.drafts);
    answerWith(place(refusal));
    await expect(listDialogueDrafts("p1")).rejects.toThrow(refusal.error);
  }
});
