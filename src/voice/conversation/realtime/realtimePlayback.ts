import { pcm16ToFloat, rootMeanSquare } from "../../practice/capture/pcm";

const REALTIME_PLAYBACK_RATE = 24_000;
const FADE_IN_S = 0.005;
const STOP_HOLD_S = 1;
const STOP_RAMP_S = 1;
const REST_AFTER_MS = (STOP_HOLD_S + STOP_RAMP_S) * 1000;
const SPEAKING_MARGIN_S = 0.002;

/** What is said without an interruption. */
interface Burst {
  gain: GainNode;
  sources: Set<AudioBufferSourceNode>;
}

export type RealtimePlayback = ReturnType<typeof createRealtimePlayback>;

/** Plays sound frame by frame as it arrives, without gaps, and fades it out when it is cut short. */
export function createRealtimePlayback() {
  let context: AudioContext | null = null;
  let burst: Burst | null = null;
  /** On the context's clock. */
  let nextStart = 0;
  let level = 0;
  let restTimer: ReturnType<typeof setTimeout> | undefined;

  const isSpeaking = () => context !== null && nextStart > context.currentTime + SPEAKING_MARGIN_S;

  const ready = (): AudioContext => {
    clearTimeout(restTimer);
    if (!context) {
      context = new AudioContext();
      // A call or an alarm cuts a sentence short, and the browser may leave it to the page to go on.
      context.onstatechange = () => {
        if (isSpeaking()) ready();
      };
    }
    // Not during a call, when it is "interrupted": Safari would stay silent for good.
    if (context.state === "suspended") context.resume().catch(() => undefined);
    return context;
  };

  const beginBurst = (on: AudioContext): Burst => {
    const gain = new GainNode(on, { gain: 0 });
    gain.gain.setValueAtTime(0, on.currentTime);
    gain.gain.linearRampToValueAtTime(1, on.currentTime + FADE_IN_S);
    gain.connect(on.destination);
    return { gain, sources: new Set() };
  };

  return {
    isSpeaking,
    /** How loud the newest frame is; 0 in silence. */
    level: () => (isSpeaking() ? level : 0),

    /** Browsers allow sound only when it begins with a press. */
    unlock: () =>
      void ready()
        .resume()
        .catch(() => undefined),

    /** One channel, 16 bits a sample. */
    pushFrame(frame: ArrayBuffer): void {
      // Half a sample at the end cannot be heard.
      const samples = pcm16ToFloat(new Int16Array(frame, 0, Math.floor(frame.byteLength / 2)));
      if (samples.length === 0) return;
      level = rootMeanSquare(samples);
      const on = ready();
      const buffer = on.createBuffer(1, samples.length, REALTIME_PLAYBACK_RATE);
      buffer.copyToChannel(samples, 0);
      const source = new AudioBufferSourceNode(on, { buffer });
      burst ??= beginBurst(on);
      const mine = burst;
      mine.sources.add(source);
      source.connect(mine.gain);
      source.onended = () => {
        source.disconnect();
        mine.sources.delete(source);
        if (mine !== burst && mine.sources.size === 0) mine.gain.disconnect();
      };
      const start = Math.max(on.currentTime, nextStart);
      source.start(start);
      nextStart = start + buffer.duration;
    },

    /** The voice ends softly; what comes afterwards is heard at once. */
    stop(): void {
      nextStart = 0;
      if (!context || !burst) return;
      const { gain, sources } = burst;
      const now = context.currentTime;
      const end = now + STOP_HOLD_S + STOP_RAMP_S;
      const { value } = gain.gain;
      gain.gain.cancelScheduledValues(now);
      gain.gain.setValueAtTime(value, now);
      gain.gain.setValueAtTime(value, now + STOP_HOLD_S);
      gain.gain.linearRampToValueAtTime(0, end);
      for (const source of sources) source.stop(end);
      burst = null;
    },

    /** Once it is silent after a `stop`, it costs nothing until it is unlocked again. */
    rest(): void {
      clearTimeout(restTimer);
      restTimer = setTimeout(() => context?.suspend().catch(() => undefined), REST_AFTER_MS);
    },

    /** Silent at once. It can be unlocked again. */
    dispose(): void {
      clearTimeout(restTimer);
      nextStart = 0;
      burst = null;
      void context?.close().catch(() => undefined);
      context = null;
    },
  };
}
