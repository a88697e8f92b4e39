import { WRITE_DEADLINE_MS, withDeadline } from "@/api/deadline";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { callService } from "@/api/serviceReply";
import { resolvePlayableAudioUrl } from "@/platform/resolvePlayableAudioUrl";
import { cacheAudioFile, deleteCachedAudio, getCachedAudioUrl } from "./audioFileCache";
import { toVersionStamp } from "./audioVersions";
import { discardAudio, openPlayer, playAudioUrl, type PlayCallbacks } from "./playAudioUrl";

export interface AudioPlayResult {
  /** What plays: an object URL of the cached file, or the remote address. */
  url: string;
  sourceUrl: string | null;
  /** The playing element; null when nothing plays. */
  audio: HTMLAudioElement | null;
  /** False only for sound that was synthesised just now. */
  cached: boolean;
  localCached: boolean;
  audioVersion: string | null;
  cacheKey: string;
}

export interface PlayOptions extends PlayCallbacks {
  /** Has the backend synthesise anew, whatever is stored. */
  forceRegenerate?: boolean;
  /** Finds or makes the sound, but plays nothing. */
  resolveOnly?: boolean;
}

/** One sound: what the backend is asked for, and under which name the device keeps its file. */
export interface Sound {
  kind: "Word" | "Text";
  type: string;
  wordId: string | null;
  text: string;
  textHash?: string;
  requestKey: string;
  audioVersion: string | null;
  cacheKey: string;
  /** The same sound as a reply's version names it. */
  withVersion: (version: string | null) => Pick<Sound, "audioVersion" | "cacheKey">;
  /** Shows why a sound could not be made when the caller is no longer there to do it. */
  reportFailure?: (error: unknown) => void;
}

/** What the page has learnt of each sound, by request key. */
export const rememberedAudioUrls = new Map<string, { url: string; audioVersion: string | null }>();

const inFlightAudioRequests = new Map<string, Promise<AudioPlayResult>>();

export async function playSound(
  sound: Sound,
  options: PlayOptions,
): Promise<AudioPlayResult | null> {
  if (!options.resolveOnly) takeTurn(sound);
  if (options.forceRegenerate) return generateSound(sound, options);

  const { audioVersion, cacheKey } = sound;
  const fileUrl = await getCachedAudioUrl(cacheKey);
  const knownUrl = rememberedAudioUrls.get(sound.requestKey)?.url ?? null;
  if (fileUrl) {
    const audio = start(sound, fileUrl, options, () => replaceBrokenFile(sound));
    const found = { url: fileUrl, sourceUrl: knownUrl, cached: true, localCached: true };
    return { ...found, audio, audioVersion, cacheKey };
  }
  if (!knownUrl) return generateSound(sound, options);

  const audio = start(sound, knownUrl, options);
  cacheAudioInBackground(sound, knownUrl, audio);
  const found = { url: knownUrl, sourceUrl: knownUrl, cached: true, localCached: false };
  return { ...found, audio, audioVersion, cacheKey };
}

async function replaceBrokenFile(sound: Sound): Promise<string | null> {
  try {
    await deleteCachedAudio(sound.cacheKey);
    const made = await generateSound(sound, { resolveOnly: true });
    if (!made) throw new Error("The sound of this text cannot be made again");
    return made.url;
  } catch (error) {
    if (!sound.reportFailure) throw error;
    sound.reportFailure(error);
    return null;
  }
}

/** Callers that ask for the same sound while it is being made share the request and its playback. */
async function generateSound(sound: Sound, options: PlayOptions): Promise<AudioPlayResult | null> {
  if (!sound.wordId || !sound.text) return null;
  const { requestKey } = sound;
  const running = options.forceRegenerate ? undefined : inFlightAudioRequests.get(requestKey);
  const made = running ?? requestSpeech(sound, options.forceRegenerate === true);
  if (running && options.resolveOnly) return running;

  // The running request may only have been for the address. Whoever joins next finds this playback.
  const pending = made.then((result) =>
    result.audio ? result : { ...result, audio: start(sound, result.url, options) },
  );
  inFlightAudioRequests.set(requestKey, pending);
  try {
    const result = await pending;
    if (!running) cacheAudioInBackground({ ...sound, ...result }, result.url, result.audio);
    return result;
  } finally {
    // A forced request may have taken the place in the meantime.
    if (inFlightAudioRequests.get(requestKey) === pending) inFlightAudioRequests.delete(requestKey);
  }
}

