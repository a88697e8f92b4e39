/*
 * Decides from the loudness of successive frames when a speaker has begun and when the turn is
 * over. `push` holds frames back until a noise floor can be estimated, replays them against the
 * threshold drawn from it, and classes later ones at once as speech or silence; `checkLimits` then
 * sees whether an ending is due. With `onTurnCandidate` set, a long enough pause also raises a
 * numbered question, and the answer moves the silence that ends the turn. All steps share the
 * mutable record `now`, and once it is `finished`, further frames and answers change nothing.
 */
import type { EnergyFrame } from "../../practice/capture/energyHistory";
import {
  ENDPOINTER_DEFAULTS,
  type EndpointerConfig,
  estimateNoiseFloor,
  speechThresholdFor,
} from "./endpointerConfig";

export type EndpointerState =
  | "calibrating"
  | "listening"
  | "speech_started"
  | "silence_after_speech"
  | "awaiting_turn_verdict"
  | "completed"
  | "no_speech"
  | "max_duration"
  | "cancelled";

interface Measures {
  speechDetected: boolean;
  /**
   * Sum of the loud frames only; pauses inside the turn are not in it.
   */
  speechDurationMs: number;
  /**
   * Counts from the last loud frame and returns to 0 with the next one.
   */
  silenceDurationMs: number;
  /** Null until calibrated, as is the threshold. */
  noiseFloor: number | null;
  speechThreshold: number | null;
  elapsedMs: number;
}

export interface EndpointerResult extends Measures {
  type: "completed" | "no_speech" | "max_duration";
  reason:
    | "end_silence"
    | "semantic_wait"
    | "semantic_end"
    | "hold_ceiling"
    | "turn_verdict_timeout"
    | "no_speech_timeout"
    | "max_duration";
}

export interface EndpointerSnapshot extends Measures {
  state: EndpointerState;
  finished: boolean;
  maxDurationMs: number;
  arbitrationEnabled: boolean;
  /** The question to the judge that is still open. */
  pendingCandidateToken: number | null;
  /** So much silence ends the turn without an answer. */
  pendingVerdictDeadlineMs: number | null;
  result: EndpointerResult | null;
}

export interface TurnCandidate extends EndpointerSnapshot {
  token: number;
}

export interface EndpointerOptions {
  config?: Partial<EndpointerConfig>;
  maxDurationMs?: number | null;
  onStatus?: (state: EndpointerState, snapshot: EndpointerSnapshot) => void;
  onResult?: (result: EndpointerResult) => void;
  /** Has the turn ended, or is it a pause for thought? To be answered by `resolveTurnCandidate`. */
  onTurnCandidate?: (candidate: TurnCandidate) => void;
}

/** A frame without `elapsedMs` lasts as long as its samples do. */
type HeardFrame = Pick<EnergyFrame, "rms"> & Partial<EnergyFrame>;

const DEFAULT_SAMPLE_RATE = 48_000;

/**
 * Tells from the loudness alone when someone has begun to speak and when he has finished. One serves
 * one capture. It knows no clock: all times are those of the sound that it was given.
 */
