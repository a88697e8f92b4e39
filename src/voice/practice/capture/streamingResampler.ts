import type { Samples } from "./pcm";

/**
 * Brings sound of any rate to the one that is wanted, down as well as up: a headset on the phone line
 * has 8000 Hz. It goes from block to block without a click or a lost sample.
 */
export function createStreamingResampler(outputRate: number) {
  let inputRate = 0;
  /** Of the next output in the next block. Below 0 it lies between that block and the last sample. */
  let position = 0;
  let lastSample: number | undefined;

  return {
    push(block: Samples, rate: number): Samples {
      if (rate !== inputRate) {
        inputRate = rate;
        position = 0;
        lastSample = undefined;
      }
      if (block.length === 0) return block;
      const before = lastSample ?? block[0]!;
      lastSample = block.at(-1);
      if (rate === outputRate) return block;

      const step = rate / outputRate;
      const count = Math.max(0, Math.ceil((block.length - 1 - position) / step));
      const output = new Float32Array(count);
      for (let i = 0; i < count; i += 1) {
        const at = position + i * step;
        const index = Math.floor(at);
        const left = index < 0 ? before : block[index]!;
        output[i] = left + (block[index + 1]! - left) * (at - index);
      }
      position += count * step - block.length;
      return output;
    },
  };
}
