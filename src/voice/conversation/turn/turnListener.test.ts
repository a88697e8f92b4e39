// @vitest-environment node
import { expect, test } from "vitest";
import { createEnergyHistory, type EnergyFrame } from "../../practice/capture/energyHistory";
import type { PcmRecorder, PcmRecording } from "../../practice/capture/pcmRecorder";
import { createTurnListener } from "./turnListener";

const RATE = 16_000;
const QUIET = 0.001;
/**
 * Must lie above the thresholds that are calibrated on `QUIET`, or no test here hears speech.
 */
const VOICE = 0.05;

/** Records what `hear` plays, in blocks of 10 ms; a take is known by its length. */
function createFakeRecorder() {
  let energy = createEnergyHistory();
  let isActive = false;
  let durationMs = 0;
  let tell = (_frame: EnergyFrame): void => undefined;
  const log: string[] = [];
  const off = () => {
    // Logs only a real change, so `stop` followed by `cancel` leaves a single entry.
    if (isActive) log.push(`off after ${durationMs}`);
    isActive = false;
  };
  const recorder = {
    start: async () => {
      // A recorder that is already on goes on with its take, as after an interruption, and logs no
      // second "on".
      if (isActive) return;
      energy = createEnergyHistory();
      durationMs = 0;
      isActive = true;
      log.push("on");
    },
    stop: async () => {
      off();
      return { durationMs } as PcmRecording;
    },
    cancel: off,
    onEnergy: (listener: typeof tell) => {
      tell = listener;
      return () => undefined;
    },
    resetCapture: (keptMs: number) => {
      const energyFrames = energy.restart((keptMs * RATE) / 1000);
      // The take shrinks to the frames that were kept: 500 ms are 8000 samples, or 50 blocks.
      durationMs = energyFrames.length * 10;
      return { energyFrames, durationMs, sampleRate: RATE };
    },
  } as unknown as PcmRecorder;

  async function hear(...sounds: [rms: number, ms: number][]): Promise<void> {
    for (const [rms, ms] of sounds) {
      // Once the recorder is off the rest of the sound is lost, and `durationMs` stays where it
      // was.
      for (let heard = 0; heard < ms && isActive; heard += 10) {
        durationMs += 10;
        // 160 samples at 16000 Hz are 10 ms, and a block of one constant value has that value as
        // its root mean square.
        tell(energy.add(new Float32Array(160).fill(rms), RATE));
      }
      // Lets pending promises run between two sounds. Within one sound nothing else gets a turn,
      // so answers and endings that wait on a promise take effect only after it.
      await new Promise(setImmediate);
    }
  }
  return { recorder, hear, log };
}

function openListener() {
  const { recorder, hear, log } = createFakeRecorder();
  return { listener: createTurnListener(recorder), hear, log };
}

const TURN = { maxDurationMs: 20_000 };

test("the words of an interruption are the first of the turn, in the recording and for the ear", async () => {
  const { listener, hear, log } = openListener();
  let interruptions = 0;
  expect(await listener.watch(() => (interruptions += 1))).toBe(true);
  // The interruption is noticed with the last of the 120 ms, so the 500 ms that are kept hold 380
  // ms of quiet and 120 ms of voice.
  await hear([QUIET, 4000], [VOICE, 120]);
  expect(interruptions).toBe(1);
  // The reply fades, and its end is told.
  await hear([VOICE, 300]);
  listener.endWatch();

  const turn = listener.listen(TURN);
  // Played before `listen` has got past its wait for the recorder. These frames are stored behind
  // the earlier ones and replayed together, which makes 120 + 300 = 420 ms of speech.
  await hear([QUIET, 2000]);
  expect(await turn).toMatchObject({
    type: "completed",
    recording: { durationMs: 500 + 300 + 2000 },
    endpointer: { speechDurationMs: 420, elapsedMs: 2800 },
  });
  // A single "on": the microphone was not restarted between the interruption and the turn.
  expect(log).toEqual(["on", "off after 2800"]);
});

test("after an interrupted line a second one plays to its end, and is in no recording", async () => {
  const { listener, hear, log } = openListener();
  await listener.watch(() => undefined);
  await hear([QUIET, 1000], [VOICE, 300]);
  listener.endWatch();
  // The watch is refused and the microphone turned off, so the 6000 ms of voice that follow reach
  // no one. The turn then starts a new take of 1000 + 500 + 2000 ms.
  expect(await listener.watch(() => expect.unreachable())).toBe(false);
  await hear([VOICE, 6000]);
  listener.endWatch();

  const turn = listener.listen(TURN);
  await hear([QUIET, 1000], [VOICE, 500], [QUIET, 2000]);
  expect(await turn).toMatchObject({ type: "completed", recording: { durationMs: 3500 } });
  expect(log).toEqual(["on", expect.any(String), "on", "off after 3500"]);
});

test("a line that nobody interrupts leaves the microphone off", async () => {
  const { listener, hear, log } = openListener();
  await listener.watch(() => expect.unreachable());
  await hear([QUIET, 3000]);
  // Here the watch is still undisturbed, so ending it cancels the recording; after an interruption
  // the same call would leave it running.
  listener.endWatch();
  expect(log).toEqual(["on", "off after 3000"]);
});

test("the judge is asked in time for its answer to end the turn with the silence", async () => {
  const { listener, hear } = openListener();
  const answers: ((probability: number) => void)[] = [];
  const judge = () => new Promise<number>((resolve) => answers.push(resolve));
  const turn = listener.listen({ ...TURN, judge });
  // Speech that goes on makes a question void.
  await hear([QUIET, 300], [VOICE, 500], [QUIET, 1900], [VOICE, 100], [QUIET, 1800]);
  // One question for each pause, both asked ahead of time. The first lost its use when the voice
  // returned.
  expect(answers).toHaveLength(2);
  // If this 0 counted, the turn would wait for three times the end silence and stay open below.
  answers[0]!(0);
  answers[1]!(1);
  // The 200 ms run through without a break, so the silence stands at 2000 when the answer is taken
  // up. A probability of 1 asks for no more than that and ends the turn at once.
  await hear([QUIET, 200], [QUIET, 10]);
  expect((await turn)?.endpointer.result).toMatchObject({
    reason: "semantic_end",
    silenceDurationMs: 2000,
  });
  // The candidate took over the answer already asked for, and no third question was needed.
  expect(answers).toHaveLength(2);
});

test("a turn ends once: by hand, without speech, or with nothing when it was cancelled", async () => {
  const { listener, hear, log } = openListener();
  const byHand = listener.listen(TURN);
  await hear([QUIET, 300], [VOICE, 1000]);
  listener.finish();
  // The promise is already settled, so the second call has no effect.
  listener.finish();
  expect(await byHand).toMatchObject({ type: "manual", recording: { durationMs: 1300 } });

  const silent = listener.listen(TURN);
  await hear([QUIET, 6000]);
  expect(await silent).toMatchObject({ type: "no_speech", recording: null });

  const cancelled = listener.listen(TURN);
  await hear([VOICE, 500]);
  listener.finish();
  // Comes before the listener can act on `finish`, which needs a promise to continue. By then the
  // run is no longer current, and the turn yields null despite its speech.
  listener.cancel();
  expect(await cancelled).toBeNull();
  expect(log.filter((entry) => entry === "on")).toHaveLength(3);
  // Three times on and three times off: each of the endings releases the microphone exactly once.
  expect(log).toHaveLength(6);
});
