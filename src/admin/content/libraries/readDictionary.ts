import type { EcdictMessage, EcdictOrder, WordRun } from "./ecdictWorker";

interface Dictionary {
  runs: readonly WordRun[];
  /** Lines that are no JSON. */
  failed: number;
}

/**
 * Reads a dictionary file in a thread of its own: the page would stand still for seconds. Null when
 * it has been stopped.
 */
export async function readDictionary(
  order: EcdictOrder,
  isStopped: () => boolean,
): Promise<Dictionary | null> {
  const worker = new Worker(new URL("./ecdictWorker.ts", import.meta.url), { type: "module" });
  const { port1, port2 } = new MessageChannel();
  const runs: WordRun[] = [];
  try {
    return await new Promise((resolve, reject) => {
      worker.addEventListener("error", ({ message }) =>
        reject(new Error(message || "读取文件的程序没有加载成功")),
      );
      port1.addEventListener("message", ({ data }: MessageEvent<EcdictMessage>) => {
        if (isStopped()) resolve(null);
        else if ("error" in data) reject(new Error(data.error));
        else if ("failed" in data) resolve({ runs, failed: data.failed });
        else runs.push(data);
      });
      port1.start();
      worker.postMessage(order, [port2]);
    });
  } finally {
    worker.terminate();
    port1.close();
  }
}
