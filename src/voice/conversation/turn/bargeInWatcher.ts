/*
 * Runs a turn endpointer only for the moment at which speech starts, and passes each status on to
 * the caller as well.
 */
import { type EndpointerConfig, ENDPOINTER_DEFAULTS } from "./endpointerConfig";
import {
  createTurnEndpointer,
  type EndpointerOptions,
  type EndpointerSnapshot,
} from "./turnEndpointer";

const BARGE_IN_MAX_DURATION_MS = 60_000;

/**
 * Calibration and the least speech are shorter than the defaults of 300 and 250 ms, for a quicker
 * reaction. The limits that would end a turn are all moved out to a minute.
 */
const BARGE_IN_ENDPOINTER_CONFIG: Readonly<EndpointerConfig> = Object.freeze({
  ...ENDPOINTER_DEFAULTS,
  calibrationMs: 200,
  minSpeechMs: 120,
  endSilenceMs: BARGE_IN_MAX_DURATION_MS,
  candidateSilenceMs: BARGE_IN_MAX_DURATION_MS,
  noSpeechTimeoutMs: BARGE_IN_MAX_DURATION_MS,
  baseRecordingMs: BARGE_IN_MAX_DURATION_MS,
  maxRecordingMinMs: BARGE_IN_MAX_DURATION_MS,
  maxRecordingMaxMs: BARGE_IN_MAX_DURATION_MS,
});

interface BargeInOptions extends Pick<EndpointerOptions, "onStatus"> {
  onSpeechStart: (snapshot: EndpointerSnapshot) => void;
}

/** Tells once when someone begins to speak over the other side's voice. */
export function createBargeInWatcher({ onSpeechStart, onStatus }: BargeInOptions) {
  let isTold = false;
  return createTurnEndpointer({
    config: BARGE_IN_ENDPOINTER_CONFIG,
    maxDurationMs: BARGE_IN_MAX_DURATION_MS,
    onStatus: (state, snapshot) => {
      // Even if the status listener throws, the start of speech is still told.
      try {
        onStatus?.(state, snapshot);
      } finally {
        if (state === "speech_started" && !isTold) {
          // Set before the call, so that a listener that throws is not called again.
          isTold = true;
          onSpeechStart(snapshot);
        }
      }
    },
  });
}
