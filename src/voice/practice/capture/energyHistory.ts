import { rootMeanSquare, type Samples } from "./pcm";

const ENERGY_HISTORY_MS = 3000;

/** How loud one block of sound was. */
export interface EnergyFrame {
  rms: number;
  /** From 1, since the start or the last reset. */
  frame: number;
  samples: number;
  sampleRate: number;
  /** All sound up to the end of this block. */
  elapsedMs: number;
}

/** The loudness of the last three seconds block by block, and that of all sound together. */
export function createEnergyHistory() {
  let frames: EnergyFrame[] = [];
  let samples = 0;
  let squares = 0;
  let count = 0;

  const append = (rms: number, length: number, sampleRate: number): EnergyFrame => {
    samples += length;
    squares += rms * rms * length;
    count += 1;
    const elapsedMs = Math.round((samples * 1000) / sampleRate);
    const frame = { rms, frame: count, samples: length, sampleRate, elapsedMs };
    frames.push(frame);
    return frame;
  };

  return {
    add(block: Samples, sampleRate: number): EnergyFrame {
      const frame = append(rootMeanSquare(block), block.length, sampleRate);
      while (frames.length > 1 && frames[0]!.elapsedMs < frame.elapsedMs - ENERGY_HISTORY_MS) {
        frames.shift();
      }
      return frame;
    },

    /** Counts anew from the newest blocks that hold at least so many samples, and returns them. */
    restart(wanted: number): EnergyFrame[] {
      let first = frames.length;
      for (let kept = 0; kept < wanted && first > 0; first -= 1) kept += frames[first - 1]!.samples;
      const newest = frames.slice(first);
      frames = [];
      samples = 0;
      squares = 0;
      count = 0;
      for (const frame of newest) append(frame.rms, frame.samples, frame.sampleRate);
      return [...frames];
    },

    rms: () => (samples === 0 ? 0 : Math.sqrt(squares / samples)),
  };
}
