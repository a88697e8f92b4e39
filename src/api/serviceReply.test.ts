import { expect, test, vi } from "vitest";
import { callForReport } from "./serviceReply";

const REPORT = { found: false, errors: [""], checked: 0 };
const answerWith = (result: object) =>
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, result }));

test("a report that something is not in order is no refusal", async () => {
  for (const findings of [{ errors: ["No title"] }, { found: false, errors: [] }]) {
    const data = { ok: false, ...findings };
    for (const reply of [data, { data }, { ok: false, data }]) {
      answerWith(reply);
      expect(await callForReport("check", {}, REPORT)).toMatchObject(findings);
    }
  }
  for (const rest of [{}, { errors: [], checked: 12 }, { data: { reason: "role" } }]) {
    answerWith({ ok: false, error: "Forbidden", ...rest });
    await expect(callForReport("check", {}, REPORT)).rejects.toThrow("Forbidden");
  }
});
