import { expect, test } from "vitest";
import { withRowKeys } from "../api/senseRows";
import { findBlockedDeletions, readPayload, toJsonDraft, toStructuredDraft } from "./moduleDraft";

test("rows survive the way through JSON, whatever shape someone types", () => {
  const rows = withRowKeys([{ id: "s1", pos: "n", meaning_cn: "光", frequency_rank: 1 }]);
  const json = toJsonDraft(rows);
  expect(readPayload(json)?.value).toEqual([
    { id: "s1", pos: "n", meaning_cn: "光", frequency_rank: 1 },
  ]);

  const typed = toStructuredDraft(
    '[null, {"pos": 5, "meaning_cn": {}, "estimated_frequency_percent": "12.5", "note": 1}]',
  );
  const blank = { pos: "", meaning_cn: "", meaning_en: "", estimated_frequency_percent: null };
  expect(typed && readPayload(typed)?.value).toEqual([
    blank,
    { ...blank, pos: "5", estimated_frequency_percent: 12.5 },
  ]);
  for (const text of ["", "[", "null", "{}"]) expect(toStructuredDraft(text), text).toBeNull();
});

test("a stored sense goes only when it is known to be out of use", () => {
  const stored = withRowKeys([{ id: "used" }, { id: "free" }, { id: "kept" }]);
  const blocked = (usage: Parameters<typeof findBlockedDeletions>[1]) =>
    findBlockedDeletions(stored, usage, [{ id: "kept" }, null]).map(({ id }) => id);
  expect(blocked({ used: { total: 2 }, free: { total: 0 }, kept: { total: 9 } })).toEqual(["used"]);
  expect(blocked(null)).toEqual(["used", "free"]);
});
