import type { QueryClient } from "@tanstack/react-query";
import { invokeFunction } from "@/api/localApi";
import { QUERY_KEY_PREFIXES, queryKeys } from "@/api/queryKeys";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { unwrapServiceReply } from "@/api/serviceReply";
import { newRequestId } from "@/platform/ids";
import type { WordSense } from "./records";
import { getWordSenses } from "./wordSenseService";

/** The one running generation of each word, for everyone who asks meanwhile. */
const running = new Map<string, Promise<WordSense[]>>();

async function generate(wordId: string): Promise<WordSense[]> {
  try {
    const reply = unwrapServiceReply<{ senses: WordSense[] }>(
      await invokeFunction("generateWordSenses", { word_id: wordId, request_id: newRequestId() }),
    );
    return reply.senses?.length ? reply.senses : await getWordSenses(wordId);
  } catch {
    return [];
  }
}

/** The word's senses, generated when there are none; an empty list when that fails. */
export async function ensureWordSenses(word: { id?: string | null }): Promise<WordSense[]> {
  const wordId = word.id;
  if (!wordId) return [];
  const stored = await getWordSenses(wordId);
  if (stored.length > 0) return stored;

  let generation = running.get(wordId);
  if (!generation) {
    recordRequestDiagnostic({
      type: "generateWordSenses",
      source: "wordSenseService.ensureWordSenses",
      wordId,
      triggeredBy: "missing WordSense",
      costRisk: "ai",
    });
    generation = generate(wordId).finally(() => running.delete(wordId));
    running.set(wordId, generation);
  }
  return generation;
}

interface QueuedWord {
  wordId: string;
  queryClient: QueryClient | undefined;
}

const queue: QueuedWord[] = [];
/** The words in the queue and the one at work. */
const queuedIds = new Set<string>();
let draining = false;
const listeners = new Set<() => void>();

const notify = () => {
  for (const listener of listeners) listener();
};

export function subscribeToSenseGeneration(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Words that a failed drain left behind wait, but nothing is being made for them. */
export const isGeneratingSenses = (wordId: string): boolean => draining && queuedIds.has(wordId);

async function generateQueued({ wordId, queryClient }: QueuedWord): Promise<void> {
  // Taken before the request: the reply is in the language in which it was asked for.
  const queryKey = queryKeys.wordSenses(wordId);
  const senses = await ensureWordSenses({ id: wordId });
  if (!queryClient || senses.length === 0) return;
  queryClient.setQueryData(queryKey, senses);
  void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.wordSenses(wordId) });
}

async function drainQueue(): Promise<void> {
  if (draining) return;
  draining = true;
  try {
    for (let next = queue.shift(); next; next = queue.shift()) {
      try {
        // One generation at a time; each costs an AI call.
        // oxlint-disable-next-line no-await-in-loop
        await generateQueued(next);
      } finally {
        queuedIds.delete(next.wordId);
        notify();
      }
    }
  } catch {
    // The backend is out of reach. The words left over go on with the next call.
  } finally {
    draining = false;
    notify();
  }
}

/** Has missing senses made in the background, one word after the other; drops repeats. */
export function queueWordSenseGeneration(
  words: readonly { id?: string | null }[],
  queryClient?: QueryClient,
): void {
  for (const { id } of words) {
    if (!id || queuedIds.has(id) || running.has(id)) continue;
    queuedIds.add(id);
    queue.push({ wordId: id, queryClient });
  }
  void drainQueue();
  notify();
}
