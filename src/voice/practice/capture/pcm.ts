/** Samples from -1 to 1, one channel. */
export type Samples = Float32Array<ArrayBuffer>;
/** Samples as whole numbers of 16 bits, as files and the live connection carry them. */
export type Pcm16 = Int16Array<ArrayBuffer>;

/** How loud it is: 0 for silence, and for nothing. */
export function rootMeanSquare(samples: Samples): number {
  let sum = 0;
  for (let i = 0; i < samples.length; i += 1) sum += samples[i]! * samples[i]!;
  return samples.length === 0 ? 0 : Math.sqrt(sum / samples.length);
}

/** Fractions are dropped. */
export function floatToPcm16(samples: Samples): Pcm16 {
  const output = new Int16Array(samples.length);
  for (let i = 0; i < samples.length; i += 1) {
    const sample = Math.max(-1, Math.min(1, samples[i]!));
    output[i] = sample * (sample < 0 ? 32_768 : 32_767);
  }
  return output;
}

export function pcm16ToFloat(samples: Pcm16): Samples {
  const output = new Float32Array(samples.length);
  for (let i = 0; i < samples.length; i += 1) {
    const sample = samples[i]!;
    output[i] = sample / (sample < 0 ? 32_768 : 32_767);
  }
  return output;
}
