import type { Samples } from "./pcm";
import { openWorkletTap, type WorkletTap } from "./workletTap";

/** Longer than a partner thinks, so that the next recording begins at once. */
const REST_AFTER_MS = 5000;

export type LastingTap = ReturnType<typeof createLastingTap>;

/**
 * One sound context for all recordings of a page. Browsers keep half a megabyte of each context that
 * ever recorded for as long as the page lives, also when it was closed.
 */
export function createLastingTap(openTap: typeof openWorkletTap = openWorkletTap) {
  /** Settles once it listens to the stream that was asked for last. */
  let tap: Promise<WorkletTap> | null = null;
  let receive: ((samples: Samples) => void) | null = null;
  let restTimer: ReturnType<typeof setTimeout> | undefined;

  async function tapInto(before: typeof tap, stream: MediaStream): Promise<WorkletTap> {
    const kept = await before?.catch(() => null);
    if (kept && (await kept.moveTo(stream))) return kept;
    kept?.close();
    return openTap(stream, (block) => receive?.(block));
  }

  return {
    /** For one recording. What is heard between two of them is dropped. */
    async open(stream: MediaStream, onBlock: (samples: Samples) => void) {
      clearTimeout(restTimer);
      const mine = tapInto(tap, stream);
      tap = mine;
      const opened = await mine;
      receive = onBlock;
      opened.start();
      const close = () => {
        if (receive !== onBlock) return;
        receive = null;
        opened.stop();
        if (tap === mine) restTimer = setTimeout(() => opened.rest(), REST_AFTER_MS);
      };
      return { sampleRate: opened.sampleRate, close };
    },

    /** No recording is to come. It can be used again all the same. */
    close(): void {
      clearTimeout(restTimer);
      receive = null;
      tap?.then(
        (opened) => opened.close(),
        () => undefined,
      );
      tap = null;
    },
  };
}
