import type { QueryClient } from "@tanstack/react-query";
import { format, addDays, startOfToday } from "date-fns";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import {
  dueReviewQueueQuery,
  scheduleProbeQuery,
  type DueReviewQueue,
  type ScheduleDay,
  type ScheduleDelta,
} from "./reviewSchedule";

/** Replies and restored caches may lack any field. */
type CachedQueue = Partial<DueReviewQueue>;

const oneLess = (count: number | undefined) => Math.max(0, (count ?? 0) - 1);

export function removeWordFromDueQueue<T extends CachedQueue | undefined>(
  queue: T,
  wordRef: string,
): T {
  const removed = queue?.items?.find((item) => item.word_ref === wordRef);
  if (!queue || !removed) return queue;
  const counter = removed.bucket === "overdue" ? "overdue_count" : "today_count";
  return {
    ...queue,
    items: queue.items?.filter((item) => item !== removed),
    cards: (queue.cards ?? []).filter((card) => card.ref !== wordRef),
    active_due_word_refs: (queue.active_due_word_refs ?? []).filter((ref) => ref !== wordRef),
    active_due_count: oneLess(queue.active_due_count),
    [counter]: oneLess(queue[counter]),
    reviewed_today_count: Number(queue.reviewed_today_count ?? 0) + 1,
  };
}

export function removeReviewedWordFromQueueCache(
  client: QueryClient,
  email: string,
  wordRef: string,
): void {
  if (!email || !wordRef) return;
  client.setQueriesData<CachedQueue>(
    { queryKey: QUERY_KEY_PREFIXES.dueReviewQueue(email) },
    (queue) => removeWordFromDueQueue(queue, wordRef),
  );
}

export function appendRefillToDueQueue(
  client: QueryClient,
  email: string,
  refill: CachedQueue,
): void {
  const { queryKey } = dueReviewQueueQuery(email);
  const queue = client.getQueryData(queryKey);
  const known = queue?.active_due_word_refs ?? [];
  const added = (refill.items ?? []).filter((item) => !known.includes(item.word_ref));
  if (!queue || added.length === 0) return;
  client.setQueryData(queryKey, {
    ...queue,
    items: [...(queue.items ?? []), ...added],
    cards: [...(queue.cards ?? []), ...(refill.cards ?? [])],
    active_due_word_refs: [...known, ...added.map((item) => item.word_ref)],
  });
}

/** A day that the forecast did not have yet, as the backend writes its own. */
const newDay = (day_offset: number) => ({
  day_offset,
  date: format(addDays(startOfToday(), day_offset), "yyyy-MM-dd"),
  label: day_offset === 0 ? "今天" : `${day_offset}天后`,
});

export function applyScheduleDelta(
  client: QueryClient,
  email: string,
  delta: ScheduleDelta | null | undefined,
): void {
  const changes = delta?.date_count_deltas ?? [];
  if (changes.length === 0) return;
  client.setQueryData(scheduleProbeQuery(email).queryKey, (probe) => {
    if (!probe) return undefined;
    const days = new Map((probe.date_counts ?? []).map((day) => [day.day_offset, day]));
    for (const { day_offset, delta: change } of changes) {
      const day: Partial<ScheduleDay> | undefined = days.get(day_offset);
      const count = (day?.count ?? 0) + change;
      if (count > 0) days.set(day_offset, { ...(day ?? newDay(day_offset)), day_offset, count });
      else days.delete(day_offset);
    }
    return {
      ...probe,
      date_counts: [...days.values()].toSorted((a, b) => a.day_offset - b.day_offset),
      active_due_count: Math.max(
        0,
        (probe.active_due_count ?? 0) + (delta?.active_due_count_delta ?? 0),
      ),
    };
  });
}
