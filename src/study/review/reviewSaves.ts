import { toast } from "sonner";
import { queryClient } from "@/api/queryClient";
import { QUERY_KEY_PREFIXES, queryKeys } from "@/api/queryKeys";
import { errorCode, errorStatus } from "@/api/serviceError";
import { sessionOwner } from "@/api/sessionOwner";
import { getCurrentLocale } from "@/i18n/locale";
import { readTime } from "@/i18n/readTime";
import { translate } from "@/i18n/translate";
import { createStore } from "@/platform/store";
import { dailyTasksQuery } from "@/study/api/growth";
import {
  appendRefillToDueQueue,
  applyScheduleDelta,
  removeReviewedWordFromQueueCache,
} from "@/study/api/reviewCache";
import { withReviewDeadline } from "@/study/api/reviewDeadline";
import { saveMissedSensesForWord } from "@/study/api/reviewProgress";
import {
  dashboardStatsQuery,
  dueReviewQueueQuery,
  scheduleProbeQuery,
  submitReviewResult,
  type ReviewSaveReply,
} from "@/study/api/reviewSchedule";
import { askBeforeUnload } from "@/ui/useLeaveGuard";
import { userWordProgressQuery } from "@/words/api/userProgress";
import { keepRatings, takeKeptRatings } from "./keptRatings";
import type { ReviewSaveEntry } from "./reviewItem";
import { classifyReviewSaveError, describeSaveFailure, isRefusedRating } from "./saveFailure";
import {
  beginSave,
  countMissedSenses,
  countRating,
  EMPTY_SAVE_QUEUE,
  endSave,
  isPending,
  isUnsaved,
  type SaveQueue,
} from "./saveQueue";

export type ReviewSaves = ReturnType<typeof createReviewSaves>;

/** Clear of the rating buttons: a press on a toast would be a lost rating. */
const TOAST_PLACE = { position: "top-center" } as const;

const DAY_MS = 24 * 60 * 60 * 1000;

const wordText = ({ item, saveId }: ReviewSaveEntry) => item.word.word || saveId;

/** A request takes a slow phone some milliseconds, and the next word comes first. */
const afterPaint = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve));
    // A hidden page paints nothing.
    setTimeout(resolve, 100);
  });

