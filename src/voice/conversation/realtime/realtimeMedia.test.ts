/*
 * Checks the capture and playback of realtime sound without audio hardware. For capture, a fake
 * tap hands its block handler to the test, which feeds in samples and examines the frames that
 * leave. For playback, fake audio classes record when each sound starts and stops, while the test
 * moves the context's clock and state by hand.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Samples } from "../../practice/capture/pcm";
import { createRealtimeCapture } from "./realtimeCapture";
import { createRealtimePlayback } from "./realtimePlayback";

let hear: (block: Samples) => void = () => undefined;
const close = vi.fn();
const capture = createRealtimeCapture({
  open: async (_, onBlock) => {
    hear = onBlock;
    return { sampleRate: 48_000, close };
  },
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

// Frame sizes are in bytes: 16,000 Hz for 20 ms is 320 samples, so 640 bytes; the usual 24,000 Hz
// gives 960.
test.each([
  ["as asked", 16_000, 640],
  ["at the usual rate", null, 960],
  ["at the usual rate, when asked for nonsense", 0, 960],
])("sound leaves in frames of 20 ms, %s", async (_, rate, frameBytes) => {
  const stream = { getTracks: () => [{ readyState: "live" }] } as unknown as MediaStream;
  const end = new AbortController();
  const frames: number[][] = [];
  await capture(stream, end.signal, {
    rate,
    // The copy is needed because the next frame overwrites the same memory.
    onFrame: (frame) => frames.push([...frame]),
    onLevel: () => undefined,
  });
  // 374 blocks of 128 samples are 47,872 at 48,000 Hz, about 0.997 s: 49 whole frames and a
  // remainder.
  for (let block = 0; block < 374; block += 1) {
    hear(Float32Array.from({ length: 128 }, (__, i) => (block * 128 + i) / 48_000));
  }
  // Nearly a second of sound that rises steadily; what does not fill a frame stays behind.
  expect(frames.map(({ length }) => length)).toEqual(Array(49).fill(frameBytes));
  const samples = new Int16Array(Uint8Array.from(frames.flat()).buffer);
  // The ramp climbs to full scale in one second, and frameBytes * 25 is the samples in a second:
  // 640 * 25 = 16,000. A gap or a repeated frame would break the line.
  const step = 32_767 / (frameBytes * 25);
  expect(samples.every((sample, i) => Math.abs(sample - i * step) < 2)).toBe(true);

  end.abort();
  expect(close).toHaveBeenCalled();
});

test("what arrives is heard without gaps, and what comes after an interruption at once", () => {
  vi.useFakeTimers();
  const context = {
    currentTime: 10,
    state: "running",
    onstatechange: () => undefined,
    resume: async () => void (context.state = "running"),
    suspend: async () => context.turn("suspended"),
    // Changes the state first and then tells the listener, which reads it.
    turn: (state: string) => {
      context.state = state;
      context.onstatechange();
    },
    createBuffer: (_: number, length: number, rate: number) => ({
      duration: length / rate,
      copyToChannel: () => undefined,
    }),
  };
  const played: { from: number; until: number | null }[] = [];
  const node = { connect: () => undefined, disconnect: () => undefined };
  vi.stubGlobal("AudioContext", function AudioContext() {
    return context;
  });
  vi.stubGlobal("GainNode", function GainNode() {
    const [setValueAtTime, linearRampToValueAtTime, cancelScheduledValues] = Array(3).fill(vi.fn());
    const gain = { value: 1, setValueAtTime, linearRampToValueAtTime, cancelScheduledValues };
    return { ...node, gain };
  });
  vi.stubGlobal("AudioBufferSourceNode", function AudioBufferSourceNode() {
    const sound = { from: 0, until: null as number | null };
    played.push(sound);
    const start = (time: number) => (sound.from = time);
    return { ...node, start, stop: (time: number) => (sound.until = time) };
  });

  const playback = createRealtimePlayback();
  // A tenth of a second each; half a sample too much does no harm.
  const frame = () => playback.pushFrame(new ArrayBuffer(4801));
  frame();
  frame();
  expect(playback.isSpeaking()).toBe(true);
  // Halfway through the second frame, which lasts from 10.1 to 10.2. The stop holds for 1 s and
  // fades for 1 s, hence the end at 12.15.
  context.currentTime = 10.15;
  playback.stop();
  expect(playback.isSpeaking()).toBe(false);
  frame();
  // The third frame ended at 10.25, so the fourth starts at the present time, not in the past.
  context.currentTime = 11;
  frame();
  expect(played).toEqual([
    { from: 10, until: 12.15 },
    { from: 10.1, until: 12.15 },
    { from: 10.15, until: null },
    { from: 11, until: null },
  ]);

  // A phone call in the middle of a sentence.
  context.turn("interrupted");
  expect(context.state).toBe("interrupted");
  // The clock still stands at 11 and the last frame runs to 11.1, so playback counts as speaking
  // and resumes itself.
  context.turn("suspended");
  expect(context.state).toBe("running");

  // Stopping first clears the speaking state; otherwise the later suspension would be undone at
  // once.
  playback.stop();
  playback.rest();
  expect(context.state).toBe("running");
  vi.advanceTimersByTime(2000);
  expect(context.state).toBe("suspended");
});
