// @vitest-environment node
import { expect, test } from "vitest";
import { createBargeInWatcher } from "./bargeInWatcher";
import { endSilenceOverride } from "./endpointerConfig";
import { createTurnEndpointer, type EndpointerOptions } from "./turnEndpointer";

type Endpointer = ReturnType<typeof createTurnEndpointer>;
type Sound = [rms: number, ms: number];

/**
 * Must agree with the frames pushed below: 160 samples at 16,000 Hz last 10 ms.
 */
const FRAME_MS = 10;
/**
 * In a room this quiet the threshold is the minimum of 0.008, as 0.001 × 2.5 is less. The voice
 * lies above even the highest threshold, 0.04, so it counts as speech in any room.
 */
const QUIET = 0.001;
const VOICE = 0.05;

function hear(endpointer: Endpointer, ...sounds: Sound[]): void {
  for (const [rms, ms] of sounds) {
    for (let heard = 0; heard < ms; heard += FRAME_MS) {
      endpointer.push({ rms, samples: 160, sampleRate: 16_000 });
    }
  }
}

/** "late" never comes; the last answer is given to all further questions. */
type Answer = number | "late" | "throws";

function listen(sounds: Sound[], answers: Answer[], options: EndpointerOptions = {}) {
  const asked: number[] = [];
  const endpointer = createTurnEndpointer({
    ...options,
    onTurnCandidate: answers.length
      ? ({ token, silenceDurationMs }) => {
          // Read before the question is recorded, so the first question gets the first answer.
          const answer = answers[Math.min(asked.length, answers.length - 1)]!;
          asked.push(silenceDurationMs);
          if (answer === "throws") throw new Error("no model");
          if (answer !== "late") endpointer.resolveTurnCandidate(token, { probability: answer });
        }
      : undefined,
  });
  hear(endpointer, ...sounds);
  const { result } = endpointer.getSnapshot();
  // The result is null as long as the turn has not ended, and so is what was heard.
  return { heard: result && [result.type, result.reason, result.silenceDurationMs], asked };
}

/**
 * The room lasts exactly as long as calibration, and the words just reach the 250 ms that count as
 * speech. The pause outlasts every limit, so each case comes to an end by itself.
 */
const ROOM: Sound = [QUIET, 300];
const WORDS: Sound = [VOICE, 250];
const PAUSE: Sound = [QUIET, 10_000];

// The last number is the silence at the end. A judge who says 0.75 at 2000 ms is asked again 400
// ms later, and 0.9 ends the turn at 2400. One who never agrees holds it until 6000. In the loud
// room 0.03 × 2.5 = 0.075 is capped at 0.04, so 0.039 is silence and 0.05 is speech. A gap of 120
// ms joins 100 and 150 ms of voice into enough speech; one of 130 ms does not.
test.each<[string, Sound[], Answer[], EndpointerOptions, unknown]>([
  ["silence alone", [ROOM, WORDS, PAUSE], [], {}, ["completed", "end_silence", 2000]],
  ["a sure judge", [ROOM, WORDS, PAUSE], [1], {}, ["completed", "semantic_end", 2000]],
  ["surer at last", [ROOM, WORDS, PAUSE], [0.75, 0.9], {}, ["completed", "semantic_end", 2400]],
  ["sure of a pause", [ROOM, WORDS, PAUSE], [0], {}, ["completed", "hold_ceiling", 6000]],
  ["no answer", [ROOM, WORDS, PAUSE], ["late"], {}, ["completed", "turn_verdict_timeout", 6000]],
  ["no judge after all", [ROOM, WORDS, PAUSE], ["throws"], {}, ["completed", "hold_ceiling", 6000]],
  [
    "speech while calibrating",
    [[QUIET, 50], WORDS, PAUSE],
    [],
    {},
    ["completed", "end_silence", 2000],
  ],
  ["nobody speaks", [PAUSE], [], {}, ["no_speech", "no_speech_timeout", 0]],
  ["a door, no speech", [ROOM, [VOICE, 240], PAUSE], [], {}, ["no_speech", "no_speech_timeout", 0]],
  [
    "a first word at the last moment",
    [[QUIET, 4900], WORDS, PAUSE],
    [],
    {},
    ["completed", "end_silence", 2000],
  ],
  [
    "pauses within the first words",
    [ROOM, [VOICE, 100], [QUIET, 120], [VOICE, 150], PAUSE],
    [],
    {},
    ["completed", "end_silence", 2000],
  ],
  [
    "too long a pause within them",
    [ROOM, [VOICE, 100], [QUIET, 130], [VOICE, 150], PAUSE],
    [],
    {},
    ["no_speech", "no_speech_timeout", 0],
  ],
  ["talk without end", [ROOM, [VOICE, 30_000]], [], {}, ["max_duration", "max_duration", 0]],
  [
    "the limit waits for an open question",
    [ROOM, WORDS, PAUSE],
    ["late"],
    { maxDurationMs: 3000 },
    ["completed", "turn_verdict_timeout", 6000],
  ],
  [
    "loud rooms do not hide loud voices",
    [
      [0.03, 300],
      [0.039, 1000],
      [VOICE, 250],
      [0.039, 3000],
    ],
    [],
    {},
    ["completed", "end_silence", 2000],
  ],
  [
    "the server's own silence",
    [ROOM, WORDS, PAUSE],
    [],
    { config: endSilenceOverride("3000") },
    ["completed", "end_silence", 3000],
  ],
])("%s", (_name, sounds, answers, options, expected) => {
  expect(listen(sounds, answers, options).heard).toEqual(expected);
});

