import { readEcdictFile } from "./ecdictFile";

export interface EcdictOrder {
  file: File;
  runSize: number;
}

/** Words as encoded JSON, which is handed over as it is: records by the hundred thousand would be copied. */
export interface WordRun {
  json: Uint8Array<ArrayBuffer>;
  count: number;
}

/** The last message tells how it has ended. */
export type EcdictMessage = WordRun | { failed: number } | { error: string };

globalThis.addEventListener("message", async ({ data, ports }: MessageEvent<EcdictOrder>) => {
  const tell = (message: EcdictMessage, given: Transferable[] = []) =>
    ports[0]?.postMessage(message, given);
  const encoder = new TextEncoder();
  try {
    const failed = await readEcdictFile(data.file, data.runSize, (words) => {
      const json = encoder.encode(JSON.stringify(words));
      tell({ json, count: words.length }, [json.buffer]);
    });
    tell({ failed });
  } catch {
    // The browser's own words speak of the network.
    tell({ error: "文件无法读取。选择后改动过的文件需要重新选择。" });
  }
});
