import type { Samples } from "../../practice/capture/pcm";
import { LOG_MEL_CONFIG } from "./logMel";

/** The same loudness for everyone: mean 0, deviation 1. */
function normalizeTurnSamples(samples: Samples): Samples {
  let sum = 0;
  for (const sample of samples) sum += sample;
  const mean = sum / samples.length;
  let squares = 0;
  for (const sample of samples) squares += (sample - mean) ** 2;
  const deviation = Math.sqrt(squares / samples.length);
  return samples.map((sample) => (sample - mean) / (deviation + 1e-7));
}

/** The end of the sound, with silence before it when it is shorter than what the model hears. */
export function prepareTurnSamples(
  samples: Samples,
  length: number = LOG_MEL_CONFIG.nSamples,
): Samples {
  const newest = samples.subarray(Math.max(0, samples.length - length));
  const prepared = new Float32Array(length);
  prepared.set(normalizeTurnSamples(newest), length - newest.length);
  return prepared;
}
