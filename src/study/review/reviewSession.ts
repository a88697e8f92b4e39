import { queryClient } from "@/api/queryClient";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { getCurrentLocale, type Locale } from "@/i18n/locale";
import { newTimedId } from "@/platform/ids";
import { createStore } from "@/platform/store";
import { appendRefillToDueQueue } from "@/study/api/reviewCache";
import {
  dueReviewQueueQuery,
  getActiveDueQueue,
  type DueReviewQueue,
  type ReviewRating,
} from "@/study/api/reviewSchedule";
import { createRequestGenerationGuard } from "@/study/queue/requestGenerationGuard";
import {
  NO_MISSED_SENSES,
  readReviewItems,
  type MissedSenses,
  type ReviewItem,
  type ReviewSaveEntry,
} from "./reviewItem";
import {
  advance,
  appendItems,
  currentItem,
  dropAhead,
  dropRest,
  isExhausted,
  startRound,
  type ReviewRound,
} from "./reviewRound";
import type { ReviewSaves } from "./reviewSaves";
import { isPending } from "./saveQueue";
import { seedWordCache } from "./seedWordCache";

export type ReviewSession = ReturnType<typeof createReviewSession>;

const newReviewRunId = () => newTimedId("review_");

/** The rounds of one visit to the review page. Each press names its word, so a late one does nothing. */
export function createReviewSession(email: string, saves: ReviewSaves) {
  const store = createStore(startRound(newReviewRunId()));
  let locale = getCurrentLocale();
  let isRefilling = false;
  /** The words ahead may not be due any more: the next refill takes their place. */
  let isOutdated = false;
  let refreshesWhenSaved = false;
  const guard = createRequestGenerationGuard();

  const update = (next: ReviewRound) => next !== store.get() && store.set(next);

  const refreshDueQueue = () =>
    void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.dueReviewQueue(email) });

  /** What the backend calls due before the last saves have arrived still holds their words. */
  function refreshWhenSaved(): void {
    if (refreshesWhenSaved) return;
    refreshesWhenSaved = true;
    void saves.whenIdle().then(() => {
      refreshesWhenSaved = false;
      refreshDueQueue();
    });
  }

  /** Leaves out words whose rating is on its way, such as those of the last visit. */
  const readNewItems = (queue: Partial<DueReviewQueue> | undefined): ReviewItem[] =>
    readReviewItems(queue).filter((item) => !isPending(saves.getQueue(), item.word_ref));

  function addItems(items: readonly ReviewItem[]): void {
    update(appendItems(store.get(), items));
    void seedWordCache(items);
  }

  /** All words of the round are rated, so the due ones beyond those still unsaved are unseen. */
  function hasUnseenWords(): boolean {
    const queue = queryClient.getQueryData(dueReviewQueueQuery(email).queryKey);
    const { pending, failed } = saves.getQueue();
    return (queue?.active_due_count ?? 0) > pending.length + failed.length;
  }

  function completeRound(): void {
    update({ ...store.get(), complete: true });
    refreshDueQueue();
    refreshWhenSaved();
  }

  async function refillDueQueue(): Promise<void> {
    const token = guard.capture();
    const replacesRest = isOutdated;
    isOutdated = false;
    isRefilling = true;
    const excluded = [
      ...(replacesRest ? dropRest(store.get()) : store.get()).items.map((item) => item.word_ref),
      // Still due for the backend, though rated in an earlier round.
      ...saves.getQueue().pending.map((entry) => entry.saveId),
    ];
    try {
      const reply = await getActiveDueQueue(email, [...new Set(excluded)]);
      if (guard.isCurrent(token)) {
        if (replacesRest) update(dropRest(store.get()));
        addItems(readNewItems(reply));
        appendRefillToDueQueue(queryClient, email, reply);
      }
    } catch (error) {
      if (guard.isCurrent(token)) {
        console.error("[review-queue] failed to refill due queue", error);
      }
    }
    isRefilling = false;
    const isAtEnd = isExhausted(store.get());
    if (isOutdated || (isAtEnd && !guard.isCurrent(token))) void refillDueQueue();
    else if (isAtEnd) completeRound();
  }

  function replaceRest(): void {
    if (store.get().complete) return;
    isOutdated = true;
    if (!isRefilling) void refillDueQueue();
  }

  /** Goes on when no word is left: with unseen ones, or to the end of the round. */
  function settleRound(): void {
    if (!isExhausted(store.get())) return;
    if (!hasUnseenWords()) completeRound();
    else if (!isRefilling) void refillDueQueue();
  }

  function rateAndAdvance(item: ReviewItem, finalRating: ReviewRating, missed: MissedSenses): void {
    const next = advance(store.get(), isRefilling);
    update(next.round);
    const entry = {
      saveId: item.word_ref,
      item,
      finalRating,
      missed,
      reviewRunId: next.round.runId,
      ratedAt: Date.now(),
    };
    saves.enqueueReviewSave(entry, replaceRest);
    if (next.refill && !isExhausted(store.get())) void refillDueQueue();
    else settleRound();
  }

  return {
    subscribe: store.subscribe,
    getRound: store.get,

    /** The words come anew, in the language of the screens. */
    changeLocale: (next: Locale): void => {
      if (next === locale) return;
      locale = next;
      guard.invalidate();
      const round = store.get();
      update({
        ...round,
        refillArmed: true,
        ...(round.complete ? {} : { items: [], index: 0, sheet: null }),
      });
    },

    /** Fills an empty round. */
    offerWords: (queue: Partial<DueReviewQueue> | undefined): void => {
      const { complete, items: known } = store.get();
      if (complete || known.length > 0) return;
      const items = readNewItems(queue);
      addItems(items);
      if (items.length === 0 && saves.getQueue().pending.length > 0) refreshWhenSaved();
    },

    handleRating: (wordRef: string, rating: ReviewRating): void => {
      const round = store.get();
      const item = currentItem(round);
      if (item?.word_ref !== wordRef || round.sheet) return;
      if (rating === 4) rateAndAdvance(item, rating, NO_MISSED_SENSES);
      else update({ ...round, sheet: { item, rating } });
    },

    /** The button of the sheet: the word was looked at, its rating counts. */
    confirmRating: (wordRef: string, missed: MissedSenses): void => {
      const { sheet } = store.get();
      if (sheet?.item.word_ref === wordRef) rateAndAdvance(sheet.item, sheet.rating, missed);
    },

    closeSheet: () => update({ ...store.get(), sheet: null }),

    /** Words that are due again since their save failed have their rating now, so they leave the round. */
    retrySaves: (entries: readonly ReviewSaveEntry[]): void => {
      for (const entry of entries) saves.enqueueReviewSave(entry);
      update(dropAhead(store.get(), (wordRef) => isPending(saves.getQueue(), wordRef)));
      settleRound();
    },

    /**
     * The same for saves that go out again by themselves. The word in sight stays, or another one would
     * come under the thumb that is about to rate it.
     */
    dropResent: (): void => {
      const inSight = currentItem(store.get())?.word_ref;
      const isResent = (wordRef: string) =>
        wordRef !== inSight && isPending(saves.getQueue(), wordRef);
      update(dropAhead(store.get(), isResent));
    },

    reviewAgain: (): void => {
      guard.invalidate();
      update(startRound(newReviewRunId()));
      refreshDueQueue();
    },
  };
}
