/*
 * Flattens an endpointer snapshot into diagnostics, with nulls while there is no result.
 */
import { ENDPOINTER_DEFAULTS } from "../turn/endpointerConfig";
import type { EndpointerSnapshot } from "../turn/turnEndpointer";
import type { VadDiagnostics } from "./immersiveState";

export function vadDiagnosticsOf(heard: EndpointerSnapshot): VadDiagnostics {
  const { noiseFloor, speechThreshold, result } = heard;
  // A noise floor of 0.02 gives 0.02 × 2.5 = 0.05, above 0.04, so capped; a missing floor counts
  // as 0.
  const { noiseMultiplier, maxSpeechThreshold } = ENDPOINTER_DEFAULTS;
  return {
    noiseFloor,
    speechThreshold,
    thresholdCapped: (noiseFloor ?? 0) * noiseMultiplier > maxSpeechThreshold,
    speechDurationMs: heard.speechDurationMs,
    terminalType: result?.type ?? null,
    terminalReason: result?.reason ?? null,
  };
}
