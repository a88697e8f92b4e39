import { createHash } from "node:crypto";
import { isAdministrator } from "../../context";
import { flag, text } from "../../readers";
import { membershipRequired, Refusal } from "../../refusal";
import { worldState } from "../../world";
import { capabilityValue } from "../account/session";
import type { FunctionTable, Routes } from "../types";

/** How often each sound has been made. */
const takes = worldState(() => new Map<string, number>());

export const audioFunctions: FunctionTable = {
  ttsCache: (payload, { world, requireUser, now }) => {
    const user = requireUser();
    const type = text(payload.type) || "text";
    const spoken = text(payload.text);
    const word = world.records("WordV2").get(text(payload.word_id));
    if (!word || !spoken) throw new Refusal(404, { error: "nothing_to_speak" });
    const isMember = capabilityValue(world, user, "can_use_advanced_audio") === true;
    if (type !== "word" && !isMember && !isAdministrator(user)) {
      throw membershipRequired("can_use_advanced_audio", { code: "MEMBERSHIP_REQUIRED" });
    }

    const key = hashOf(`${word.id}:${type}:${spoken}`);
    const made = takes(world).get(key) ?? 0;
    const cached = made > 0 && !flag(payload.force_regenerate);
    const take = cached ? made : made + 1;
    takes(world).set(key, take);
    const audio_url = soundUrl(key, spoken, take);
    const audio_version = `take-${take}`;
    if (type === "word") {
      const audio_cache = { word: audio_url, updated_at: now().toISOString() };
      world.records("WordV2").update(word.id, { audio_cache, audio_version });
    }
    return { audio_url, audio_version, cached };
  },
};

const soundUrl = (key: string, spoken: string, take: number) =>
  `/api/audio/speech.${key.slice(0, 16)}-${noteCount(spoken)}-${take}.wav`;

const hashOf = (text: string) => createHash("sha256").update(text).digest("hex");

/** Where a text is read aloud. */
export const speechUrl = (spoken: string) => soundUrl(hashOf(spoken), spoken, 1);

/** The same as a WAV file. */
export const speechFile = (spoken: string) => melody(hashOf(spoken), noteCount(spoken), 1);

/** Serves the generated sound files. What they play stands in their name. */
export const audioRoutes: Routes = (app) => {
  app.get("/api/audio/:file{speech\\.[0-9a-f]{16}-[0-9]{1,2}-[0-9]+\\.wav}", (c) => {
    const [, hash = "", notes, take] = /\.(\w+)-(\d+)-(\d+)/.exec(c.req.param("file")) ?? [];
    const file = melody(hash, Number(notes), Number(take));
    const headers = {
      "Content-Type": "audio/wav",
      "Accept-Ranges": "bytes",
      "Cache-Control": "public, max-age=31536000, immutable",
    };
    // Some browsers play nothing from a server that cannot send a part of a file.
    const range = /^bytes=(\d+)-(\d*)$/.exec(c.req.header("Range") ?? "");
    const start = Number(range?.[1] ?? 0);
    if (!range || start >= file.length) return c.body(file, 200, headers);
    const end = Math.min(Number(range[2] || file.length), file.length - 1);
    return c.body(file.slice(start, end + 1), 206, {
      ...headers,
      "Content-Range": `bytes ${start}-${end}/${file.length}`,
    });
  });
};

/** About one note for each syllable or character, up to twelve seconds. */
const noteCount = (spoken: string) =>
  Math.min(48, Math.max(2, spoken.match(/[aeiouy]+|\p{Script=Han}/giu)?.length ?? 0));

const SAMPLE_RATE = 16_000;
const NOTE_SAMPLES = SAMPLE_RATE / 4;
const HEADER_BYTES = 44;
/** Any row of these sounds pleasant. */
const PENTATONIC = [0, 2, 4, 7, 9, 12];

/** Little bells in place of a voice: each text has its own tune, each take its own pitch. */
function melody(hash: string, notes: number, take: number): Uint8Array<ArrayBuffer> {
  const samples = notes * NOTE_SAMPLES;
  const file = new Uint8Array(HEADER_BYTES + samples * 2);
  const view = new DataView(file.buffer);
  const tag = (offset: number, name: string) => file.set(new TextEncoder().encode(name), offset);
  tag(0, "RIFF");
  view.setUint32(4, file.length - 8, true);
  tag(8, "WAVEfmt ");
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, SAMPLE_RATE, true);
  view.setUint32(28, SAMPLE_RATE * 2, true);
  view.setUint16(32, 2, true);
  view.setUint16(34, 16, true);
  tag(36, "data");
  view.setUint32(40, samples * 2, true);

  for (let index = 0; index < samples; index += 1) {
    const digit = parseInt(hash[Math.floor(index / NOTE_SAMPLES) % hash.length] ?? "0", 16);
    const semitones = (PENTATONIC[digit % PENTATONIC.length] ?? 0) + (take - 1) * 3;
    const seconds = (index % NOTE_SAMPLES) / SAMPLE_RATE;
    const wave = Math.sin(2 * Math.PI * 392 * 2 ** (semitones / 12) * seconds);
    const loudness = Math.min(1, seconds * 200) * Math.exp(-9 * seconds);
    view.setInt16(HEADER_BYTES + index * 2, wave * loudness * 20_000, true);
  }
  return file;
}
