import { expect, test } from "vitest";
import { previewOf } from "./createCustomDialogueClient";
import { withTake } from "./followAlongRun";
import { lineAt, passageLines } from "./passageLines";

test("the model voice points to the sentence that it reads, and to none in a pause", () => {
  const lines = passageLines(
    {
      id: "p1",
      sentences: [
        { id: "a", global_ordinal: 1, start_ms: 0, end_ms: 900 },
        { id: "b", global_ordinal: 2, start_ms: 1100, end_ms: 2000 },
        { id: "untimed", global_ordinal: 3, start_ms: null, end_ms: 3000 },
      ],
    },
    [{ sentence_ordinal: 2, score: 80 }, { sentence_ordinal: 9 }],
  );
  const heard = [0, 0.9, 1.1, 1.999, 2, 2.5].map((seconds) => lineAt(lines, seconds)?.id);
  expect(heard).toEqual(["a", undefined, "b", "b", undefined, undefined]);
  // A best score counts without its assessment, too.
  expect(lines.map(({ best }) => best)).toEqual([0, 80, 0]);
});

test("the best take of a line stays, and gives way to one that is as good", () => {
  const take = (pronunciation: number | null) => ({ ok: true, scores: { pronunciation } });
  const best = { t1: { assessment: take(82), score: 82 } };
  expect(withTake(best, "t1", take(70))).toBe(best);
  const again = take(82);
  expect(withTake(best, "t1", again).t1?.assessment).toBe(again);
  expect(withTake({}, "t1", take(null)).t1?.score).toBe(0);
});

test("a role is one, however its name is spaced", () => {
  const turn = (speaker_role: string) => ({ id: speaker_role, speaker_role });
  const preview = previewOf({ id: "d1", turns: [turn("Anna"), turn(" Anna"), turn("Ben")] });
  expect(preview.roles?.map(({ role_key }) => role_key)).toEqual(["Anna", "Ben"]);
  expect(preview.turn_counts).toEqual({ Anna: 2, Ben: 1 });
  expect(preview.total_turns).toBe(3);
});