interface TtsReply {
  audio_url: string | null;
  audio_version: string | number | null;
  cached: boolean;
}

async function requestSpeech(sound: Sound, forced: boolean): Promise<AudioPlayResult> {
  recordRequestDiagnostic({
    type: "ttsCache",
    source: `audioService.generateAndPlay${sound.kind}Audio`,
    wordId: sound.wordId,
    cacheKey: sound.requestKey,
    triggeredBy: forced ? "forceRegenerate" : `missing ${sound.kind.toLowerCase()} audio`,
    costRisk: "tts",
  });
  const speech = callService<TtsReply>("ttsCache", {
    word_id: sound.wordId,
    type: sound.type,
    text: sound.text,
    force_regenerate: forced,
  });
  // Every further press joins this request. An explanation of minutes may take any time to make.
  const reply = await (takesTurns(sound) ? withDeadline(speech, WRITE_DEADLINE_MS) : speech);
  const url = resolvePlayableAudioUrl(reply.audio_url);
  if (!url) throw new Error("ttsCache answered without a sound");

  // Or, should the new file not reach the device, the old one would go on playing.
  if (forced) await deleteCachedAudio(sound.cacheKey);
  const version = sound.withVersion(toVersionStamp(reply.audio_version));
  rememberedAudioUrls.set(sound.requestKey, { url, audioVersion: version.audioVersion });
  const cached = Boolean(reply.cached);
  return { url, sourceUrl: url, audio: null, cached, localCached: false, ...version };
}

const runningWrites = new Set<string>();

/**
 * Keeps the file for the next time, once the element that plays it has loaded enough: on a slow
 * network a second download would hold up the sound. Impatient taps download it only once.
 */
export function cacheAudioInBackground(
  sound: Sound,
  url: string,
  audio: HTMLAudioElement | null,
): void {
  const write = async () => {
    const name = `${sound.cacheKey} ${url}`;
    if (runningWrites.has(name)) return;
    runningWrites.add(name);
    const { error } = await cacheAudioFile(sound.cacheKey, url, sound);
    runningWrites.delete(name);
    if (error) console.warn("[AudioService] Audio file cache write failed", error);
  };
  if (audio) audio.addEventListener("canplaythrough", () => void write(), { once: true });
  else void write();
}

/**
 * Words and sentences take turns: the one asked for last is heard, and a late reply for an earlier
 * one is not. Explanations last for minutes and have their own controls.
 */
const takesTurns = (sound: Sound) => sound.type !== "script";
interface Turn {
  requestKey: string;
  /** Opened by the tap, for the first sound of the turn. */
  player?: HTMLAudioElement | undefined;
  audio: HTMLAudioElement | null;
}
let turn: Turn = { requestKey: "", audio: null };

function takeTurn(sound: Sound): void {
  if (!takesTurns(sound)) return;
  if (turn.audio) discardAudio(turn.audio);
  turn = { requestKey: sound.requestKey, player: openPlayer(), audio: null };
}

/** Where its word is out of sight, a sound that is still being made is not wanted any more. */
export function dropAwaitedSound(): void {
  if (!turn.audio) turn = { requestKey: "", audio: null };
}

function start(
  sound: Sound,
  url: string,
  options: PlayOptions,
  recover?: () => Promise<string | null>,
): HTMLAudioElement | null {
  if (options.resolveOnly) return null;
  if (!takesTurns(sound)) return playAudioUrl(url, options, recover);
  if (turn.requestKey !== sound.requestKey) {
    if (recover) URL.revokeObjectURL(url);
    return null;
  }
  // A second press may have come while the file was looked up.
  if (turn.audio) discardAudio(turn.audio);
  turn.audio = playAudioUrl(url, options, recover, turn.player);
  turn.player = undefined;
  return turn.audio;
}
