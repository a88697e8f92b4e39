import { queryOptions } from "@tanstack/react-query";
import { CACHE_STALE_TIMES, queryKeys } from "@/api/queryKeys";
import { callService, unwrapServiceReply } from "@/api/serviceReply";
import type { WordV2 } from "@/words/api/records";
import { withDeadline } from "./reviewDeadline";

export const REVIEW_QUEUE_CONFIG = { initialCount: 10, refillSize: 20, lowWatermark: 10 } as const;

/** Every forecast is cut from one request of this length. */
export const SCHEDULE_PROBE_WINDOW_DAYS = 61;

export type ReviewRating = 1 | 2 | 3 | 4;

export interface DueReviewQueue {
  items: { word_ref: string; bucket?: string }[];
  /** The words of the items, by `ref`. */
  cards: WordV2[];
  active_due_word_refs: string[];
  /** May exceed the number of items. */
  active_due_count: number;
  overdue_count: number;
  today_count: number;
  reviewed_today_count: number;
}

export interface ScheduleDay {
  /** 0 is today. */
  day_offset: number;
  count: number;
  date?: string;
  label?: string;
}

export interface ScheduleProbe {
  date_counts: ScheduleDay[];
  active_due_count: number;
}

export interface ScheduleDelta {
  date_count_deltas?: { day_offset: number; delta: number }[];
  active_due_count_delta?: number;
}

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
  schedule_delta?: ScheduleDelta;
}

export interface DashboardStats {
  due_today_count: number;
  mastered_count: number;
  waiting_count: number;
  total_words_in_plan: number;
}

async function callReviewScheduleService<T extends object>(
  action: string,
  fields: object,
): Promise<Partial<T>> {
  const body = await withDeadline(callService("reviewScheduleService", { action, ...fields }));
  return unwrapServiceReply<T>(body);
}

export const getActiveDueQueue = (userEmail: string, excludeWordRefs?: readonly string[]) =>
  callReviewScheduleService<DueReviewQueue>("getActiveDueQueue", {
    user_email: userEmail,
    include_words: true,
    limit: excludeWordRefs ? REVIEW_QUEUE_CONFIG.refillSize : REVIEW_QUEUE_CONFIG.initialCount,
    exclude_word_refs: excludeWordRefs,
  });

const getScheduleProbe = (userEmail: string) =>
  callReviewScheduleService<ScheduleProbe>("getScheduleProbe", {
    user_email: userEmail,
    window_days: SCHEDULE_PROBE_WINDOW_DAYS,
  });

const getDashboardStats = (userEmail: string) =>
  callReviewScheduleService<DashboardStats>("getDashboardStats", { user_email: userEmail });

export const submitReviewResult = (submission: ReviewResultSubmission) =>
  callReviewScheduleService<ReviewSaveReply>("submitReviewResult", submission);

export const dueReviewQueueQuery = (email: string) =>
  queryOptions({
    queryKey: queryKeys.dueReviewQueue(email),
    queryFn: () => getActiveDueQueue(email),
    staleTime: CACHE_STALE_TIMES.dueReviewQueue,
    // Comparing every card anew with each saved rating takes longer than drawing the next one.
    structuralSharing: false,
  });

export const scheduleProbeQuery = (email: string) =>
  queryOptions({
    queryKey: ["review-schedule-probe", email],
    queryFn: () => getScheduleProbe(email),
    staleTime: CACHE_STALE_TIMES.reviewScheduleProbe,
  });

export const dashboardStatsQuery = (email: string) =>
  queryOptions({
    queryKey: ["dashboard-stats", email],
    queryFn: () => getDashboardStats(email),
  });
