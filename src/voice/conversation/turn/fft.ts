/** Pairs of a radix and the length that remains, such as 4, 2, 2, 1 for 8. */
export function fftRadixFactors(size: number): number[] {
  // For 400 the result is 4, 100, 4, 25, 5, 5, 5, 1. The loop body runs at least once, so size 1
  // gives 1, 1.
  const factors: number[] = [];
  let rest = size;
  let radix = 4;
  do {
    while (rest % radix !== 0) {
      if (radix === 4) radix = 2;
      else if (radix === 2) radix = 3;
      else radix += 2;
      // Smaller factors are already divided out, so once the square exceeds the rest, the rest is
      // itself prime and becomes the last radix.
      if (radix * radix > rest) radix = rest;
    }
    rest /= radix;
    factors.push(radix, rest);
  } while (rest > 1);
  return factors;
}

/** A discrete Fourier transform of one size, for any number of uses. */
export function createFft(size: number) {
  if (!Number.isInteger(size) || size < 1) {
    throw new Error(`FFT size must be a positive integer, got ${size}`);
  }
  const factors = Object.freeze(fftRadixFactors(size));
  // The angles are negative, as the forward transform needs. Step k is k/size of a full turn.
  const turns = Float64Array.from({ length: size }, (_, step) => (-2 * Math.PI * step) / size);
  const cosines = turns.map(Math.cos);
  const sines = turns.map(Math.sin);
  const scratchRe = new Float64Array(Math.max(...factors));
  const scratchIm = new Float64Array(scratchRe.length);
  // Set by each call of forward and read by the nested functions, which spares passing four arrays
  // through the recursion.
  let inRe: Float64Array;
  let inIm: Float64Array | null;
  let outRe: Float64Array;
  let outIm: Float64Array;

  /** Every `stride`th input value from `from` on becomes a part of the output that begins at `to`. */
  function transform(stage: number, from: number, stride: number, to: number): void {
    // Radix and remaining length sit side by side, so the next stage begins two entries further
    // on.
    const radix = factors[stage]!;
    const length = factors[stage + 1]!;
    // For size 8 the first radix is 4 and the length 2: part 1 reads inputs 1 and 5 and fills
    // outputs 2 and 3.
    for (let part = 0; part < radix; part += 1) {
      const start = from + part * stride;
      if (length > 1) {
        transform(stage + 2, start, stride * radix, to + part * length);
      } else {
        outRe[to + part] = inRe[start]!;
        outIm[to + part] = inIm ? inIm[start]! : 0;
      }
    }
    // Combining needs the finished transforms of all parts, so it comes after the loop.
    for (let offset = 0; offset < length; offset += 1) combine(radix, length, stride, to, offset);
  }

  function combine(radix: number, length: number, stride: number, to: number, offset: number) {
    // The results overwrite the very places the parts are read from, hence the copy.
    for (let part = 0; part < radix; part += 1) {
      scratchRe[part] = outRe[to + offset + part * length]!;
      scratchIm[part] = outIm[to + offset + part * length]!;
    }
    for (let bin = offset; bin < radix * length; bin += length) {
      let re = scratchRe[0]!;
      let im = scratchIm[0]!;
      let turn = 0;
      for (let part = 1; part < radix; part += 1) {
        turn += stride * bin;
        // Stride times bin stays below size, so one subtraction is enough to keep the index inside
        // the tables.
        if (turn >= size) turn -= size;
        re += scratchRe[part]! * cosines[turn]! - scratchIm[part]! * sines[turn]!;
        im += scratchRe[part]! * sines[turn]! + scratchIm[part]! * cosines[turn]!;
      }
      outRe[to + bin] = re;
      outIm[to + bin] = im;
    }
  }

  return {
    size,
    factors,
    /** A missing imaginary input counts as 0. Inputs and outputs must be different arrays. */
    forward(
      inputRe: Float64Array,
      inputIm: Float64Array | null | undefined,
      outputRe: Float64Array,
      outputIm: Float64Array,
    ): void {
      inRe = inputRe;
      inIm = inputIm ?? null;
      outRe = outputRe;
      outIm = outputIm;
      transform(0, 0, 1, 0);
    },
  };
}
