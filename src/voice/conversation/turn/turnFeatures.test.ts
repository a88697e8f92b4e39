// @vitest-environment node
import { expect, test, vi } from "vitest";
import { createFft, fftRadixFactors } from "./fft";
import { createLogMelExtractor, createMelFilterbank, hzToMel, melToHz } from "./logMel";
import { createTurnDetector } from "./turnDetector";
import { createTurnJudge } from "./turnJudge";
import { prepareTurnSamples } from "./turnSamples";

/** The same noise each time. */
function noise(length: number): Float32Array<ArrayBuffer> {
  // The seed starts afresh with each call, so a shorter noise is the beginning of a longer one.
  // The products stay far below 2 ** 53 and are therefore exact, which makes the values the same
  // on each machine.
  let seed = 1;
  return new Float32Array(length).map(() => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed / 2_147_483_647 - 0.5;
  });
}

/** By the definition, one value at a time. */
function naiveTransform(re: Float64Array, im: Float64Array) {
  const size = re.length;
  const sum = (term: (index: number, angle: number) => number) =>
    re.map((_, bin) =>
      re.reduce((total, _value, i) => total + term(i, (-2 * Math.PI * bin * i) / size), 0),
    );
  // Real and imaginary part of (re + i·im) · (cos + i·sin); the minus sign in the angle makes it
  // the forward transform.
  return {
    re: sum((i, angle) => re[i]! * Math.cos(angle) - im[i]! * Math.sin(angle)),
    im: sum((i, angle) => re[i]! * Math.sin(angle) + im[i]! * Math.cos(angle)),
  };
}

/**
 * Goes by the length of `a`. Where `b` is shorter the difference is NaN, which fails the
 * comparison; extra values in `b` go unnoticed.
 */
const worstDifference = (a: ArrayLike<number>, b: ArrayLike<number>) =>
  Math.max(...Array.from(a, (value, index) => Math.abs(value - b[index]!)));

// The factors come in pairs of a radix and the length that remains: 400 = 4 · 100, 100 = 4 · 25,
// 25 = 5 · 5, 5 = 5 · 1. The other sizes bring in the radices 2, 3 and 7, and the length 1, which
// has nothing to split.
test.each([
  [400, [4, 100, 4, 25, 5, 5, 5, 1]],
  [42, [2, 21, 3, 7, 7, 1]],
  [7, [7, 1]],
  [1, [1, 1]],
])("a transform of %i values agrees with the definition", (size, factors) => {
  expect(fftRadixFactors(size)).toEqual(factors);
  const re = Float64Array.from(noise(size));
  // Shifted by three values, as the same seed would otherwise make both parts equal.
  const im = Float64Array.from(noise(size + 3).subarray(3));
  const [outRe, outIm] = [new Float64Array(size), new Float64Array(size)];
  createFft(size).forward(re, im, outRe, outIm);
  const expected = naiveTransform(re, im);
  expect(worstDifference(outRe, expected.re)).toBeLessThan(1e-9);
  expect(worstDifference(outIm, expected.im)).toBeLessThan(1e-9);
});

test("features follow their definition, at the mirrored ends too", () => {
  const config = { nSamples: 1600, nFrames: 9 };
  const samples = noise(config.nSamples);
  const weights = createMelFilterbank();
  const logs = Array.from({ length: config.nFrames }, (_, frame) => {
    const cut = Float64Array.from({ length: 400 }, (_value, i) => {
      // Each window is centred on its frame, 160 samples after the one before. Frame 0 starts 200
      // samples early, and the mirror reads sample 200 for i = 0 and sample 1 for i = 199, without
      // repeating sample 0.
      const at = Math.abs(frame * 160 - 200 + i);
      // Divided by 400 and not 399: the periodic form of the window.
      const hann = 0.5 - 0.5 * Math.cos((2 * Math.PI * i) / 400);
      return samples[at < 1600 ? at : 3198 - at]! * hann;
    });
    const { re, im } = naiveTransform(cut, new Float64Array(400));
    return Array.from({ length: 80 }, (_value, mel) => {
      // One row of 201 weights for each band: a real signal of 400 values has 400 / 2 + 1 distinct
      // bins.
      const row = weights.subarray(mel * 201, (mel + 1) * 201);
      const sum = row.reduce((all, weight, k) => all + weight * (re[k]! ** 2 + im[k]! ** 2), 0);
      // The lower bound keeps the logarithm of silence finite, at -10.
      return Math.log10(Math.max(sum, 1e-10));
    });
  });
  // Taken from the loudest value of all frames together, so no frame can be scaled before the last
  // is computed.
  const floor = Math.max(...logs.flat()) - 8;
  const expected = Array.from({ length: 80 * config.nFrames }, (_, index) => {
    // All frames of a band lie side by side, band after band.
    const [mel, frame] = [Math.floor(index / config.nFrames), index % config.nFrames];
    return (Math.max(logs[frame]![mel]!, floor) + 4) / 4;
  });
  expect(worstDifference(createLogMelExtractor(config)(samples), expected)).toBeLessThan(1e-6);
});