test("the judge is asked again every 400 ms of silence, and from the start after more speech", () => {
  // The answer 0 keeps the turn open. Silence of 2900 ms brings questions at 2000, 2400 and 2800;
  // a single frame of voice resets the count, and the next 2100 ms bring only one.
  const { asked } = listen([ROOM, WORDS, [QUIET, 2900], [VOICE, 10], [QUIET, 2100]], [0]);
  expect(asked).toEqual([2000, 2400, 2800, 2000]);
});

test("an answer that comes after more speech, or after the end, changes nothing", () => {
  const tokens: number[] = [];
  const results: string[] = [];
  const endpointer = createTurnEndpointer({
    onTurnCandidate: ({ token }) => tokens.push(token),
    onResult: ({ type }) => results.push(type),
  });
  // Each silence of 2000 ms raises one question, and the frame of voice between them makes the
  // first token stale.
  hear(endpointer, ROOM, WORDS, [QUIET, 2000], [VOICE, 10], [QUIET, 2000]);
  expect(endpointer.resolveTurnCandidate(tokens[0]!, { probability: 1 }).finished).toBe(false);
  endpointer.cancel();
  // This token belongs to the latest question, so only the cancelling can make its answer void.
  endpointer.resolveTurnCandidate(tokens[1]!, { probability: 1 });
  expect(endpointer.getSnapshot()).toMatchObject({ state: "cancelled", result: null });
  expect(results).toEqual([]);
});

test("times are those of the sound: a frame from the past takes none, one without loudness is none", () => {
  const endpointer = createTurnEndpointer();
  endpointer.push({ rms: QUIET, elapsedMs: 200 });
  endpointer.push({ rms: QUIET, elapsedMs: 100 });
  endpointer.push({ rms: NaN, elapsedMs: 900 });
  // The clock stood at 200: the earlier frame did not turn it back, and the NaN frame did not move
  // it to 900. These 480 samples, given without a rate, add 10 ms, as at 48 kHz.
  expect(endpointer.push({ rms: QUIET, samples: 480 }).elapsedMs).toBe(210);
});

// Expected are end silence, candidate silence, base, minimum and maximum, in the order of the
// returned object. 3000 shifts the last three by 1000, and 500 by -1500. The others give nothing:
// 2000 is the default, 499 and 8001 lie just outside the range, 2500.5 is no integer, null becomes
// 0 and "soon" NaN.
test.each<[unknown, number[]]>([
  [3000, [3000, 3000, 6000, 8000, 22_000]],
  [500, [500, 500, 3500, 5500, 19_500]],
  ...[2000, 499, 8001, 2500.5, null, "soon"].map((value): [unknown, []] => [value, []]),
])("an end silence of %s changes what belongs to it, or nothing", (value, expected) => {
  expect(Object.values(endSilenceOverride(value))).toEqual(expected);
});

test("an interruption is told once, however often the speaker begins anew", () => {
  let told = 0;
  const watcher = createBargeInWatcher({
    onSpeechStart: () => {
      // The fault must neither stop the frames that follow nor cause a second call.
      told += 1;
      throw new Error("a fault of the page");
    },
  });
  // After 200 ms of calibration, 110 ms of voice stay just below the 120 ms needed.
  hear(watcher, [QUIET, 200], [VOICE, 110]);
  expect(told).toBe(0);
  // The first frame here completes the 120 ms; the voice after the silence must not be told again.
  hear(watcher, [VOICE, 100], [QUIET, 1000], [VOICE, 500]);
  expect(told).toBe(1);
});
