/*
 * Fetches and decodes a recording to get its envelope, and keeps the latest results in memory by
 * address.
 */
import type { CachedAudioHandle } from "@/words/audio/resolveCachedAudioUrl";
import { computePeakEnvelope } from "./envelope";

/** The last recordings, whose players come and go with each take. */
const KEPT_ENVELOPES = 8;
const envelopes = new Map<string, Float32Array>();

async function readBytes({ url, blob }: CachedAudioHandle): Promise<ArrayBuffer> {
  if (blob) return blob.arrayBuffer();
  const response = await fetch(url);
  if (!response.ok) throw new Error(`audio ${response.status}`);
  return response.arrayBuffer();
}

/** Decodes a recording once, however often it is opened. */
export async function loadEnvelope(url: string, file: CachedAudioHandle): Promise<Float32Array> {
  const known = envelopes.get(url);
  if (known) return known;
  const context = new AudioContext();
  try {
    const audio = await context.decodeAudioData(await readBytes(file));
    const envelope = computePeakEnvelope(audio.getChannelData(0), audio.sampleRate);
    // Stored only after decoding has succeeded, so a failed recording is tried again on the next
    // call.
    envelopes.set(url, envelope);
    // A Map lists its keys in the order of insertion, so the first was stored longest ago. Being
    // read does not renew its place.
    const [oldest] = envelopes.keys();
    if (envelopes.size > KEPT_ENVELOPES && oldest !== undefined) envelopes.delete(oldest);
    return envelope;
  } finally {
    // Runs after a failure, too, since browsers hold audio resources for each open context.
    void context.close();
  }
}
