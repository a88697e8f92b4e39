export interface EndpointerConfig {
  /** Sound from which the noise of the room is estimated. */
  calibrationMs: number;
  /** So much speech counts as having begun to speak. */
  minSpeechMs: number;
  /** So much silence after speech ends the turn. */
  endSilenceMs: number;
  /** The judge is first asked after so much silence, and again each time after as much as `reaskEveryMs`. */
  candidateSilenceMs: number;
  reaskEveryMs: number;
  noSpeechTimeoutMs: number;
  /** The speech threshold lies between these two, at a multiple of the noise. */
  absoluteMinRms: number;
  maxSpeechThreshold: number;
  noiseMultiplier: number;
  /** Share of the quietest sound that counts as noise. */
  noiseFloorQuantile: number;
  /** Pauses within the first words. */
  speechGapToleranceMs: number;
  /** The time for reading a line of so many words, and its bounds. */
  baseRecordingMs: number;
  perWordMs: number;
  maxRecordingMinMs: number;
  maxRecordingMaxMs: number;
}

export const ENDPOINTER_DEFAULTS: Readonly<EndpointerConfig> = Object.freeze({
  calibrationMs: 300,
  minSpeechMs: 250,
  endSilenceMs: 2000,
  candidateSilenceMs: 2000,
  reaskEveryMs: 400,
  noSpeechTimeoutMs: 5000,
  absoluteMinRms: 0.008,
  maxSpeechThreshold: 0.04,
  noiseMultiplier: 2.5,
  noiseFloorQuantile: 0.4,
  speechGapToleranceMs: 120,
  baseRecordingMs: 5000,
  perWordMs: 800,
  maxRecordingMinMs: 7000,
  maxRecordingMaxMs: 21_000,
});

const END_SILENCE_OVERRIDE_MIN_MS = 500;
const END_SILENCE_OVERRIDE_MAX_MS = 8000;

/**
 * What the server's `vad_end_silence_ms` changes. More patience at the end also gives more time for
 * the whole line. Empty for a value that cannot be meant.
 */
export function endSilenceOverride(value: unknown): Partial<EndpointerConfig> {
  const endSilenceMs = Number(value);
  const isMeant =
    Number.isInteger(endSilenceMs) &&
    endSilenceMs >= END_SILENCE_OVERRIDE_MIN_MS &&
    endSilenceMs <= END_SILENCE_OVERRIDE_MAX_MS;
  const shift = endSilenceMs - ENDPOINTER_DEFAULTS.endSilenceMs;
  if (!isMeant || shift === 0) return {};
  return {
    endSilenceMs,
    candidateSilenceMs: endSilenceMs,
    baseRecordingMs: ENDPOINTER_DEFAULTS.baseRecordingMs + shift,
    maxRecordingMinMs: ENDPOINTER_DEFAULTS.maxRecordingMinMs + shift,
    maxRecordingMaxMs: ENDPOINTER_DEFAULTS.maxRecordingMaxMs + shift,
  };
}

/** The mean of the quietest blocks. */
export function estimateNoiseFloor(
  levels: readonly number[],
  { noiseFloorQuantile }: Pick<EndpointerConfig, "noiseFloorQuantile"> = ENDPOINTER_DEFAULTS,
): number {
  const sorted = levels.filter(Number.isFinite).toSorted((a, b) => a - b);
  const quietest = sorted.slice(0, Math.max(1, Math.round(sorted.length * noiseFloorQuantile)));
  return quietest.reduce((sum, level) => sum + level, 0) / (quietest.length || 1);
}

type ThresholdConfig = Pick<
  EndpointerConfig,
  "absoluteMinRms" | "noiseMultiplier" | "maxSpeechThreshold"
>;

export const speechThresholdFor = (
  noiseFloor: number,
  { absoluteMinRms, noiseMultiplier, maxSpeechThreshold }: ThresholdConfig = ENDPOINTER_DEFAULTS,
) => Math.min(Math.max(absoluteMinRms, noiseFloor * noiseMultiplier), maxSpeechThreshold);
