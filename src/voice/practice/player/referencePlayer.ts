import { createRuns } from "@/platform/latestOnly";
import { createStore } from "@/platform/store";
import { resolveCachedAudioUrl } from "@/words/audio/resolveCachedAudioUrl";
import { isRecordingActive, subscribeRecordingActivity } from "../api/recordingActivity";
import { snapToSilence } from "./envelope";
import { loadEnvelope } from "./loadEnvelope";
import {
  INITIAL_LOOP_STATE,
  loopJumpTarget,
  loopReducer,
  type LoopEvent,
  type LoopState,
  type Span,
} from "./loop";
import { takeFloor } from "./takeFloor";

const SLOW_PLAYBACK_RATE = 0.75;

export interface PlayerState {
  /** "no-waveform": it plays, and shows nothing. */
  status: "idle" | "loading" | "ready" | "no-waveform";
  isPlaying: boolean;
  isSlow: boolean;
  /** Whole seconds that have been played: what a screen shows. `time` changes with each frame. */
  second: number;
  duration: number;
  loop: LoopState;
  envelope: Float32Array;
}

const NO_ENVELOPE = new Float32Array();
const INITIAL_STATE: PlayerState = {
  status: "idle",
  isPlaying: false,
  isSlow: false,
  second: 0,
  duration: 0,
  loop: INITIAL_LOOP_STATE,
  envelope: NO_ENVELOPE,
};

/**
 * Plays a reference recording. Screens read `state`, which changes once a second at the most while it
 * plays; what moves with each frame reads `time`.
 */
