import { QueryClient } from "@tanstack/react-query";
import { expect, test, vi } from "vitest";
import { customFollowAlongClient } from "../api/followAlong";
import { previewOf } from "./createCustomDialogueClient";
import { followAlongRunQuery, turnLines, turnTakeWrite, withTake } from "./followAlongRun";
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

test("a take that is scored late counts for its own dialogue, not for the next one", async () => {
  const assessment = { ok: true, scores: { pronunciation: 90 } };
  vi.stubGlobal("fetch", async () => Response.json({ ok: true, round_id: "r1", assessment }));
  const client = customFollowAlongClient("d1");
  const queries = new QueryClient();
  const open = (visit: string, text: string) => {
    const run = { runToken: visit, title: "", turns: [{ turn_id: "t1", text }], bests: {} };
    queries.setQueryData(followAlongRunQuery(client, visit).queryKey, run);
    return run;
  };
  const [line] = turnLines(open("left", "Good morning.").turns, {});
  open("again", "Good morning.");
  open("another", "Where is the station?");
  const recording = { blob: new Blob(), durationMs: 900, wallClockMs: 900, rms: 1, sampleRate: 1 };
  const { mutationFn } = turnTakeWrite(client, "left");
  await mutationFn?.({ line: line!, recording }, { client: queries, meta: undefined });

  const bestOf = (visit: string) =>
    queries.getQueryData(followAlongRunQuery(client, visit).queryKey)?.bests["t1"]?.score;
  expect(["left", "again", "another"].map(bestOf)).toEqual([90, 90, undefined]);
});

test("a role is one, however its name is spaced", () => {
  const turn = (speaker_role: string) => ({ id: speaker_role, speaker_role });
  const preview = previewOf({ id: "d1", turns: [turn("Anna"), turn(" Anna"), turn("Ben")] });
  expect(preview.roles?.map(({ role_key }) => role_key)).toEqual(["Anna", "Ben"]);
  expect(preview.turn_counts).toEqual({ Anna: 2, Ben: 1 });
  expect(preview.total_turns).toBe(3);
});
