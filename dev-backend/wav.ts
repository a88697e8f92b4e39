/*
 * Checks that a byte array is a WAV recording in the one accepted layout, then measures its length
 * and loudness. Samples are read only after the header has passed.
 */
import { Refusal } from "./refusal";

const SAMPLE_RATE = 16_000;
const HEADER_BYTES = 44;

/** What the application records: one channel, 16 bits, 16 kHz. Anything else is refused. */
export function readWav(bytes: Uint8Array): { durationMs: number; rms: number } {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const tag = (offset: number) => String.fromCharCode(...bytes.subarray(offset, offset + 4));
  const dataBytes = bytes.length - HEADER_BYTES;
  // The length test has to come first: on an array shorter than the header, the field reads would
  // throw a RangeError instead of the Refusal.
  const isWhole =
    dataBytes >= 0 &&
    tag(0) === "RIFF" &&
    view.getUint32(4, true) === bytes.length - 8 &&
    tag(8) === "WAVE" &&
    view.getUint16(22, true) === 1 &&
    view.getUint32(24, true) === SAMPLE_RATE &&
    view.getUint16(34, true) === 16 &&
    view.getUint32(40, true) === dataBytes;
  if (!isWhole) {
    throw new Refusal(400, { error: "This is no 16 kHz WAV file", code: "AUDIO_INVALID" });
  }
  const count = dataBytes / 2;
  let sum = 0;
  for (let i = 0; i < count; i += 1) {
    sum += (view.getInt16(HEADER_BYTES + i * 2, true) / 32_768) ** 2;
  }
  // 32,000 data bytes are 16,000 samples, hence 1000 ms. Without samples the level is 0, where 0 /
  // 0 would give NaN.
  return { durationMs: (count * 1000) / SAMPLE_RATE, rms: count ? Math.sqrt(sum / count) : 0 };
}
