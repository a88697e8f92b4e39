// @vitest-environment jsdom
import { QueryClient, QueryObserver } from "@tanstack/react-query";
import { expect, test, vi } from "vitest";
import { queryClient } from "@/api/queryClient";
import { RequestError } from "@/api/request";
import { readSessionReport, type ReportVariant, type SessionReport } from "../api/sessionReport";
import { formatSessionDuration } from "./formatSessionDuration";
import { reportScoresOf } from "./reportScores";
import { sessionReportQuery } from "./sessionReportQuery";

/** Asks for a report whose fetches end as told, and says how often it was asked for and when it stood. */
async function load(variant: ReportVariant, outcomes: readonly (SessionReport | Error)[]) {
  // With the clock starting at 0, Date.now() is the time waited: two provisional answers cost 1000
  // + 2000 = 3000 ms.
  vi.useFakeTimers({ now: 0 });
  let fetches = 0;
  const fetchReport = async () => {
    // The last outcome repeats for all later fetches, so a list of one provisional report answers
    // five times.
    const outcome = outcomes[Math.min(fetches, outcomes.length - 1)]!;
    fetches += 1;
    if (outcome instanceof Error) throw outcome;
    return Promise.resolve(outcome);
  };
  let shownAt: number | null = null;
  const query = sessionReportQuery("run", variant, fetchReport);
  // A client of its own for each case, so no cached report or fetch count leaks from one row into
  // the next.
  const observer = new QueryObserver(new QueryClient(), query);
  // Subscribing is what starts the first fetch; the observer alone would stay idle.
  const stop = observer.subscribe(({ data, error }) => {
    // Only null is replaced, so the first settled moment stays, even when it is 0.
    if (error || (data && data.nextInMs === undefined)) shownAt ??= Date.now();
  });
  // Far beyond the 15 seconds that all the delays add up to, so a sixth fetch would be noticed.
  await vi.advanceTimersByTimeAsync(60_000);
  const { data, error } = observer.getCurrentResult();
  stop();
  // The error is looked at first because a failed refetch still carries the provisional data from
  // before.
  return { fetches, shownAt, outcome: error ? "failed" : data?.report };
}

const provisional: SessionReport = { stats: { provisional: true } };
const final: SessionReport = { stats: { turn_count: 3 } };
const refused = (status: number) => new RequestError("refused", status, null);

// Columns: name, variant, outcomes, then the expected number of fetches, the time in ms and the
// result. The row that is never counted uses up 1000 + 2000 + 4000 + 8000 = 15,000 ms.
test.each([
  ["live talk that is soon counted", "rtv", [provisional, provisional, final], 3, 3000, final],
  ["live talk that is never counted", "rtv", [provisional], 5, 15_000, provisional],
  ["live talk without a report", "rtv", [refused(409)], 1, 0, null],
  ["a failure while waiting", "rtv", [provisional, refused(500)], 2, 1000, "failed"],
  ["a tutor's report stands at once", "vtt", [provisional], 1, 0, provisional],
  ["a tutor's report is missed", "vtt", [refused(404)], 1, 0, "failed"],
] as const)("%s", async (_, variant, outcomes, fetches, shownAt, outcome) => {
  expect(await load(variant, outcomes)).toEqual({ fetches, shownAt, outcome });
});

test("the first report takes as long as the AI needs to assess the talk; none is not one of zeros", async () => {
  vi.useFakeTimers();
  const assess = async () => {
    await new Promise((resolve) => setTimeout(resolve, 60_000));
    return final;
  };
  // Goes through the app's own client, so its defaults take part; the 60 seconds lie within the
  // query's deadline of 120.
  const asked = queryClient.fetchQuery(sessionReportQuery("run", "vtt", assess));
  // Both must run together: awaited alone, the fetch would never end, as the faked time stands
  // still.
  await Promise.all([
    expect(asked).resolves.toMatchObject({ report: final }),
    vi.advanceTimersByTimeAsync(60_000),
  ]);
  expect(() => readSessionReport(null)).toThrow(RequestError);
});

test("whoever has listened knows better, and no score is not a zero", () => {
  const report: SessionReport = {
    evaluation: { scores: { pronunciation: 3, fluency: 2, vocabulary: null } },
    stats: { audio_impression: { scores: { intonation: 5, pronunciation: 4 } } },
  };
  // The order is that of the dimension list, not of the report. Accuracy and engagement are named
  // by neither source and drop out, while the null for vocabulary stays.
  expect(reportScoresOf(report).map(({ dimension, score }) => [dimension, score])).toEqual([
    ["fluency", 2],
    ["vocabulary", null],
    ["pronunciation", 4],
    ["intonation", 5],
  ]);
  // 3725 is 62 × 60 + 5. 59.6 is rounded before it is split, which gives "1:00" and not "0:60".
  expect([3725, 5, 59.6, -3, null].map(formatSessionDuration)).toEqual([
    "62:05",
    "0:05",
    "1:00",
    "0:00",
    "0:00",
  ]);
});
