// @vitest-environment node
import { expect, test } from "vitest";
import { encodeWav } from "./encodeWav";
import { floatToPcm16, pcm16ToFloat } from "./pcm";
import { createStreamingResampler } from "./streamingResampler";

test.each([
  [48_000, 16_000, "a phone's own microphone"],
  [44_100, 16_000, "a rate that does not divide"],
  [8000, 16_000, "a headset on the phone line"],
  [44_100, 24_000, "the live connection"],
])("%i Hz to %i Hz keeps length and pitch over uneven blocks: %s", (from, to) => {
  // A pure tone has a known value at every output index, so a sample lost or doubled at a block's
  // edge shows up as a shift.
  const tone = (rate: number, index: number) => Math.sin((2 * Math.PI * 200 * index) / rate);
  const input = Float32Array.from({ length: from * 2 }, (_, index) => tone(from, index));
  const resampler = createStreamingResampler(to);
  const output: number[] = [];
  // Sizes run 1, 38, 75 and on, up to 336 at most. The single first sample yields no output, so
  // the next block has to start from the remembered one.
  for (let start = 0, size = 1; start < input.length; start += size, size = (size % 300) + 37) {
    output.push(...resampler.push(input.slice(start, start + size), from));
  }
  // The last input sample has no right neighbour to interpolate towards: 16,000 samples at 8000 Hz
  // give 31,998, not 32,000.
  expect(Math.abs(output.length - to * 2)).toBeLessThan(4);
  const worst = Math.max(...output.map((sample, index) => Math.abs(sample - tone(to, index))));
  // Straight lines between samples miss this tone by about 0.003 at 8000 Hz, while a shift of one
  // output sample at 16,000 Hz would miss by 0.08.
  expect(worst).toBeLessThan(0.01);
});

test("samples become whole numbers by dropping fractions, and find back", () => {
  const whole = floatToPcm16(new Float32Array([1, -1, 1.5, -1.5, -0.3, 0]));
  // Values beyond full scale are clipped, not wrapped round.
  expect([...whole]).toEqual([32_767, -32_768, 32_767, -32_768, -9830, 0]);
  expect([...pcm16ToFloat(whole)].slice(0, 2)).toEqual([1, -1]);
});

test("a WAV file says of itself what it is", async () => {
  const wav = encodeWav(new Int16Array([1, -2]), 16_000);
  const file = Buffer.from(await wav.arrayBuffer());
  expect(wav.type).toBe("audio/wav");
  expect(file.toString("hex")).toBe(
    [
      ["52494646", "28000000", "57415645"],
      ["666d7420", "10000000", "0100", "0100", "803e0000", "007d0000", "0200", "1000"],
      ["64617461", "04000000", "0100", "feff"],
    ]
      .flat()
      .join(""),
  );
});
