import { withDeadline } from "@/api/deadline";
import { invokeFunction } from "@/api/localApi";
import { unwrapServiceReply } from "@/api/serviceReply";
import { wordV2, type WordV2 } from "@/words/api/records";

export const LEARN_QUEUE_CONFIG = { initialCount: 10, refillSize: 20, lowWatermark: 10 } as const;

export type LearnQueueCard = WordV2 & { progress?: { status?: string | null } | null };

const stats = { total_count: 0, mastered_count: 0, reviewing_count: 0, waiting_count: 0 };
export type LearnQueueStats = typeof stats;

export interface LearnQueueReply {
  cards?: LearnQueueCard[] | null;
  all_loaded?: boolean;
  has_more?: boolean;
  remaining_queue_count?: number;
  stats?: Partial<LearnQueueStats>;
  ok?: boolean;
  error?: string;
  data?: { error?: string };
}

interface LearnQueueCall {
  action: string;
  userEmail: string;
  vocabularyId?: string | undefined;
  wordRef?: string | undefined;
  wordId?: string | undefined;
  returnCount?: number;
  refillSize?: number;
  excludeWordRefs?: readonly string[] | undefined;
  requestId: string;
}

async function callLearnQueueService(call: LearnQueueCall): Promise<LearnQueueReply> {
  const reply = await invokeFunction("learnQueueService", {
    action: call.action,
    user_email: call.userEmail,
    vocabulary_id: call.vocabularyId,
    word_ref: call.wordRef,
    word_id: call.wordId,
    return_count: call.returnCount,
    refill_size: call.refillSize,
    exclude_word_refs: call.excludeWordRefs,
    request_id: call.requestId,
  });
  return unwrapServiceReply<LearnQueueReply>(reply, { cards: [wordV2], stats });
}

interface LearnQueueFetch {
  action?: "loadQueue" | "refillQueue";
  userEmail: string | undefined;
  vocabularyId: string | undefined;
  excludeWordRefs?: readonly string[];
  requestId: string;
}

export async function fetchLearnQueue(request: LearnQueueFetch): Promise<LearnQueueReply> {
  const { action = "loadQueue", userEmail, vocabularyId } = request;
  if (!userEmail || !vocabularyId) return { cards: [], all_loaded: true };
  const call = callLearnQueueService({
    action,
    userEmail,
    vocabularyId,
    returnCount: LEARN_QUEUE_CONFIG.initialCount,
    refillSize: LEARN_QUEUE_CONFIG.refillSize,
    excludeWordRefs: request.excludeWordRefs,
    requestId: request.requestId,
  });
  return withDeadline(call);
}

export interface CardAction {
  userEmail: string;
  vocabularyId?: string | undefined;
  wordRef: string | undefined;
  wordId: string | undefined;
  /** Makes a repeated request count once. */
  clientActionId: string;
}

const cardAction =
  (action: string) =>
  ({ clientActionId, ...target }: CardAction) =>
    withDeadline(callLearnQueueService({ action, ...target, requestId: clientActionId }));

export const markWordLearning = cardAction("markWordLearning");
export const markWordMastered = cardAction("markWordMastered");
export const skipWord = cardAction("skipWord");