export function createReferencePlayer() {
  const store = createStore(INITIAL_STATE);
  const time = createStore(0);
  const audio = new Audio();
  audio.preload = "metadata";
  const sources = createRuns();
  let release = () => undefined as void;
  let span: Span | null = null;
  let playsWhenLoaded = false;
  let isSilenced = false;
  let frame = 0;

  const change = (changes: Partial<PlayerState>) => store.set({ ...store.get(), ...changes });
  const sendToLoop = (event: LoopEvent) => change({ loop: loopReducer(store.get().loop, event) });
  const isSilent = () => isSilenced || isRecordingActive();
  const snap = (seconds: number) => snapToSilence(store.get().envelope, seconds);

  const showTime = () => {
    const second = Math.floor(audio.currentTime);
    if (second !== store.get().second) change({ second });
    time.set(audio.currentTime);
  };
  const moveTo = (seconds: number) => {
    audio.currentTime = seconds;
    showTime();
  };
  const follow = () => {
    const target = loopJumpTarget(store.get().loop, audio.currentTime);
    if (target !== null) audio.currentTime = target;
    showTime();
    frame = requestAnimationFrame(follow);
  };
  const markStopped = () => {
    cancelAnimationFrame(frame);
    if (store.get().isPlaying) change({ isPlaying: false });
  };
  const stop = () => {
    playsWhenLoaded = false;
    audio.pause();
    markStopped();
  };
  const start = () => {
    takeFloor(stop);
    change({ isPlaying: true });
    // After a failure it would not try again by itself.
    if (audio.error) audio.load();
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(follow);
    audio.play().catch(markStopped);
  };
  const applySpan = () => {
    if (!span) return;
    sendToLoop({ type: "set", ...span });
    // Before it knows the recording's length, an element forgets where it was sent.
    if (audio.readyState > 0) moveTo(span.startSeconds);
  };

  audio.addEventListener("loadedmetadata", () => {
    change({ duration: Number.isFinite(audio.duration) ? audio.duration : 0 });
    const { region, enabled } = store.get().loop;
    if (region && enabled) moveTo(region.startSeconds);
  });
  // By a headset that was taken off, or another application.
  audio.addEventListener("pause", () => {
    if (!audio.ended) markStopped();
  });
  audio.addEventListener("ended", () => {
    const { loop, isPlaying } = store.get();
    const { region, enabled } = loop;
    // A silent recording that is sent to its end tells of it, too.
    if (isPlaying && region && enabled) {
      audio.currentTime = region.startSeconds;
      start();
      return;
    }
    showTime();
    markStopped();
  });
  // The network broke off in the middle.
  audio.addEventListener("error", markStopped);

  /** Replaces the recording. */
  async function setSource(url: string | null, type: string): Promise<void> {
    const isCurrent = sources.begin();
    const startsAtOnce = playsWhenLoaded;
    stop();
    release();
    release = () => undefined;
    if (!url) {
      audio.removeAttribute("src");
      change({ ...INITIAL_STATE, isSlow: store.get().isSlow });
      return;
    }
    change({ ...INITIAL_STATE, isSlow: store.get().isSlow, status: "loading" });
    // A take that begins meanwhile ends the wish.
    playsWhenLoaded = startsAtOnce;
    const file = await resolveCachedAudioUrl(url, { type });
    if (!isCurrent()) return file.release();
    release = file.release;
    audio.src = file.url;
    audio.playbackRate = audio.defaultPlaybackRate;
    applySpan();
    if (playsWhenLoaded && !isSilent()) {
      playsWhenLoaded = false;
      sendToLoop({ type: "play", at: 0 });
      start();
    }
    const envelope = await loadEnvelope(url, file).catch(() => null);
    if (!isCurrent()) return;
    change(envelope ? { envelope, status: "ready" } : { status: "no-waveform" });
  }

  return {
    state: store,
    time,
    setSource,
    /** Yields what closes it. */
    open: () => {
      const unsubscribe = subscribeRecordingActivity((active) => active && stop());
      return () => {
        sources.end();
        stop();
        unsubscribe();
        release();
        release = () => undefined;
        audio.removeAttribute("src");
      };
    },
    /** A stretch that the screen wants looped, such as the present sentence. */
    setSpan: (next: Span | null) => {
      const before = span;
      span = next && next.endSeconds > next.startSeconds ? next : null;
      // Else one would hear the sentence before, again and again.
      if (before && !span) sendToLoop({ type: "reset" });
      if (audio.hasAttribute("src")) applySpan();
    },
    setSilenced: (silenced: boolean) => {
      isSilenced = silenced;
      if (silenced) stop();
    },
    setSlow: (isSlow: boolean) => {
      audio.defaultPlaybackRate = isSlow ? SLOW_PLAYBACK_RATE : 1;
      audio.playbackRate = audio.defaultPlaybackRate;
      change({ isSlow });
    },
    /**
     * `resolve` finds the recording where none is known yet, or the known one does not play, and then
     * hands it to `setSource`.
     */
    togglePlay: async (resolve?: (isBroken: boolean) => Promise<boolean>) => {
      if (store.get().isPlaying) {
        stop();
        sendToLoop({ type: "pause", at: snap(audio.currentTime) });
        return;
      }
      if (isSilent()) return;
      const isBroken = audio.error !== null;
      if (resolve && isBroken) audio.removeAttribute("src");
      if (audio.hasAttribute("src")) {
        sendToLoop({ type: "play", at: audio.ended ? 0 : audio.currentTime });
        start();
        return;
      }
      const isLoading = !isBroken && store.get().status === "loading";
      if (!resolve && !isLoading) return;
      // Safari lets it play later only when the press itself has loaded it.
      audio.load();
      playsWhenLoaded = true;
      if (!resolve || isLoading) return;
      change({ status: "loading" });
      const isCurrent = sources.begin();
      const isFound = await resolve(isBroken).catch(() => false);
      if (isFound || !isCurrent()) return;
      playsWhenLoaded = false;
      change({ status: "idle" });
    },
    seek: (seconds: number) => {
      const { duration, envelope } = store.get();
      if (!(duration > 0) || envelope.length === 0) return;
      const at = Math.min(duration, Math.max(0, seconds));
      moveTo(at);
      sendToLoop({ type: "seek", at });
    },
    toggleLoop: () => sendToLoop({ type: "toggle" }),
    dragEdge: (edge: keyof Span, seconds: number) => {
      const { duration } = store.get();
      sendToLoop({ type: "adjust", edge, at: snap(seconds), duration });
    },
  };
}

export type ReferencePlayer = ReturnType<typeof createReferencePlayer>;
