import type { Samples } from "../../practice/capture/pcm";
import { openWorkletTap, type WorkletTap } from "../../practice/capture/workletTap";

/**
 * For the many recordings of one talk, which share a stream: one tap for all of them. Browsers keep
 * half a megabyte of each sound context for as long as the page lives, also when it was closed.
 */
export function createLastingTap() {
  let tap: Promise<WorkletTap> | null = null;
  let receive: ((samples: Samples) => void) | null = null;

  function close(): void {
    receive = null;
    tap?.then(
      (opened) => opened.close(),
      () => undefined,
    );
    tap = null;
  }

  return {
    /** For `createPcmRecorder`. What is heard between two recordings is dropped. */
    open: async (stream: MediaStream, onBlock: (samples: Samples) => void): Promise<WorkletTap> => {
      receive = onBlock;
      tap ??= openWorkletTap(stream, (block) => receive?.(block));
      const { sampleRate } = await tap.catch((error: unknown) => {
        close();
        throw error;
      });
      const stop = () => {
        if (receive === onBlock) receive = null;
      };
      return { sampleRate, close: stop };
    },

    close,
  };
}
