/*
 * Runs the import queue against mocked sense calls and a fake clock, and checks how it waits,
 * retries, skips and pauses. Each test sets what the calls answer, starts a run and, where it has
 * to wait, moves the timers before awaiting the result. Progress reports are collected in a shared
 * list, because the seconds of a cooldown show nowhere else.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { RequestError } from "@/api/request";
import * as senses from "../api/wordSenses";
import { type QueueControl, runImportQueue, type WordSenseImportProgress } from "./importQueue";
import type { SenseEntry } from "./importRecords";

vi.mock("../api/wordSenses");
const createSense = vi.mocked(senses.createSense);
const hasSameSense = vi.mocked(senses.hasSameSense);

const entries = (count: number): SenseEntry[] =>
  Array.from({ length: count }, (_, index) => ({
    code: String(index + 1),
    payload: {
      word_id: `w${index}`,
      word: `word${index}`,
      pos: "n",
      meaning_cn: "义",
      meaning_en: "sense",
      frequency_rank: 1,
      frequency_level: "core",
      source: "batch_import",
      batch_id: "b",
    },
  }));

let reports: WordSenseImportProgress[];
let halt: ReturnType<QueueControl["haltAsked"]>;

/**
 * Reads halt at each question, so a test can ask for a pause while the run is under way.
 */
const run = (count: number) =>
  runImportQueue(
    { mode: "safe_append", startedAt: new Date(), entries: entries(count) },
    { report: (progress) => reports.push(progress), haltAsked: () => halt },
  );

beforeEach(() => {
  vi.useFakeTimers();
  reports = [];
  halt = null;
  // The reset also drops answers that an earlier test has queued or set for good.
  hasSameSense.mockReset().mockResolvedValue(false);
  createSense.mockReset().mockResolvedValue({ id: "s" } as never);
});
afterEach(() => vi.useRealTimers());

test("a limit that stays is waited for four times, longer each time", async () => {
  createSense.mockRejectedValue(new Error("Rate limit exceeded"));
  const ended = run(1);
  await vi.runAllTimersAsync();
  const result = await ended;
  const waits = reports.filter(({ cooldown_remaining }) => cooldown_remaining > 0);
  // One report for each second of the four cooldowns, 110 in all. The five calls are the first
  // attempt and four retries.
  expect(waits).toHaveLength(5 + 15 + 30 + 60);
  expect(createSense).toHaveBeenCalledTimes(5);
  expect(result).toMatchObject({ queue_status: "failed", retry_count_total: 4 });
  expect(result.failedRows[0]).toMatchObject({ error_type: "rate_limit", retry_count: 4 });
});

test("a cooldown out of sight, where timers are late, takes no longer than in sight", async () => {
  createSense.mockRejectedValueOnce(new RequestError("Slow down", 429, null));
  const ended = run(1);
  await vi.advanceTimersByTimeAsync(1000);
  // Moves the clock without firing timers. The cooldown of 5 seconds has reported 5 and 4 by now;
  // the next timer finds its end long past, so there is no third report.
  vi.setSystemTime(Date.now() + 60_000);
  await vi.runAllTimersAsync();
  expect((await ended).importedRows).toHaveLength(1);
  expect(reports.filter(({ cooldown_remaining }) => cooldown_remaining > 0)).toHaveLength(2);
});

test("a sense that landed after its time was up is not written twice", async () => {
  // Never settles, so the deadline ends the first attempt. That attempt does not look for the
  // sense, as the run leaves looksFirst out; the retry looks, finds it and skips.
  createSense.mockReturnValue(new Promise(() => undefined));
  hasSameSense.mockResolvedValue(true);
  const ended = run(1);
  await vi.runAllTimersAsync();
  const { skippedRows, queue_status } = await ended;
  expect(createSense).toHaveBeenCalledOnce();
  expect(skippedRows[0]?.skip_reason).toBe("already_exists_same_sense");
  expect(queue_status).toBe("completed");
});

test("ten failures in a row pause the queue behind the tenth; a pause in a cooldown before its sense", async () => {
  createSense.mockRejectedValue(new Error("validation failed"));
  // Needs no timers, since a validation error is not retried and so brings no cooldown.
  const failing = await run(12);
  expect(failing.queue_status).toBe("paused");
  expect(failing.failedRows).toHaveLength(10);
  expect(failing.unprocessedRows.map(({ code }) => code)).toEqual(["11", "12"]);

  createSense.mockResolvedValueOnce({ id: "s" } as never).mockRejectedValue(new Error("429"));
  const ended = run(3);
  // The first sense is written and the second is in its cooldown of 5 seconds. The pause is
  // noticed at the next second, and the second sense stays unprocessed instead of failed.
  await vi.advanceTimersByTimeAsync(2000);
  halt = "paused";
  await vi.runAllTimersAsync();
  const paused = await ended;
  expect(paused.importedRows).toHaveLength(1);
  expect(paused.unprocessedRows.map(({ code }) => code)).toEqual(["2", "3"]);
});
