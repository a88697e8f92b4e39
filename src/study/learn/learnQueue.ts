import {
  LEARN_QUEUE_CONFIG,
  type LearnQueueCard,
  type LearnQueueReply,
  type LearnQueueStats,
} from "@/study/api/learnQueue";
import type { UserVocabularyLearningState } from "@/study/api/vocabularies";

/** The words that the learner still has before them, as far as this client holds them. */
export interface LearnQueue {
  /** In the backend's order, each word once. */
  cards: readonly LearnQueueCard[];
  /** The backend has no further words for this vocabulary. */
  allLoaded: boolean;
  stats: Partial<LearnQueueStats> | null;
  /** Whether the next drop to the low watermark asks for more words. */
  refillArmed: boolean;
}

export const EMPTY_QUEUE: LearnQueue = {
  cards: [],
  allLoaded: false,
  stats: null,
  refillArmed: true,
};

export const cardKey = (card: LearnQueueCard): string => card.ref || card.id;

export const cardKeys = (queue: LearnQueue): string[] => queue.cards.map(cardKey);

function addCards(
  held: readonly LearnQueueCard[],
  arrived: readonly LearnQueueCard[] | null | undefined,
): readonly LearnQueueCard[] {
  const cards = new Map(held.map((card) => [cardKey(card), card]));
  for (const card of arrived ?? []) {
    const key = cardKey(card);
    if (key && !cards.has(key)) cards.set(key, card);
  }
  return [...cards.values()];
}

const isLastReply = (reply: LearnQueueReply): boolean =>
  reply.all_loaded === true ||
  reply.has_more === false ||
  (!reply.cards?.length && reply.remaining_queue_count === 0);

/** Neither words nor their end: nothing is known of the vocabulary, least of all that it is done. */
export const isEmptyReply = (reply: LearnQueueReply): boolean =>
  !reply.cards && !isLastReply(reply);

/** Adds what a load brought; a first load is applied to the empty queue. */
export function applyLearnQueueReply(queue: LearnQueue, reply: LearnQueueReply): LearnQueue {
  return {
    ...queue,
    cards: addCards(queue.cards, reply.cards),
    allLoaded: isLastReply(reply),
    stats: reply.stats ?? queue.stats,
  };
}

/**
 * Takes a word out after the learner acted on it. `wantsRefill` is true once for each drop to the
 * low watermark; while a load is running the wish stays for the next removal.
 */
export function removeCard(
  queue: LearnQueue,
  key: string,
  reply: LearnQueueReply,
  isLoading: boolean,
): { queue: LearnQueue; wantsRefill: boolean } {
  const cards = queue.cards.filter((card) => cardKey(card) !== key);
  const isLow = cards.length <= LEARN_QUEUE_CONFIG.lowWatermark;
  const wantsRefill = isLow && queue.refillArmed && !queue.allLoaded && !isLoading;
  return {
    wantsRefill,
    queue: {
      cards,
      allLoaded: reply.all_loaded === true,
      stats: reply.stats ?? queue.stats,
      refillArmed: wantsRefill ? false : queue.refillArmed || (!isLow && !queue.allLoaded),
    },
  };
}

/** Words that are in learning already may stand in the queue; they are passed over. */
export const currentCard = (queue: LearnQueue): LearnQueueCard | undefined =>
  queue.cards.find(({ progress }) => !progress?.status || progress.status === "new");

/** The words whose meanings and sound are worth preparing. */
export const upcomingCards = (queue: LearnQueue): readonly LearnQueueCard[] =>
  queue.cards.slice(1, 4);

export interface LearnProgress {
  total: number;
  mastered: number;
  learning: number;
  waiting: number;
  remaining: number;
}

export function learnProgress(
  stats: LearnQueue["stats"],
  learningState: UserVocabularyLearningState | null | undefined,
  knownTotal: number,
): LearnProgress {
  const total = Number(stats?.total_count ?? knownTotal);
  const mastered = Number(stats?.mastered_count ?? learningState?.mastered_count ?? 0);
  const learning = Number(stats?.reviewing_count ?? 0);
  const unstarted = learningState
    ? Number(learningState.bank_count ?? 0) + Number(learningState.queue_count ?? 0)
    : Math.max(0, total - mastered - learning);
  return {
    total,
    mastered,
    learning,
    waiting: Number(stats?.waiting_count ?? unstarted),
    remaining: Math.max(0, total - mastered),
  };
}

/** What to tell a learner who has no new word before them. */
export function finishedText({ cards, stats }: LearnQueue) {
  if (stats?.total_count === 0) return "learn.selector.noContent";
  // Words in learning are done for now, but not mastered.
  const isMastered = Number(stats?.mastered_count ?? 0) >= Number(stats?.total_count ?? 0);
  return cards.length === 0 && isMastered ? "learn.allMastered" : "learn.allDoneForNow";
}
