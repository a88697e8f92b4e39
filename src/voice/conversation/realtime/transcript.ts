import { createStore } from "@/platform/store";

const PIECE_LENGTH = 1000;
const SHOW_EVERY_MS = 125;

/**
 * What is said, as it comes in, to be shown without anything between the pieces. Only the last piece
 * changes, so that after hours of talk a new word costs no more than the first one.
 */
export function createTranscript() {
  const store = createStore<readonly string[]>([]);
  let waiting = "";
  let timer: ReturnType<typeof setTimeout> | undefined;

  const show = () => {
    timer = undefined;
    const pieces = store.get();
    const last = pieces.at(-1) ?? "";
    const isFull = last.length >= PIECE_LENGTH;
    store.set(isFull ? [...pieces, waiting] : [...pieces.slice(0, -1), last + waiting]);
    waiting = "";
  };

  return {
    subscribe: store.subscribe,
    get: store.get,

    add(delta: string): void {
      waiting += delta;
      timer ??= setTimeout(show, SHOW_EVERY_MS);
    },

    clear(): void {
      clearTimeout(timer);
      timer = undefined;
      waiting = "";
      store.set([]);
    },
  };
}
