import { createStore } from "@/platform/store";

const PIECE_LENGTH = 1000;
const LONGEST_PIECE = 2 * PIECE_LENGTH;
const SHOW_EVERY_MS = 125;

/** At the end of a line where there is one; 0 while the piece is short. */
function endOfPiece(text: string): number {
  if (text.length < PIECE_LENGTH) return 0;
  return text.lastIndexOf("\n") + 1 || (text.length < LONGEST_PIECE ? 0 : text.length);
}

/** The pieces, grouped by the lines of text that they stand on: these can be laid out by themselves. */
export function linesOf(pieces: readonly string[]): string[][] {
  const lines: string[][] = [];
  pieces.forEach((piece, index) => {
    if (index === 0 || pieces[index - 1]?.endsWith("\n")) lines.push([]);
    lines.at(-1)?.push(piece);
  });
  return lines;
}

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
    const text = (store.get().at(-1) ?? "") + waiting;
    waiting = "";
    const end = endOfPiece(text);
    const newest = end > 0 ? [text.slice(0, end), text.slice(end)] : [text];
    store.set([...store.get().slice(0, -1), ...newest]);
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
