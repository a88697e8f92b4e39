/*
 * Prepares the samples, turns them into log-mel features and compares the model's probability with
 * a threshold. The model loads at the first warmUp or judge, and later calls reuse it. Warming up
 * early spares the first judgement that wait.
 */
import type { Samples } from "../../practice/capture/pcm";
import { createLogMelExtractor } from "./logMel";
import { createOnnxTurnBackend, type TurnBackend } from "./onnxTurnBackend";
import { prepareTurnSamples } from "./turnSamples";

const SMART_TURN_MODEL_URL = "/models/smart-turn-v3.2-cpu.onnx";
const TURN_DETECTOR_THRESHOLD = 0.8;

export interface TurnJudgement {
  /** That the speaker has finished. */
  probability: number;
  finished: boolean;
  thresholdUsed: number;
  ms: number;
}

interface TurnDetectorOptions {
  modelUrl?: string;
  threshold?: number;
  createBackend?: (modelUrl: string) => Promise<TurnBackend>;
  now?: () => number;
}

/** Tells from the last seconds of speech (16 kHz) whether the speaker has finished or only pauses. */
export function createTurnDetector({
  modelUrl = SMART_TURN_MODEL_URL,
  threshold = TURN_DETECTOR_THRESHOLD,
  createBackend = createOnnxTurnBackend,
  now = Date.now,
}: TurnDetectorOptions = {}) {
  let backend: Promise<TurnBackend> | null = null;
  let loaded = false;
  let extract: ReturnType<typeof createLogMelExtractor> | null = null;

  /** A load that fails is forgotten, so that the next use tries again. */
  async function load(): Promise<TurnBackend> {
    backend ??= createBackend(modelUrl);
    // Calls that overlap await the same promise. Keeping it here lets a failed call clear only its
    // own load, not a newer one begun by another call.
    const awaited = backend;
    try {
      const ready = await awaited;
      loaded = true;
      return ready;
    } catch (error) {
      if (backend === awaited) backend = null;
      throw error;
    }
  }

  return {
    get loaded() {
      return loaded;
    },

    async warmUp(): Promise<void> {
      await load();
    },

    async judge(samples: Samples): Promise<TurnJudgement> {
      const run = await load();
      // Built at the first judgement and kept, since its tables and buffers can be used again.
      extract ??= createLogMelExtractor();
      // Taken after loading, so the time covers preparation and inference but not the download.
      const startedAt = now();
      const probability = await run(extract(prepareTurnSamples(samples)));
      return {
        probability,
        finished: probability >= threshold,
        thresholdUsed: threshold,
        ms: now() - startedAt,
      };
    },
  };
}
