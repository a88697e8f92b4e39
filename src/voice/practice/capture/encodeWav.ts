import type { Pcm16 } from "./pcm";

const HEADER_BYTES = 44;
const BYTES_PER_SAMPLE = 2;

/** A WAV file of one channel with 16 bits a sample. */
export function encodeWav(samples: Pcm16, sampleRate: number): Blob {
  const dataBytes = samples.length * BYTES_PER_SAMPLE;
  const header = new DataView(new ArrayBuffer(HEADER_BYTES));
  const tag = (offset: number, name: string) => {
    for (let i = 0; i < name.length; i += 1) header.setUint8(offset + i, name.charCodeAt(i));
  };
  tag(0, "RIFF");
  header.setUint32(4, HEADER_BYTES - 8 + dataBytes, true);
  tag(8, "WAVEfmt ");
  header.setUint32(16, 16, true);
  header.setUint16(20, 1, true);
  header.setUint16(22, 1, true);
  header.setUint32(24, sampleRate, true);
  header.setUint32(28, sampleRate * BYTES_PER_SAMPLE, true);
  header.setUint16(32, BYTES_PER_SAMPLE, true);
  header.setUint16(34, BYTES_PER_SAMPLE * 8, true);
  tag(36, "data");
  header.setUint32(40, dataBytes, true);
  // Every device that runs a browser keeps its numbers in the order that the file wants.
  return new Blob([header, samples], { type: "audio/wav" });
}
