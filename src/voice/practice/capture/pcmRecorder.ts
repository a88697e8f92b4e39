import { beginRecordingActivity } from "../api/recordingActivity";
import { encodeWav } from "./encodeWav";
import { createEnergyHistory, type EnergyFrame } from "./energyHistory";
import type { LastingTap } from "./lastingTap";
import { openMicrophone, recorderError, requireLiveTrack, stopTracks } from "./microphone";
import { pcm16ToFloat, type Samples } from "./pcm";
import { createSoundBuffer, TARGET_SAMPLE_RATE } from "./soundBuffer";
import { DEFAULT_DEVICE_SAMPLE_RATE } from "./workletTap";

const SNAPSHOT_SECONDS = 8;
const PRE_ROLL_MS = 500;

export interface PcmRecording {
  /** A WAV file of 16 kHz. */
  blob: Blob;
  durationMs: number;
  /** Since the microphone was on; more than the sound where the device was slow to give any. */
  wallClockMs: number;
  rms: number;
  sampleRate: number;
}

/** One recording, from the call of `start` on. */
interface Capture {
  state: "opening" | "on" | "over";
  /** Settles once the microphone is on, or is known to stay off. */
  ready: Promise<void>;
  sampleRate: number;
  startedAt: number;
  sound: ReturnType<typeof createSoundBuffer>;
  energy: ReturnType<typeof createEnergyHistory>;
  /** What gives back all that the recording holds. */
  releases: (() => void)[];
}

export type PcmRecorder = ReturnType<typeof createPcmRecorder>;

/**
 * Records speech, again and again. Between two recordings it holds no microphone. The tap, and a
 * stream that `getStream` gives, stay with their owner, who ends them.
 */
export function createPcmRecorder(
  tap: Pick<LastingTap, "open">,
  getStream?: () => Promise<MediaStream>,
) {
  const energyListeners = new Set<(frame: EnergyFrame) => void>();
  const lossListeners = new Set<() => void>();
  let capture: Capture | undefined;

  const isOver = ({ state }: Capture) => state === "over";

  const close = (closed: Capture) => {
    closed.state = "over";
    for (const release of closed.releases.splice(0)) release();
  };

  async function open(opened: Capture): Promise<void> {
    /** At once, when the recording was ended while its microphone or its permission was awaited. */
    const releaseAtEnd = (release: () => void) => {
      if (isOver(opened)) release();
      else opened.releases.push(release);
    };
    try {
      const stream = await (getStream ?? openMicrophone)();
      if (getStream) requireLiveTrack(stream);
      else releaseAtEnd(() => stopTracks(stream));
      if (isOver(opened)) return;

      const tellLoss = () => lossListeners.forEach((listener) => listener());
      for (const track of stream.getTracks()) {
        track.addEventListener("ended", tellLoss);
        releaseAtEnd(() => track.removeEventListener("ended", tellLoss));
      }
      releaseAtEnd(beginRecordingActivity());
      const tapped = await openTap(stream, opened);
      releaseAtEnd(tapped.close);
      if (isOver(opened)) return;
      // It may have been unplugged meanwhile, when nobody could be told yet.
      requireLiveTrack(stream);
      opened.sampleRate = tapped.sampleRate;
      opened.startedAt = performance.now();
      opened.state = "on";
    } catch (error) {
      close(opened);
      throw error;
    }
  }

  const openTap = (stream: MediaStream, opened: Capture) =>
    tap
      .open(stream, (block) => receive(opened, block))
      .catch((error: unknown) => {
        throw recorderError("AUDIOWORKLET_FAILED", error);
      });

  function receive({ sound, energy, sampleRate }: Capture, block: Samples): void {
    sound.add(block, sampleRate);
    const frame = energy.add(block, sampleRate);
    for (const listener of energyListeners) {
      try {
        listener(frame);
      } catch {
        // The recording matters more than what is made of its loudness.
      }
    }
  }

  return {
    get isActive() {
      return capture?.state === "on";
    },

    /**
     * Fails with a `RecorderError`, or as `getStream` does. Ended before the microphone was on, it
     * resolves without being active.
     */
    start(): Promise<void> {
      if (capture && !isOver(capture)) return capture.ready;
      const next: Capture = {
        state: "opening",
        ready: Promise.resolve(),
        sampleRate: DEFAULT_DEVICE_SAMPLE_RATE,
        startedAt: 0,
        sound: createSoundBuffer(),
        energy: createEnergyHistory(),
        releases: [],
      };
      capture = next;
      next.ready = open(next);
      return next.ready;
    },

    /** Null when the microphone was not on yet; it does not go on any more then. */
    async stop(): Promise<PcmRecording | null> {
      if (!capture || isOver(capture)) return null;
      const wasOn = capture.state === "on";
      const { sound, energy, startedAt } = capture;
      close(capture);
      if (!wasOn) return null;
      const samples = sound.all();
      return {
        blob: encodeWav(samples, TARGET_SAMPLE_RATE),
        durationMs: toMs(samples.length),
        wallClockMs: Math.round(performance.now() - startedAt),
        rms: energy.rms(),
        sampleRate: TARGET_SAMPLE_RATE,
      };
    },

    cancel(): void {
      if (capture) close(capture);
      capture = undefined;
    },

    /** Some 350 times a second: not for component state. */
    onEnergy: (listener: (frame: EnergyFrame) => void) => listen(energyListeners, listener),

    disposeEnergy: () => energyListeners.clear(),

    /** The microphone was taken away, or its permission, in the middle of a recording. */
    onLost: (listener: () => void) => listen(lossListeners, listener),

    /** The last seconds, for whoever judges while the recording goes on. */
    snapshot(seconds = SNAPSHOT_SECONDS): { samples: Samples; sampleRate: number } {
      const newest = capture?.sound.last(Math.ceil(seconds * TARGET_SAMPLE_RATE));
      const samples = newest ? pcm16ToFloat(newest) : new Float32Array();
      return { samples, sampleRate: TARGET_SAMPLE_RATE };
    },

    /**
     * Drops what was recorded but for the end, with which speech that is only now noticed began. At
     * most the last three seconds can stay.
     */
    resetCapture(preserveMs = PRE_ROLL_MS) {
      const sampleRate = capture?.sampleRate ?? DEFAULT_DEVICE_SAMPLE_RATE;
      if (capture?.state !== "on") return { energyFrames: [], durationMs: 0, sampleRate };
      const wantedMs = Number.isFinite(preserveMs) ? Math.max(0, preserveMs) : 0;
      const energyFrames = capture.energy.restart(Math.round((wantedMs * sampleRate) / 1000));
      const durationMs = energyFrames.at(-1)?.elapsedMs ?? 0;
      const kept = energyFrames.reduce((total, { samples }) => total + samples, 0);
      capture.sound.keepLast(Math.round((kept * TARGET_SAMPLE_RATE) / sampleRate));
      capture.startedAt = performance.now() - durationMs;
      return { energyFrames, durationMs, sampleRate };
    },
  };
}

const toMs = (samples: number) => Math.round((samples * 1000) / TARGET_SAMPLE_RATE);

/** Returns how to stop listening. */
function listen<Listener>(listeners: Set<Listener>, listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