function createReviewSaves(email: string) {
  const queue = createStore(EMPTY_SAVE_QUEUE);
  let chain = Promise.resolve();
  let stopAsking: (() => void) | undefined;

  function update(next: SaveQueue): void {
    queue.set(next);
    stopAsking?.();
    stopAsking = isUnsaved(next) ? askBeforeUnload() : undefined;
  }

  const refresh = (queryKey: readonly unknown[]) =>
    void queryClient.invalidateQueries({ queryKey });

  function removeFromDueQueues(wordRef: string): void {
    const remove = () => removeReviewedWordFromQueueCache(queryClient, email, wordRef);
    remove();
    const dueQueue = dueReviewQueueQuery(email);
    if (queryClient.isFetching({ queryKey: dueQueue.queryKey }) === 0) return;
    // An answer that is still on its way was asked for before the save. This waits for that one.
    queryClient.fetchQuery({ ...dueQueue, staleTime: 0 }).then(remove, () => undefined);
  }

  /** After a day the word may be due anew: a rating from before its last review says nothing then. */
  async function isOvertaken({ ratedAt, item }: ReviewSaveEntry): Promise<boolean> {
    if (Date.now() - ratedAt < DAY_MS) return false;
    const query = { ...userWordProgressQuery(email, item.word.id), staleTime: 0 };
    const progress = await withReviewDeadline(queryClient.fetchQuery(query));
    return readTime(progress?.updated_date).getTime() > ratedAt;
  }

  async function submit(entry: ReviewSaveEntry, onStale: () => void): Promise<void> {
    const { item, missed } = entry;
    const { word } = item;
    // The day's numbers move with the words in the cache, and a refetch leaves those of a refill out.
    appendRefillToDueQueue(queryClient, email, { items: [{ word_ref: item.word_ref }] });
    const reply: ReviewSaveReply = (await isOvertaken(entry))
      ? { already_applied: true }
      : await submitReviewResult({
          user_email: email,
          review_run_id: entry.reviewRunId,
          word_ref: item.word_ref,
          word_id: word.id,
          word_text: word.word ?? "",
          rating: entry.finalRating,
          initial_rating: entry.finalRating,
          corrected: false,
          missed_sense_ids: missed.ids,
          missed_sense_slot_refs: missed.slotRefs,
        });
    if (reply.stale) {
      refresh(QUERY_KEY_PREFIXES.dueReviewQueue(email));
      toast.info(
        translate(getCurrentLocale(), "review.notice.staleReviewSkipped", {
          word: wordText(entry),
        }),
        TOAST_PLACE,
      );
      onStale();
      return;
    }
    if (reply.already_applied) {
      refresh(scheduleProbeQuery(email).queryKey);
      refresh(QUERY_KEY_PREFIXES.dueReviewQueue(email));
      refresh(dashboardStatsQuery(email).queryKey);
    } else {
      applyScheduleDelta(queryClient, email, reply.schedule_delta);
      // Before the senses: should they fail, the rating is accepted all the same.
      update(countRating(queue.get(), entry));
    }
    removeFromDueQueues(item.word_ref);
    if (missed.ids.length === 0) return;
    await saveMissedSensesForWord({
      email,
      word,
      senses: missed.senses,
      selectedSenseIds: missed.ids,
    });
    refresh(queryKeys.wordSenseProgress({ email, wordId: word.id }));
    update(countMissedSenses(queue.get(), entry));
  }

  /** What the next page has to send, should this one come to a sudden end. */
  const keepUnsaved = () => {
    const { failed, pending } = queue.get();
    keepRatings(email, [...failed, ...pending]);
  };

  /** `isOurs`: no other page sends it. */
  async function runReviewSave(
    entry: ReviewSaveEntry,
    onStale: () => void,
    isOurs: Promise<boolean>,
  ): Promise<void> {
    let isSettled = true;
    try {
      if (await isOurs) await submit(entry, onStale);
    } catch (error) {
      // What is refused a day later, too, would be told as failed at every start from then on.
      isSettled = isRefusedRating(error) && Date.now() - entry.ratedAt > DAY_MS;
      console.error("[review-save] failed to save review result in background", {
        saveId: entry.saveId,
        wordRef: entry.item.word_ref,
        status: errorStatus(error),
        code: errorCode(error),
        message: error instanceof Error ? error.message : String(error),
        reason: classifyReviewSaveError(error),
      });
      toast.error(
        translate(getCurrentLocale(), ...describeSaveFailure(error, wordText(entry))),
        TOAST_PLACE,
      );
    }
    update(endSave(queue.get(), entry.saveId, isSettled));
    keepUnsaved();
    // A dashboard that opened during the last saves shows numbers from before them.
    if (queue.get().pending.length > 0) return;
    refresh(dashboardStatsQuery(email).queryKey);
    refresh(dailyTasksQuery(email).queryKey);
  }

  function enqueueReviewSave(
    entry: ReviewSaveEntry,
    onStale = () => {},
    isOurs = Promise.resolve(true),
  ): void {
    const waitsAlready = isPending(queue.get(), entry.saveId);
    update(beginSave(queue.get(), entry));
    if (!waitsAlready) {
      chain = chain.then(afterPaint).then(() => runReviewSave(entry, onStale, isOurs));
    }
    void afterPaint().then(keepUnsaved);
  }

  for (const { entry, isOurs } of takeKeptRatings(email)) {
    enqueueReviewSave(entry, undefined, isOurs);
  }
  window.addEventListener("online", () => {
    // Sent now, they would count for whoever has signed in on this page since.
    if (sessionOwner() !== email) return;
    for (const entry of queue.get().failed) enqueueReviewSave(entry);
  });
  // Some browsers report only one of the two when a page is left for good.
  window.addEventListener("pagehide", keepUnsaved);
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "hidden") keepUnsaved();
  });

  return {
    subscribe: queue.subscribe,
    getQueue: queue.get,
    /** `onStale`: the word was not due any more, so the queue it came from was out of date. */
    enqueueReviewSave,
    /** Settles when everything that is pending now has succeeded or failed. */
    whenIdle: () => chain,
  };
}

const savesByEmail = new Map<string, ReviewSaves>();

/** The learner's saves under way. They outlive the page, so that leaving it loses no rating. */
export function getReviewSaves(email: string): ReviewSaves {
  const saves = savesByEmail.get(email) ?? createReviewSaves(email);
  savesByEmail.set(email, saves);
  return saves;
}