export function createTurnEndpointer(options: EndpointerOptions = {}) {
  const { onStatus, onResult, onTurnCandidate } = options;
  const config = { ...ENDPOINTER_DEFAULTS, ...options.config };
  const { endSilenceMs, candidateSilenceMs, minSpeechMs } = config;
  // The longest wait any answer can cause: it equals the target for a probability of 0. With an
  // end silence of 2000 ms it is 6000 ms.
  const holdCeilingMs = 3 * endSilenceMs;

  const now: EndpointerSnapshot = {
    state: "calibrating",
    finished: false,
    speechDetected: false,
    speechDurationMs: 0,
    silenceDurationMs: 0,
    noiseFloor: null,
    speechThreshold: null,
    elapsedMs: 0,
    maxDurationMs: Number.isFinite(options.maxDurationMs)
      ? Number(options.maxDurationMs)
      : config.maxRecordingMaxMs,
    arbitrationEnabled: Boolean(onTurnCandidate) && candidateSilenceMs <= endSilenceMs,
    pendingCandidateToken: null,
    pendingVerdictDeadlineMs: null,
    result: null,
  };
  // Each frame keeps its own length, because `elapsedMs` has already moved on by the time these
  // are replayed.
  let calibration: { rms: number; stepMs: number }[] = [];
  /** Speech before it is certain that it is any, and the pause within it. */
  let runMs = 0;
  let gapMs = 0;
  let lastToken = 0;
  /** The silence that ends the turn: the judge may put it off. */
  let endTargetMs = endSilenceMs;
  let nextQuestionMs = candidateSilenceMs;

  const getSnapshot = (): EndpointerSnapshot => ({ ...now });

  function enter(state: EndpointerState): void {
    if (state === now.state) return;
    // Set before the listener is told, so that the snapshot it receives shows the new state.
    now.state = state;
    quietly(() => onStatus?.(state, getSnapshot()));
  }

  function dropQuestion(): void {
    now.pendingCandidateToken = null;
    now.pendingVerdictDeadlineMs = null;
  }

  function finish(type: EndpointerResult["type"], reason: EndpointerResult["reason"]): void {
    // Comes before the listeners are called: one that calls `cancel` or `push` from its callback
    // finds the turn closed and cannot end it twice.
    now.finished = true;
    dropQuestion();
    const result: EndpointerResult = {
      type,
      reason,
      speechDetected: now.speechDetected,
      speechDurationMs: now.speechDurationMs,
      silenceDurationMs: now.silenceDurationMs,
      noiseFloor: now.noiseFloor,
      speechThreshold: now.speechThreshold,
      elapsedMs: now.elapsedMs,
    };
    now.result = result;
    enter(type);
    quietly(() => onResult?.(result));
  }

  // Token and deadline are in place before the callback runs, since it may answer at once and
  // `resolveTurnCandidate` accepts only the pending token.
  function askJudge(): void {
    lastToken += 1;
    now.pendingCandidateToken = lastToken;
    now.pendingVerdictDeadlineMs = holdCeilingMs;
    nextQuestionMs = now.silenceDurationMs + config.reaskEveryMs;
    enter("awaiting_turn_verdict");
    try {
      onTurnCandidate?.({ ...now, token: lastToken });
    } catch {
      // The callback may have ended the turn before it threw. Otherwise a failed question counts
      // like a probability of 0: the turn waits for the hold ceiling.
      if (now.finished) return;
      dropQuestion();
      endTargetMs = holdCeilingMs;
      enter("silence_after_speech");
    }
  }

  function hearBeforeSpeech(isSpeech: boolean, stepMs: number): void {
    if (!isSpeech) {
      gapMs += stepMs;
      // A tolerated gap keeps the run but adds nothing to it: 60 ms loud, a short gap and 60 ms
      // loud make a run of 120 ms. A longer gap starts the count again, so single noises do not
      // add up to speech.
      if (gapMs > config.speechGapToleranceMs) runMs = gapMs = 0;
      return;
    }
    runMs += stepMs;
    gapMs = 0;
    if (runMs < minSpeechMs) return;
    now.speechDetected = true;
    now.speechDurationMs = runMs;
    enter("speech_started");
  }

  function hearAfterSpeech(isSpeech: boolean, stepMs: number): void {
    // Renewed speech voids the open question and whatever an earlier answer had granted, so the
    // next pause is measured from the plain end silence.
    if (isSpeech) {
      now.speechDurationMs += stepMs;
      now.silenceDurationMs = 0;
      dropQuestion();
      endTargetMs = endSilenceMs;
      nextQuestionMs = candidateSilenceMs;
      enter("speech_started");
      return;
    }
    now.silenceDurationMs += stepMs;
    // Silence keeps counting towards the deadline while a question is open, but no second one is
    // raised.
    if (now.pendingCandidateToken !== null) return;
    if (now.silenceDurationMs > 0) enter("silence_after_speech");
    // With a target that was put off, no question is raised once the silence has reached it, so
    // the turn can end. With the plain target one still is, even if a long frame jumps past it or
    // both limits are equal.
    const mayAsk = now.silenceDurationMs < endTargetMs || endTargetMs === endSilenceMs;
    const isDue = now.arbitrationEnabled && now.silenceDurationMs >= nextQuestionMs;
    // `finished` is tested again because a status listener may have cancelled during `enter`
    // above.
    if (mayAsk && isDue && !now.finished) askJudge();
  }

  function hear(rms: number, stepMs: number): void {
    const isSpeech = rms >= (now.speechThreshold ?? Infinity);
    if (now.speechDetected) hearAfterSpeech(isSpeech, stepMs);
    else hearBeforeSpeech(isSpeech, stepMs);
  }

  /** Speech may have begun meanwhile, so what was heard is heard again. */
  function endCalibration(): void {
    const heard = calibration;
    calibration = [];
    now.noiseFloor = estimateNoiseFloor(
      heard.map(({ rms }) => rms),
      config,
    );
    now.speechThreshold = speechThresholdFor(now.noiseFloor, config);
    enter("listening");
    for (const { rms, stepMs } of heard) {
      // A listener told during the replay may cancel; the remaining frames must then not alter the
      // measures.
      if (now.finished) return;
      hear(rms, stepMs);
    }
  }

  function checkLimits(): EndpointerSnapshot {
    if (now.finished) return getSnapshot();
    const { speechDetected, silenceDurationMs: silenceMs, pendingVerdictDeadlineMs } = now;
    // An open question holds back both the end by silence and the maximum duration, until the
    // silence reaches its deadline.
    const isAwaited = pendingVerdictDeadlineMs !== null && silenceMs < pendingVerdictDeadlineMs;
    const isSpoken = speechDetected && now.speechDurationMs >= minSpeechMs;
    if (isSpoken && silenceMs >= endTargetMs && !isAwaited) {
      // The order matters: an unanswered question also leaves the target at its plain value and
      // would otherwise be reported as "end_silence".
      if (pendingVerdictDeadlineMs !== null) finish("completed", "turn_verdict_timeout");
      else if (endTargetMs >= holdCeilingMs) finish("completed", "hold_ceiling");
      else finish("completed", endTargetMs > endSilenceMs ? "semantic_wait" : "end_silence");
    } else if (!speechDetected && runMs === 0 && now.elapsedMs >= config.noSpeechTimeoutMs) {
      // A first word that has just begun is waited for.
      finish("no_speech", "no_speech_timeout");
    } else if (now.elapsedMs >= now.maxDurationMs && !isAwaited) {
      // Without speech the type is "no_speech" even here; only the reason tells that the maximum
      // was reached.
      finish(speechDetected ? "max_duration" : "no_speech", "max_duration");
    }
    return getSnapshot();
  }

  return {
    getSnapshot,
    checkLimits,

    push(frame: HeardFrame): EndpointerSnapshot {
      const { rms, samples = 0, sampleRate = DEFAULT_SAMPLE_RATE, elapsedMs } = frame;
      if (now.finished || !Number.isFinite(rms)) return getSnapshot();
      // Without a time of its own, a frame of 480 samples at 48000 Hz moves the clock on by 10 ms.
      const time = Number.isFinite(elapsedMs)
        ? Number(elapsedMs)
        : now.elapsedMs + (samples * 1000) / sampleRate;
      // A time that runs backwards counts as a step of 0, so `elapsedMs` cannot shrink.
      const stepMs = Math.max(0, time - now.elapsedMs);
      now.elapsedMs += stepMs;
      if (now.speechThreshold !== null) hear(rms, stepMs);
      else {
        calibration.push({ rms, stepMs });
        // The frame that completes the calibration is already in the list, so the replay covers it
        // too.
        if (time >= config.calibrationMs) endCalibration();
      }
      return checkLimits();
    },

    /** Only the answer to the question that is still open counts. */
    resolveTurnCandidate(token: number, { probability }: { probability: number }) {
      if (now.finished || token !== now.pendingCandidateToken) return getSnapshot();
      dropQuestion();
      // An answer that is not a finite number counts as 0, the longest wait.
      const certainty = Number.isFinite(probability) ? Math.min(1, Math.max(0, probability)) : 0;
      // With an end silence of 2000 ms, 1 leaves the target at 2000, 0.75 gives 3000, and 0 gives
      // 6000, the hold ceiling.
      endTargetMs = endSilenceMs + (1 - certainty) * 2 * endSilenceMs;
      // Silence went on while the answer was awaited, so the new target may already have passed;
      // the turn then ends here and not with the next frame.
      if (now.silenceDurationMs < endTargetMs) enter("silence_after_speech");
      else finish("completed", endTargetMs >= holdCeilingMs ? "hold_ceiling" : "semantic_end");
      return getSnapshot();
    },

    /** Ends it without a result. */
    cancel(): EndpointerSnapshot {
      // A turn that already has a result keeps its result and state.
      if (!now.finished) {
        now.finished = true;
        dropQuestion();
        enter("cancelled");
      }
      return getSnapshot();
    },
  };
}

/** What a listener does wrong must not end the listening. */
function quietly(tell: () => void): void {
  // Covers `onStatus` and `onResult`. `askJudge` catches for itself, because a failed question has
  // to change the target.
  try {
    tell();
  } catch {
    // Nothing here depends on it.
  }
}
