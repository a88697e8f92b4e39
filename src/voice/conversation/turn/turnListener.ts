import { createRuns } from "@/platform/latestOnly";
import type { EnergyFrame } from "../../practice/capture/energyHistory";
import type { PcmRecorder, PcmRecording } from "../../practice/capture/pcmRecorder";
import { createBargeInWatcher } from "./bargeInWatcher";
import { ENDPOINTER_DEFAULTS, endSilenceOverride } from "./endpointerConfig";
import {
  createTurnEndpointer,
  type EndpointerResult,
  type EndpointerSnapshot,
  type EndpointerState,
  type TurnCandidate,
} from "./turnEndpointer";

/** Speech that is noticed has already begun. */
const BARGE_IN_PREROLL_MS = 500;
/** Speech is full of short pauses: told one by one, they would keep the page busy. */
const STATUS_EVERY_MS = 100;
/** The judge is asked before the silence is over, so that its answer is there in time. */
const JUDGED_AHEAD_MS = 300;

type Judge = (recorder: PcmRecorder) => Promise<number>;

interface ListenOptions {
  maxDurationMs: number;
  /** The server's `vad_end_silence_ms`, as it came. A change holds from the next turn on. */
  endSilenceMs?: unknown;
  /** Where turn detection is on: how likely the turn has ended, from 0 to 1. */
  judge?: Judge | null;
  /** The microphone is on. */
  onStart?: () => void;
  /** At most ten times a second. */
  onStatus?: (state: EndpointerState) => void;
}

export interface HeardTurn {
  /** "manual": ended by `finish`. */
  type: EndpointerResult["type"] | "manual";
  /** Null without speech. */
  recording: PcmRecording | null;
  /** How the turn was heard, such as whether there was speech at all. */
  endpointer: EndpointerSnapshot;
}

export type TurnListener = ReturnType<typeof createTurnListener>;

/**
 * The ear of a conversation that goes on without hands. While the other side speaks it watches for an
 * interruption, and then it listens to a turn until its end. The words of an interruption belong to
 * the turn that follows.
 */
export function createTurnListener(recorder: PcmRecorder) {
  const runs = createRuns();
  let mode: "off" | "watching" | "interrupted" | "listening" = "off";
  let latest: EnergyFrame | null = null;
  /** Sound of the coming turn, until there is an endpointer for it. */
  let unheard: EnergyFrame[] = [];
  const keep = (frame: EnergyFrame) => void unheard.push(frame);
  let hear = keep;
  let end: (type: HeardTurn["type"] | null) => void = () => undefined;
  recorder.onEnergy((frame) => hear(frame));

  function cancel(): void {
    runs.end();
    recorder.cancel();
    mode = "off";
    latest = null;
    unheard = [];
    hear = keep;
    end(null);
  }

  return {
    /** For a meter: the loudness of the turn that is being listened to, else 0. */
    level: () => latest?.rms ?? 0,
    /** How long that turn has been recorded. */
    elapsedMs: () => latest?.elapsedMs ?? 0,

    /**
     * While the other side speaks. Tells once when the learner begins to speak, and keeps recording
     * then. Resolves to false where nobody can interrupt: without a microphone, and in the line right
     * after an interrupted one, which the same words would cut off as well.
     */
    async watch(onInterrupted: () => void): Promise<boolean> {
      const isStillSpeaking = mode === "interrupted";
      cancel();
      if (isStillSpeaking) return false;
      const isCurrent = runs.begin();
      mode = "watching";
      const watcher = createBargeInWatcher({
        onSpeechStart: () => {
          mode = "interrupted";
          unheard = recorder.resetCapture(BARGE_IN_PREROLL_MS).energyFrames;
          hear = keep;
          onInterrupted();
        },
      });
      hear = (frame) => void watcher.push(frame);
      try {
        await recorder.start();
        return isCurrent();
      } catch {
        if (isCurrent()) cancel();
        return false;
      }
    },

    /** The other side's line has ended or was left. After an interruption the recording goes on. */
    endWatch(): void {
      if (mode === "watching") cancel();
    },

    /**
     * Listens to one turn and resolves when it has ended, with the microphone off; to null when it was
     * cancelled. Fails as the recorder does.
     */
    async listen(options: ListenOptions): Promise<HeardTurn | null> {
      const { maxDurationMs, endSilenceMs, judge, onStart, onStatus } = options;
      if (mode !== "interrupted") cancel();
      const isCurrent = runs.begin();
      mode = "listening";
      try {
        await recorder.start();
      } catch (error) {
        if (!isCurrent()) return null;
        cancel();
        throw error;
      }
      if (isCurrent()) onStart?.();
      if (!isCurrent()) return null;

      const config = { ...ENDPOINTER_DEFAULTS, ...endSilenceOverride(endSilenceMs) };
      let ahead: Promise<number> | null = null;
      const answer = async ({ token }: TurnCandidate, ask: Judge) => {
        const verdict = ahead ?? ask(recorder);
        ahead = null;
        endpointer.resolveTurnCandidate(token, { probability: await verdict });
      };
      const endpointer = createTurnEndpointer({
        config,
        maxDurationMs,
        onResult: ({ type }) => end(type),
        onTurnCandidate: judge ? (candidate) => void answer(candidate, judge) : undefined,
      });
      let told: EndpointerState = "calibrating";
      let toldAt = 0;
      const type = await new Promise<HeardTurn["type"] | null>((resolve) => {
        end = resolve;
        hear = (frame) => {
          latest = frame;
          const { rms, samples, sampleRate } = frame;
          // Without the recorder's time, which may have begun before this turn.
          const now = endpointer.push({ rms, samples, sampleRate });
          const leftMs = config.candidateSilenceMs - now.silenceDurationMs;
          if (leftMs > JUDGED_AHEAD_MS) ahead = null;
          else if (leftMs > 0) ahead ??= judge?.(recorder) ?? null;

          if (now.state === told || now.elapsedMs - toldAt < STATUS_EVERY_MS) return;
          told = now.state;
          toldAt = now.elapsedMs;
          onStatus?.(told);
        };
        unheard.splice(0).forEach((frame) => hear(frame));
      });
      if (type === null) return null;

      const recording = type === "no_speech" ? null : await recorder.stop();
      if (!isCurrent()) return null;
      cancel();
      return { type, recording, endpointer: endpointer.getSnapshot() };
    },

    /** The learner says that he has finished. */
    finish: () => end("manual"),

    /** Drops what was heard and turns the microphone off. */
    cancel,
  };
}
