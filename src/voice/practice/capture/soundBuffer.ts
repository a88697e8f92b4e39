import { floatToPcm16, type Pcm16, type Samples } from "./pcm";
import { createStreamingResampler } from "./streamingResampler";

export const TARGET_SAMPLE_RATE = 16_000;

const FIRST_SECONDS = 16;

/** Recorded sound at 16 kHz. It is converted as it comes: nothing is left to do when a take ends. */
export function createSoundBuffer() {
  const resampler = createStreamingResampler(TARGET_SAMPLE_RATE);
  let held = new Int16Array(FIRST_SECONDS * TARGET_SAMPLE_RATE);
  let length = 0;

  const last = (samples: number) => held.subarray(Math.max(0, length - samples), length);

  return {
    add(block: Samples, sampleRate: number): void {
      const added = floatToPcm16(resampler.push(block, sampleRate));
      if (length + added.length > held.length) {
        const wider = new Int16Array(held.length * 2);
        wider.set(held);
        held = wider;
      }
      held.set(added, length);
      length += added.length;
    },
    all: (): Pcm16 => last(length),
    last,
    /** Forgets all but the end. */
    keepLast(samples: number): void {
      const kept = last(samples);
      held.set(kept);
      length = kept.length;
    },
  };
}
