import type { QueryClient } from "@tanstack/react-query";
import { invokeFunction } from "@/api/localApi";
import { QUERY_KEY_PREFIXES, queryKeys } from "@/api/queryKeys";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { unwrapServiceReply } from "@/api/serviceReply";
import { newRequestId } from "@/platform/ids";
import { createStore } from "@/platform/store";
import { wordSense, type WordSense } from "./records";
import { getWordSenses } from "./wordSenseService";

/** The one running generation of each word, for everyone who asks meanwhile. */
const running = new Map<string, Promise<WordSense[]>>();

async function generate(wordId: string): Promise<WordSense[]> {
  try {
    const reply = unwrapServiceReply(
      await invokeFunction("generateWordSenses", { word_id: wordId, request_id: newRequestId() }),
      { senses: [wordSense] },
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
const work = createStore<{ wordIds: readonly string[]; isRunning: boolean }>({
  wordIds: [],
  isRunning: false,
});

export const subscribeToSenseGeneration = work.subscribe;

/** Words that a failed run left behind wait, but nothing is being made for them. */
export function isGeneratingSenses(wordId: string): boolean {
  const { wordIds, isRunning } = work.get();
  return isRunning && wordIds.includes(wordId);
}

async function generateQueued({ wordId, queryClient }: QueuedWord): Promise<void> {
  // Taken before the request: the reply is in the language in which it was asked for.
  const queryKey = queryKeys.wordSenses(wordId);
  const senses = await ensureWordSenses({ id: wordId });
  if (!queryClient || senses.length === 0) return;
  queryClient.setQueryData(queryKey, senses);
  void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.wordSenses(wordId) });
}

async function drainQueue(): Promise<void> {
  if (work.get().isRunning) return;
  work.set({ ...work.get(), isRunning: true });
  try {
    for (let next = queue.shift(); next; next = queue.shift()) {
      try {
        // One generation at a time; each costs an AI call.
        // oxlint-disable-next-line no-await-in-loop
        await generateQueued(next);
      } finally {
        const { wordId } = next;
        work.set({ ...work.get(), wordIds: work.get().wordIds.filter((id) => id !== wordId) });
      }
    }
  } catch {
    // The backend is out of reach. The words left over go on with the next call.
  } finally {
    work.set({ ...work.get(), isRunning: false });
  }
}

/** Has missing senses made in the background, one word after the other; drops repeats. */
export function queueWordSenseGeneration(
  words: readonly { id?: string | null }[],
  queryClient?: QueryClient,
): void {
  for (const { id } of words) {
    const { wordIds, isRunning } = work.get();
    if (!id || wordIds.includes(id) || running.has(id)) continue;
    work.set({ wordIds: [...wordIds, id], isRunning });
    queue.push({ wordId: id, queryClient });
  }
  void drainQueue();
}
