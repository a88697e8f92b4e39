import { QueryClient } from "@tanstack/react-query";
import { expect, test } from "vitest";
import { appendRefillToDueQueue, applyScheduleDelta, removeWordFromDueQueue } from "./reviewCache";
import { dueReviewQueueQuery, scheduleProbeQuery, type DueReviewQueue } from "./reviewSchedule";

const email = "learner@example.com";
const card = (ref: string) => ({ id: `id-${ref}`, ref });

const queue = {
  items: [
    { word_ref: "late", bucket: "overdue" },
    { word_ref: "now", bucket: "today" },
  ],
  cards: [card("late"), card("now"), card("other")],
  active_due_word_refs: ["late", "now"],
  active_due_count: 12,
  overdue_count: 1,
  today_count: 11,
  reviewed_today_count: 4,
} satisfies DueReviewQueue;

const counts = (changed: Partial<DueReviewQueue>) => ({
  active_due_count: 12,
  overdue_count: 1,
  today_count: 11,
  reviewed_today_count: 4,
  ...changed,
});

test.each([
  ["late", counts({ active_due_count: 11, overdue_count: 0, reviewed_today_count: 5 }), "now"],
  ["now", counts({ active_due_count: 11, today_count: 10, reviewed_today_count: 5 }), "late"],
])("a reviewed word (%s) moves one counter of its bucket", (ref, expected, left) => {
  expect(removeWordFromDueQueue(queue, ref)).toEqual({
    items: queue.items.filter((item) => item.word_ref === left),
    cards: [card(left), card("other")].toSorted((a, b) => Number(a.ref > b.ref)),
    active_due_word_refs: [left],
    ...expected,
  });
});

test("removing changes nothing for an unknown word, and no counter falls below zero", () => {
  expect(removeWordFromDueQueue(queue, "other")).toBe(queue);
  expect(removeWordFromDueQueue({ items: [{ word_ref: "only" }] }, "only")).toMatchObject({
    active_due_count: 0,
    today_count: 0,
    reviewed_today_count: 1,
  });
});

test("a refill appends the new words only, and is ignored when it brings none", () => {
  const client = new QueryClient();
  const { queryKey } = dueReviewQueueQuery(email);
  const refill = (...refs: string[]) => ({
    items: refs.map((word_ref) => ({ word_ref })),
    cards: refs.map(card),
  });
  appendRefillToDueQueue(client, email, refill("new"));
  expect(client.getQueryData(queryKey)).toBeUndefined();

  client.setQueryData(queryKey, queue);
  appendRefillToDueQueue(client, email, refill("now"));
  expect(client.getQueryData(queryKey)).toEqual(queue);
  appendRefillToDueQueue(client, email, refill("now", "new"));
  expect(client.getQueryData(queryKey)).toEqual({
    ...queue,
    items: [...queue.items, { word_ref: "new" }],
    cards: [...queue.cards, card("now"), card("new")],
    active_due_word_refs: ["late", "now", "new"],
  });
});

test.each([
  {
    name: "moves a word to a day that had none",
    delta: {
      date_count_deltas: [
        { day_offset: 0, delta: -1 },
        { day_offset: 3, delta: 1 },
      ],
      active_due_count_delta: -1,
    },
    counts: { 0: 1, 1: 1, 3: 1 },
    due: 1,
  },
  {
    name: "drops a day that gets empty and never counts below zero",
    delta: { date_count_deltas: [{ day_offset: 1, delta: -1 }], active_due_count_delta: -9 },
    counts: { 0: 2 },
    due: 0,
  },
  {
    name: "does nothing without days",
    delta: { date_count_deltas: [], active_due_count_delta: -1 },
    counts: { 0: 2, 1: 1 },
    due: 2,
  },
])("a schedule delta $name", ({ delta, counts: expected, due }) => {
  const client = new QueryClient();
  const { queryKey } = scheduleProbeQuery(email);
  client.setQueryData(queryKey, {
    date_counts: [
      { day_offset: 0, count: 2 },
      { day_offset: 1, count: 1 },
    ],
    active_due_count: 2,
  });
  applyScheduleDelta(client, email, delta);
  const probe = client.getQueryData(queryKey);
  const days = probe?.date_counts?.map((day) => [day.day_offset, day.count]);
  expect(Object.fromEntries(days ?? [])).toEqual(expected);
  expect(probe?.active_due_count).toBe(due);
});
