/*
 * Judges the samples of each message with one shared detector and answers through the port that
 * came along, with the error as text when judging fails.
 */
import type { Samples } from "../../practice/capture/pcm";
import { createTurnDetector } from "./turnDetector";
import type { TurnVerdict } from "./turnJudge";

const detector = createTurnDetector();

globalThis.addEventListener("message", async ({ data, ports }: MessageEvent<Samples>) => {
  const answer = (verdict: TurnVerdict) => ports[0]?.postMessage(verdict);
  try {
    const { probability } = await detector.judge(data);
    answer({ probability });
  } catch (error) {
    answer({ error: String(error) });
  }
});
