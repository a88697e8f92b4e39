import type { Samples } from "../../practice/capture/pcm";
import { createFft } from "./fft";

/** The model was trained on sound prepared in exactly this way. */
export const LOG_MEL_CONFIG = Object.freeze({
  /** Hz */
  sampleRate: 16_000,
  nFft: 400,
  hopLength: 160,
  nMels: 80,
  /** Hz */
  fMin: 0,
  fMax: 8000,
  nSamples: 128_000,
  nFrames: 800,
});
type LogMelConfig = Record<keyof typeof LOG_MEL_CONFIG, number>;

const LINEAR_HZ_PER_MEL = 200 / 3;
const LOG_START_HZ = 1000;
const LOG_START_MEL = LOG_START_HZ / LINEAR_HZ_PER_MEL;
const LOG_STEP = Math.log(6.4) / 27;

export const hzToMel = (hz: number) =>
  hz < LOG_START_HZ
    ? hz / LINEAR_HZ_PER_MEL
    : LOG_START_MEL + Math.log(hz / LOG_START_HZ) / LOG_STEP;

export const melToHz = (mel: number) =>
  mel < LOG_START_MEL
    ? mel * LINEAR_HZ_PER_MEL
    : LOG_START_HZ * Math.exp(LOG_STEP * (mel - LOG_START_MEL));

/** Periodic: as if the window went on after its end. */
const hannWindow = (length: number) =>
  Float64Array.from({ length }, (_, index) => 0.5 - 0.5 * Math.cos((2 * Math.PI * index) / length));

/** One row of weights for each mel band, over all bins of the spectrum. */
export function createMelFilterbank(options: Partial<LogMelConfig> = {}): Float64Array {
  const { nMels, nFft, sampleRate, fMin, fMax } = { ...LOG_MEL_CONFIG, ...options };
  const nBins = Math.floor(nFft / 2) + 1;
  const melMin = hzToMel(fMin);
  const melStep = (hzToMel(fMax) - melMin) / (nMels + 1);
  const edgeOf = (point: number) => melToHz(melMin + melStep * point);
  const weights = new Float64Array(nMels * nBins);
  for (let mel = 0; mel < nMels; mel += 1) {
    const [lower, centre, upper] = [edgeOf(mel), edgeOf(mel + 1), edgeOf(mel + 2)];
    for (let bin = 0; bin < nBins; bin += 1) {
      const hz = (sampleRate / 2) * (bin / (nBins - 1));
      const rise = (hz - lower) / (centre - lower);
      const fall = (upper - hz) / (upper - centre);
      // The same area for each band, however wide it is.
      weights[mel * nBins + bin] = Math.max(0, Math.min(rise, fall)) * (2 / (upper - lower));
    }
  }
  return weights;
}

/** Nearly all weights are 0: each band needs a few neighbouring bins only. */
function createBands(config: LogMelConfig) {
  const weights = createMelFilterbank(config);
  const nBins = weights.length / config.nMels;
  return Array.from({ length: config.nMels }, (_, mel) => {
    const row = weights.subarray(mel * nBins, (mel + 1) * nBins);
    const first = Math.max(0, row.findIndex(Boolean));
    let end = nBins;
    while (end > first && row[end - 1] === 0) end -= 1;
    return { first, weights: row.subarray(first, end) };
  });
}

/** Yields how strong each band is in each frame, band by band. Keeps its working memory. */
export function createLogMelExtractor(overrides: Partial<LogMelConfig> = {}) {
  const config = { ...LOG_MEL_CONFIG, ...overrides };
  const { nFft, hopLength, nMels, nSamples, nFrames } = config;
  const fft = createFft(nFft);
  const window = hannWindow(nFft);
  const bands = createBands(config);
  const lastBin = Math.floor(nFft / 2);
  const [even, odd, re, im] = Array.from({ length: 4 }, () => new Float64Array(nFft)) as [
    Float64Array,
    Float64Array,
    Float64Array,
    Float64Array,
  ];
  const evenPower = new Float64Array(lastBin + 1);
  const oddPower = new Float64Array(lastBin + 1);
  const logMel = new Float64Array(nMels * nFrames);

  /** The frame's middle lies on its own sample; beyond the ends the sound is mirrored. */
  function cutFrame(samples: Samples, frame: number, target: Float64Array): void {
    const start = frame * hopLength - nFft / 2;
    for (let index = 0; index < nFft; index += 1) {
      let from = Math.abs(start + index);
      if (from >= nSamples) from = 2 * nSamples - 2 - from;
      target[index] = samples[from]! * window[index]!;
    }
  }

  /** The transform of a real signal is symmetric, so two frames fit into one and come apart again. */
  function computePowers(): void {
    fft.forward(even, odd, re, im);
    for (let bin = 0; bin <= lastBin; bin += 1) {
      const mirrored = bin === 0 ? 0 : nFft - bin;
      const sumRe = re[bin]! + re[mirrored]!;
      const sumIm = im[bin]! + im[mirrored]!;
      const differenceRe = re[bin]! - re[mirrored]!;
      const differenceIm = im[bin]! - im[mirrored]!;
      evenPower[bin] = (sumRe * sumRe + differenceIm * differenceIm) / 4;
      oddPower[bin] = (sumIm * sumIm + differenceRe * differenceRe) / 4;
    }
  }

  /** Returns the strongest band's value. */
  function storeBands(power: Float64Array, frame: number): number {
    let strongest = -Infinity;
    for (let mel = 0; mel < nMels; mel += 1) {
      const { first, weights } = bands[mel]!;
      let sum = 0;
      for (let bin = 0; bin < weights.length; bin += 1) sum += weights[bin]! * power[first + bin]!;
      const value = Math.log10(Math.max(sum, 1e-10));
      logMel[mel * nFrames + frame] = value;
      if (value > strongest) strongest = value;
    }
    return strongest;
  }

  return (samples: Samples): Samples => {
    if (samples.length !== nSamples) {
      throw new Error(`expected ${nSamples} samples, got ${samples.length}`);
    }
    let strongest = -Infinity;
    for (let frame = 0; frame < nFrames; frame += 2) {
      const hasSecond = frame + 1 < nFrames;
      cutFrame(samples, frame, even);
      if (hasSecond) cutFrame(samples, frame + 1, odd);
      computePowers();
      strongest = Math.max(strongest, storeBands(evenPower, frame));
      if (hasSecond) strongest = Math.max(strongest, storeBands(oddPower, frame + 1));
    }
    const features = new Float32Array(logMel.length);
    for (let index = 0; index < features.length; index += 1) {
      features[index] = (Math.max(logMel[index]!, strongest - 8) + 4) / 4;
    }
    return features;
  };
}
