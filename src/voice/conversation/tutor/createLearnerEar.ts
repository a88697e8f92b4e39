/*
 * Hears one turn of the learner and keeps phase, hint, isJudging and listenEpoch in the shared
 * store up to date. hear passes on a recording that is long and loud enough and otherwise gives
 * null, after which the talk's loop listens again. The hint for quiet speech has its own timer and
 * may outlast the turn.
 */
import type { Store } from "@/platform/store";
import type { PcmRecording } from "../../practice/capture/pcmRecorder";
import type { Ears, TutorDependencies } from "./tutorDependencies";
import type { TutorState } from "./tutorState";

const TUTOR_MIN_CAPTURE_MS = 300;
const TUTOR_MIN_CAPTURE_RMS = 0.004;
const LONGEST_TURN_MS = 120_000;
const LONG_TURN_MS = 60_000;
const TOO_QUIET_HINT_MS = 4000;
/** Shorter pauses belong to speaking, and the page stays calm. */
const NOTED_PAUSE_MS = 500;

/** Listens to the learner, and says on the screen what is amiss. */
export function createLearnerEar(
  store: Store<TutorState>,
  { readConfig, judge }: Pick<TutorDependencies, "readConfig" | "judge">,
) {
  const update = (changes: Partial<TutorState>) => store.set({ ...store.get(), ...changes });
  let quietTimer: ReturnType<typeof setTimeout> | undefined;

  function clearHint(): void {
    clearTimeout(quietTimer);
    update({ hint: null, isJudging: false });
  }

  function showTooQuiet(): void {
    clearHint();
    update({ hint: "tooQuiet" });
    quietTimer = setTimeout(clearHint, TOO_QUIET_HINT_MS);
  }

  /** One turn. Null when there is nothing to answer; fails as the recorder does. */
  async function hear(ears: Ears): Promise<PcmRecording | null> {
    // Only "long" is cleared, as it belongs to the turn before; "tooQuiet" stays readable while
    // the next turn begins.
    const { hint, listenEpoch } = store.get();
    if (hint === "long") clearHint();
    update({ phase: "listening", isJudging: false, listenEpoch: listenEpoch + 1 });
    const config = readConfig();
    let pauseTimer: ReturnType<typeof setTimeout> | undefined;
    const longTimer = setTimeout(() => update({ hint: "long" }), LONG_TURN_MS);
    try {
      const turn = await ears.listen({
        maxDurationMs: LONGEST_TURN_MS,
        endSilenceMs: config?.vad_end_silence_ms,
        judge: config?.turn_detection_enabled === true ? judge : null,
        // Each status starts the wait anew: 300 ms of silence followed by speech leaves isJudging
        // false, and 500 ms without another status sets it.
        onStatus: (state) => {
          clearTimeout(pauseTimer);
          if (state === "silence_after_speech" || state === "awaiting_turn_verdict") {
            pauseTimer = setTimeout(() => update({ isJudging: true }), NOTED_PAUSE_MS);
          } else if (store.get().isJudging) update({ isJudging: false });
        },
      });
      if (!turn?.recording) return null;
      const { durationMs, rms } = turn.recording;
      if (durationMs >= TUTOR_MIN_CAPTURE_MS && rms >= TUTOR_MIN_CAPTURE_RMS) return turn.recording;
      if (turn.type === "manual") showTooQuiet();
      return null;
    } finally {
      // Otherwise a turn that was over after 20 seconds would still bring up the "long" hint at
      // 60.
      clearTimeout(longTimer);
      clearTimeout(pauseTimer);
    }
  }

  return { hear, showTooQuiet, clearHint };
}
