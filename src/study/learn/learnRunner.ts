import type { Translate } from "@/i18n/I18nProvider";
import { getCurrentLocale } from "@/i18n/locale";
import { translate } from "@/i18n/translate";
import { newTimedId } from "@/platform/ids";
import { createStore } from "@/platform/store";
import {
  fetchLearnQueue,
  markWordLearning,
  markWordMastered,
  skipWord,
  type LearnQueueReply,
} from "@/study/api/learnQueue";
import {
  classifyLearnQueueError,
  getLearnQueueReplyError,
  type LearnQueueError,
} from "@/study/queue/learnQueueError";
import { createRequestGenerationGuard } from "@/study/queue/requestGenerationGuard";
import {
  applyLearnQueueReply,
  cardKey,
  cardKeys,
  currentCard,
  EMPTY_QUEUE,
  isEmptyReply,
  removeCard,
  type LearnQueue,
} from "./learnQueue";

export interface LearnState {
  queue: LearnQueue;
  /** The first words of the vocabulary are on their way. */
  isStarting: boolean;
  /** What the learner just did with a word, while it is on its way. */
  acting: LearnAction | null;
  error: LearnQueueError | null;
}

export type LearnAction = "learn" | "master" | "skip";

type LoadRequest = "start" | "refill" | "lastRefill";

interface Subject {
  userEmail: string;
  vocabularyId: string;
}

const IDLE: LearnState = { queue: EMPTY_QUEUE, isStarting: false, acting: null, error: null };

const ACTIONS = {
  learn: { send: markWordLearning, id: "learn_", failure: "failed to mark word learning" },
  master: { send: markWordMastered, id: "mastered_", failure: "failed to mark word mastered" },
  skip: { send: skipWord, id: "skip_", failure: "failed to skip word" },
};

const t: Translate = (key, params) => translate(getCurrentLocale(), key, params);

/**
 * Works through the new words of one vocabulary at a time: loads them, tops the queue up and sends
 * what the learner does. `onVocabularyGone` is called when the backend no longer knows it.
 */
export function createLearnRunner(onVocabularyGone: (error: LearnQueueError) => void) {
  const guard = createRequestGenerationGuard();
  const store = createStore(IDLE);
  let subject: Subject | null = null;
  let isLoading = false;

  const update = (changes: Partial<LearnState>) => store.set({ ...store.get(), ...changes });

  function leaveVocabulary(error: LearnQueueError): void {
    open(null);
    onVocabularyGone(error);
  }

  /** The learner goes on with the words in hand, and the next one to leave asks for more again. */
  function acceptFailedLoad(error: LearnQueueError): void {
    const { queue } = store.get();
    if (currentCard(queue)) update({ queue: { ...queue, refillArmed: true } });
    else update({ error });
  }

  /** One load at a time. Whatever had to wait for it is started when it has settled. */
  async function load(request: LoadRequest, excluded: readonly string[] = []) {
    if (!subject || isLoading) return;
    const token = guard.capture();
    isLoading = true;
    try {
      const reply = await fetchLearnQueue({
        ...subject,
        action: request === "start" ? "loadQueue" : "refillQueue",
        ...(request === "start" ? {} : { excludeWordRefs: excluded }),
        requestId: newTimedId("learn_refill_"),
      });
      if (guard.isCurrent(token)) acceptLoad(request, reply);
    } catch (error) {
      if (guard.isCurrent(token)) {
        console.error("[learn-queue] failed to load queue", error);
        acceptFailedLoad(classifyLearnQueueError(error, t));
      }
    } finally {
      isLoading = false;
    }
    if (!guard.isCurrent(token)) {
      if (store.get().isStarting) void load("start");
      return;
    }
    if (request === "start") update({ isStarting: false });
    refillWhenDone();
  }

  function acceptLoad(request: LoadRequest, reply: LearnQueueReply): void {
    const error = getLearnQueueReplyError(reply, t);
    if (error?.code === "vocabulary_not_found") return leaveVocabulary(error);
    if (error) return acceptFailedLoad(error);
    if (isEmptyReply(reply)) throw new Error("learnQueueService failed");
    const before = store.get().queue;
    const queue = applyLearnQueueReply(before, reply);
    const isOver = request === "lastRefill" && queue.cards.length === before.cards.length;
    update({ queue: isOver ? { ...queue, allLoaded: true } : queue });
  }

  /**
   * The words in hand may all be in learning through another vocabulary, so this asks until a new
   * one comes. The backend may also say that more exist and yet bring none: then it is done.
   */
  function refillWhenDone(excluded?: readonly string[]): void {
    const { queue, error } = store.get();
    if (currentCard(queue) || queue.allLoaded || error) return;
    void load("lastRefill", excluded ?? cardKeys(queue));
  }

  function open(next: Subject | null): void {
    subject = next;
    guard.invalidate();
    update({ ...IDLE, isStarting: next !== null });
    void load("start");
  }

  async function act(action: LearnAction): Promise<void> {
    const { queue, acting } = store.get();
    const card = currentCard(queue);
    if (!subject || !card || acting) return;
    const { send, id, failure } = ACTIONS[action];
    const key = cardKey(card);
    const token = guard.capture();
    update({ acting: action, error: null });
    try {
      const reply = await send({
        ...subject,
        wordRef: key,
        wordId: card.id,
        clientActionId: `${id}${key}_${Date.now()}`,
      });
      if (guard.isCurrent(token)) acceptAction(key, reply);
    } catch (error) {
      if (!guard.isCurrent(token)) return;
      console.error(`[learn-queue] ${failure}`, error);
      update({ error: classifyLearnQueueError(error, t) });
    } finally {
      if (guard.isCurrent(token)) update({ acting: null });
    }
  }

  function acceptAction(key: string, reply: LearnQueueReply): void {
    const error = getLearnQueueReplyError(reply, t);
    if (error?.code === "vocabulary_not_found") return leaveVocabulary(error);
    if (error) return update({ error });
    // Also the word just done: the backend may not have it out of its own queue yet.
    const before = store.get().queue;
    const excluded = cardKeys(before);
    const { queue, wantsRefill } = removeCard(before, key, reply, isLoading);
    update({ queue });
    if (wantsRefill) void load("refill", excluded);
    else refillWhenDone(excluded);
  }

  return {
    getState: store.get,
    subscribe: store.subscribe,
    open,
    /** Loads the vocabulary anew. */
    restart: () => open(subject),
    act,
  };
}
