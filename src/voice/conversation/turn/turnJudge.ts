import type { Samples } from "../../practice/capture/pcm";
import type { PcmRecorder } from "../../practice/capture/pcmRecorder";

const JUDGED_SECONDS = 8;

/** A module that does nothing but name the type for vectors, which the runtime is built on. */
const VECTOR_MODULE = Uint8Array.of(0, 0x61, 0x73, 0x6d, 1, 0, 0, 0, 1, 5, 1, 0x60, 0, 1, 0x7b);

export type TurnVerdict = { probability: number } | { error: string };

/**
 * The end-of-turn model in a thread of its own: a trained model needs longer than a frame. Nothing of
 * it loads before the first use.
 */
export function createTurnJudge() {
  // Browsers that are set to greater safety have no WebAssembly at all.
  const canRun = typeof WebAssembly === "object" && WebAssembly.validate(VECTOR_MODULE);
  let thread: ReturnType<typeof openThread> | null = null;

  function close(): void {
    thread?.close();
    thread = null;
  }

  async function ask(samples: Samples): Promise<number> {
    thread ??= openThread();
    const asked = thread;
    try {
      return await asked.ask(samples);
    } catch (error) {
      // The next use loads everything again: a browser keeps failed modules for a thread's lifetime.
      if (thread === asked) close();
      throw error;
    }
  }

  return {
    /** Loads the model before the first pause. Does no harm when it fails. */
    warmUp: () => void (canRun && ask(new Float32Array()).catch(() => undefined)),

    /** How likely the speaker has finished: 0, which is to wait, when that cannot be told. */
    async judge(recorder: Pick<PcmRecorder, "snapshot">): Promise<number> {
      // Phones that can never tell (iOS before 16.4) would wait at every turn.
      if (!canRun) return 1;
      try {
        return await ask(recorder.snapshot(JUDGED_SECONDS).samples);
      } catch {
        return 0;
      }
    },

    /** Frees the model's memory. Can be used again. */
    close,
  };
}

export type TurnJudge = ReturnType<typeof createTurnJudge>;

function openThread() {
  const worker = new Worker(new URL("./turnWorker.ts", import.meta.url), { type: "module" });
  let fail: (reason: unknown) => void;
  const broken = new Promise<never>((_resolve, reject) => {
    fail = reject;
  });
  broken.catch(() => undefined);
  worker.addEventListener("error", (event) => fail(event));

  return {
    ask(samples: Samples): Promise<number> {
      const { port1, port2 } = new MessageChannel();
      const verdict = new Promise<number>((resolve, reject) => {
        port1.onmessage = ({ data }: MessageEvent<TurnVerdict>) => {
          port1.close();
          if ("error" in data) reject(new Error(data.error));
          else resolve(data.probability);
        };
      });
      worker.postMessage(samples, [samples.buffer, port2]);
      return Promise.race([verdict, broken]);
    },
    close() {
      worker.terminate();
      fail(new Error("closed"));
    },
  };
}