test("mel bands are spaced as the model knows them", () => {
  // Up to 1000 Hz a mel is 200 / 3 Hz wide, so 500 Hz gives 7.5. Above that the scale is
  // logarithmic: 8000 Hz gives 15 + 27 · ln 8 / ln 6.4 = 45.2456.
  expect([hzToMel(500), hzToMel(1000), hzToMel(8000)].map((mel) => mel.toFixed(4))).toEqual([
    "7.5000",
    "15.0000",
    "45.2456",
  ]);
  expect(melToHz(hzToMel(3210))).toBeCloseTo(3210);
  // Its bins lie 40 Hz apart, and each band has the same area.
  const last = createMelFilterbank().subarray(79 * 201);
  expect(last.reduce((sum, weight) => sum + weight, 0) * 40).toBeCloseTo(1, 2);
});

test("short speech stands at the end and is measured alone, long speech loses its beginning", () => {
  // The mean of 1 and 3 is 2 and their deviation 1, hence -1 and 1. Had the two zeros in front
  // been measured too, the mean would be 1.
  const short = prepareTurnSamples(Float32Array.of(1, 3), 4);
  expect([...short].map((sample) => Math.round(sample * 1000) / 1000)).toEqual([0, 0, -1, 1]);
  // 100 is cut off before the measuring; otherwise it would shift the mean.
  const long = prepareTurnSamples(Float32Array.of(100, 1, 3), 2);
  expect([...long].map(Math.round)).toEqual([-1, 1]);
});

test("a model that did not load is asked for again, by all who wait together", async () => {
  let loads = 0;
  const heard: number[] = [];
  const detector = createTurnDetector({
    createBackend: async () => {
      loads += 1;
      if (loads === 1) throw new Error("offline");
      return async (features) => {
        heard.push(Math.min(...features), Math.max(...features));
        return 0.8;
      };
    },
  });
  const nothing = new Float32Array();
  const first = await Promise.allSettled([detector.warmUp(), detector.judge(nothing)]);
  expect(first.map(({ status }) => status)).toEqual(["rejected", "rejected"]);
  // Two callers failed, yet there was one load: they shared it.
  expect([loads, detector.loaded]).toEqual([1, false]);

  const [, judgement] = await Promise.all([detector.warmUp(), detector.judge(nothing)]);
  expect(judgement).toMatchObject({ probability: 0.8, finished: true });
  expect([loads, detector.loaded]).toEqual([2, true]);
  // One pair, so the model ran once, for `judge` and not for `warmUp`. Silence is -10 as a
  // logarithm, and (-10 + 4) / 4 = -1.5.
  expect(heard).toEqual([-1.5, -1.5]);
});

test("where nothing can run the model, a talk goes on without it", async () => {
  vi.stubGlobal("WebAssembly", undefined);
  // The judge tests for WebAssembly when it is created, so the stub can be lifted right after.
  const judge = createTurnJudge();
  vi.unstubAllGlobals();
  judge.warmUp();
  const snapshot = () => ({ samples: new Float32Array(), sampleRate: 16_000 });
  // A 1 leaves the endpointer at its plain end silence. An answer of 0 would stretch each pause to
  // the ceiling.
  expect(await judge.judge({ snapshot })).toBe(1);
});
