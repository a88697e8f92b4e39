import { createRuns } from "@/platform/latestOnly";
import { resolveCachedAudioUrl } from "@/words/audio/resolveCachedAudioUrl";

const UNLOCK_TONE_SECONDS = 0.3;
const UNLOCK_TONE_HZ = 40;
/** Nobody hears it, and yet it is no silence. */
const UNLOCK_TONE_AMPLITUDE = 0.0001;
/** A browser that wants to be touched first leaves the question open. */
const RESUME_PATIENCE_MS = 1000;
const LOAD_DEADLINE_MS = 20_000;

/** "blocked": the browser plays nothing before the page is touched. */
export type PlaybackOutcome = "ended" | "blocked" | "error";

export type PartnerAudioPlayer = ReturnType<typeof createPartnerAudioPlayer>;

/** Plays the partner's lines, one at a time. */
export function createPartnerAudioPlayer() {
  const playbacks = createRuns();
  let context: AudioContext | null = null;
  let source: AudioBufferSourceNode | null = null;

  const open = () => (context ??= new AudioContext());

  function stop(): void {
    playbacks.end();
    source?.stop();
    source = null;
  }

  async function play(url: string, isCurrent: () => boolean): Promise<PlaybackOutcome> {
    const output = open();
    const sound = await output.decodeAudioData(await loadSound(url));
    if (!isCurrent() || !(await isRunning(output)) || !isCurrent()) return "blocked";
    const played = new AudioBufferSourceNode(output, { buffer: sound });
    source = played;
    played.connect(output.destination);
    played.start();
    return new Promise((resolve) => {
      played.onended = () => resolve("ended");
      // A phone call takes the sound away, and the line would never end.
      output.onstatechange = () => output.state !== "running" && resolve("blocked");
    });
  }

  return {
    /** Within a press: what is played later is allowed then. */
    unlock(): void {
      const output = open();
      output.resume().catch(() => undefined);
      playUnlockTone(output);
    },

    /** A microphone that has just been opened may have moved the sound to another output. */
    async settleOutput(): Promise<void> {
      if (!context) return;
      await context.suspend().catch(() => undefined);
      if (await isRunning(context)) playUnlockTone(context);
    },

    /** Never resolves once it is stopped or another line has begun. */
    playToEnd(url: string): Promise<PlaybackOutcome> {
      stop();
      const isCurrent = playbacks.begin();
      return new Promise((resolve) => {
        const end = (outcome: PlaybackOutcome) => isCurrent() && resolve(outcome);
        play(url, isCurrent).then(end, () => end("error"));
      });
    },

    stop,

    dispose(): void {
      stop();
      void context?.close();
      context = null;
    },
  };
}

async function loadSound(url: string): Promise<ArrayBuffer> {
  const { blob, release } = await resolveCachedAudioUrl(url, { type: "sentence" });
  release();
  if (blob) return blob.arrayBuffer();
  const response = await fetch(url, { signal: AbortSignal.timeout(LOAD_DEADLINE_MS) });
  if (!response.ok) throw new Error(`audio ${response.status}`);
  return response.arrayBuffer();
}

async function isRunning(context: AudioContext): Promise<boolean> {
  if (context.state !== "running") {
    const patience = new Promise((resolve) => setTimeout(resolve, RESUME_PATIENCE_MS));
    await Promise.race([context.resume(), patience]).catch(() => undefined);
  }
  return context.state === "running";
}

function playUnlockTone(context: AudioContext): void {
  try {
    const { sampleRate } = context;
    const length = Math.max(1, Math.round(sampleRate * UNLOCK_TONE_SECONDS));
    const buffer = context.createBuffer(1, length, sampleRate);
    const samples = buffer.getChannelData(0);
    for (let at = 0; at < length; at += 1) {
      samples[at] =
        UNLOCK_TONE_AMPLITUDE * Math.sin((2 * Math.PI * UNLOCK_TONE_HZ * at) / sampleRate);
    }
    const tone = new AudioBufferSourceNode(context, { buffer });
    tone.connect(context.destination);
    tone.start();
  } catch {
    // It only helps where it works.
  }
}
