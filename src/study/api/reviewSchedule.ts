import { queryOptions } from "@tanstack/react-query";
import { CACHE_STALE_TIMES, queryKeys } from "@/api/queryKeys";
import { maybe } from "@/api/readLike";
import { callService, unwrapServiceReply } from "@/api/serviceReply";
import { wordV2, type WordV2 } from "@/words/api/records";
import { withReviewDeadline } from "./reviewDeadline";

export const REVIEW_QUEUE_CONFIG = { initialCount: 10, refillSize: 20, lowWatermark: 10 } as const;

/** Every forecast is cut from one request of this length. */
export const SCHEDULE_PROBE_WINDOW_DAYS = 61;

export type ReviewRating = 1 | 2 | 3 | 4;

const dueReviewQueue = {
  items: [{ word_ref: "", ...maybe({ bucket: "" }) }],
  /** The words of the items, by `ref`. */
  cards: [wordV2 as WordV2],
  active_due_word_refs: [""],
  /** May exceed the number of items. */
  active_due_count: 0,
  overdue_count: 0,
  today_count: 0,
  reviewed_today_count: 0,
};
export type DueReviewQueue = typeof dueReviewQueue;

const scheduleDay = {
  /** 0 is today. */
  day_offset: 0,
  count: 0,
  ...maybe({ date: "", label: "" }),
};
export type ScheduleDay = typeof scheduleDay;

const scheduleProbe = { date_counts: [scheduleDay], active_due_count: 0 };
export type ScheduleProbe = typeof scheduleProbe;

const scheduleDelta = maybe({
  date_count_deltas: [{ day_offset: 0, delta: 0 }],
  active_due_count_delta: 0,
});
export type ScheduleDelta = typeof scheduleDelta;

export interface ReviewResultSubmission {
  user_email: string;
  review_run_id: string;
  word_ref: string;
  word_id: string;
  word_text: string;
  rating: ReviewRating;
  initial_rating: ReviewRating;
  corrected: boolean;
  missed_sense_ids: readonly string[];
  missed_sense_slot_refs: string;
}

export interface ReviewSaveReply {
  /** The word was not due any more. */
  stale?: boolean;
  /** This very result had arrived before. */
  already_applied?: boolean;
  schedule_delta?: ScheduleDelta | null;
}

const reviewSaveReply: ReviewSaveReply = { schedule_delta: scheduleDelta };

const dashboardStats = {
  due_today_count: 0,
  mastered_count: 0,
  waiting_count: 0,
  total_words_in_plan: 0,
};
export type DashboardStats = typeof dashboardStats;

async function callReviewScheduleService<T extends object>(
  action: string,
  fields: object,
  example?: T,
): Promise<Partial<T>> {
  const call = callService("reviewScheduleService", { action, ...fields }, example);
  return unwrapServiceReply(await withReviewDeadline(call), example);
}

export const getActiveDueQueue = (userEmail: string, excludeWordRefs?: readonly string[]) =>
  callReviewScheduleService(
    "getActiveDueQueue",
    {
      user_email: userEmail,
      include_words: true,
      limit: excludeWordRefs ? REVIEW_QUEUE_CONFIG.refillSize : REVIEW_QUEUE_CONFIG.initialCount,
      exclude_word_refs: excludeWordRefs,
    },
    dueReviewQueue,
  );

const getScheduleProbe = (userEmail: string) =>
  callReviewScheduleService(
    "getScheduleProbe",
    { user_email: userEmail, window_days: SCHEDULE_PROBE_WINDOW_DAYS },
    scheduleProbe,
  );

const getDashboardStats = (userEmail: string) =>
  callReviewScheduleService("getDashboardStats", { user_email: userEmail }, dashboardStats);

export const submitReviewResult = (submission: ReviewResultSubmission) =>
  callReviewScheduleService("submitReviewResult", submission, reviewSaveReply);

/** The page may have been left open overnight. */
const READ_ON_RETURN = { refetchOnWindowFocus: true };

export const dueReviewQueueQuery = (email: string) =>
  queryOptions({
    queryKey: queryKeys.dueReviewQueue(email),
    queryFn: () => getActiveDueQueue(email),
    staleTime: CACHE_STALE_TIMES.dueReviewQueue,
    ...READ_ON_RETURN,
    // Comparing every card anew with each saved rating takes longer than drawing the next one.
    structuralSharing: false,
  });

export const scheduleProbeQuery = (email: string) =>
  queryOptions({
    queryKey: ["review-schedule-probe", email],
    queryFn: () => getScheduleProbe(email),
    staleTime: CACHE_STALE_TIMES.reviewScheduleProbe,
    ...READ_ON_RETURN,
  });

export const dashboardStatsQuery = (email: string) =>
  queryOptions({
    queryKey: ["dashboard-stats", email],
    queryFn: () => getDashboardStats(email),
  });
