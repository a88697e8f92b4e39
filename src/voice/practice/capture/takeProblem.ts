import type { MessageKey } from "@/i18n/translate";
import { RecorderError } from "./microphone";
import type { PcmRecording } from "./pcmRecorder";

const PRACTICE_MIN_RECORDING_MS = 300;
const PRACTICE_MIN_RECORDING_RMS = 0.004;

/** Why a take is not worth an upload, which costs points; null when it is. */
export function takeProblem(take: PcmRecording | null): MessageKey | null {
  if (!take || take.durationMs < PRACTICE_MIN_RECORDING_MS) return "voice.tooShort";
  return take.rms < PRACTICE_MIN_RECORDING_RMS ? "voice.noSpeech" : null;
}

/** Why the microphone stays off. */
export const microphoneProblem = (error: unknown): MessageKey =>
  error instanceof RecorderError && error.code === "RECORDING_NOT_SUPPORTED"
    ? "voice.notSupported"
    : "voice.micDenied";
