/*
 * Runs one talk from the press to its end and keeps its state in a store that the views subscribe
 * to. `start` asks for the microphone, a run token and a ticket in turn, then opens the relay
 * line; the relay's first `session.config` makes the talk connected and starts the listening. From
 * there sound and pictures go out through `line`, and what comes back goes to playback, transcript
 * or state. A single abort signal per talk ties it together: what is taken for the talk is
 * released on it, and each step after a wait checks it. `hangUp`, `fail` and `close` all end in
 * `teardown`.
 */
import { withDeadline } from "@/api/deadline";
import { asErrorLike } from "@/api/serviceError";
import { newRequestId } from "@/platform/ids";
import { createStore } from "@/platform/store";
import { saveLastVoiceSession } from "../../practice/api/lastVoiceSession";
import { stopTracks } from "../../practice/capture/microphone";
import type { Direction, RealtimeMode, RealtimeRunRequest } from "../api/realtime";
import { atEnd } from "./atEnd";
import { createCameraControl } from "./cameraControl";
import type { createCameraGrabber } from "./cameraGrabber";
import type { RealtimeCapture } from "./realtimeCapture";
import type { RealtimePlayback } from "./realtimePlayback";
import { REALTIME_INITIAL_STATE, type RealtimeState, SILENT } from "./realtimeState";
import { createRelayLine, type RelayLine } from "./relayLine";
import type { RelayMessage } from "./relayMessages";
import { createTranscript } from "./transcript";

/** Nobody waits for an answer that does not come. */
const REQUEST_DEADLINE_MS = 30_000;
/**
 * Counted from the opening of the socket to the first `session.config`, not merely to an open
 * line.
 */
const CONNECT_DEADLINE_MS = 20_000;
const SWITCH_DEADLINE_MS = 10_000;
const SPEAKING_POLL_MS = 150;

export interface RealtimeDependencies {
  mode: RealtimeMode;
  roleProfileId: string | null;
  /** The page's own, which opens the same role again. */
  path: string;
  openMicrophone: () => Promise<MediaStream>;
  issueRun: (request: RealtimeRunRequest) => Promise<string>;
  fetchTicket: (mode: RealtimeMode, runToken: string, requestId: string) => Promise<string>;
  openSocket: (ticket: string) => WebSocket;
  capture: RealtimeCapture;
  playback: RealtimePlayback;
  openCamera: typeof createCameraGrabber;
  isPageHidden: () => boolean;
}

const turnedRound = ({ source, target }: Direction): Direction => ({
  source: target,
  target: source,
});

/**
 * Muted is a silence that may pass, ended one that does not; either way nothing is heard now.
 */
const isSilent = ({ muted, readyState }: MediaStreamTrack) => muted || readyState === "ended";

export type RealtimeSession = ReturnType<typeof createRealtimeSession>;

/** A live talk: both sides hear each other all the time, until one of them ends it. */
export function createRealtimeSession(dependencies: RealtimeDependencies) {
  const { mode, roleProfileId, playback } = dependencies;
  const store = createStore<RealtimeState>(REALTIME_INITIAL_STATE);
  const transcript = createTranscript();
  /** Aborted when the talk is over: it gives back what it holds, and nothing that comes late counts. */
  let talk: AbortController | null = null;
  // Null before the connection and after the talk. Sound and pictures are sent with `line?.`, so
  // what is captured without a line is dropped and not kept for later.
  let line: RelayLine | null = null;
  // Kept out of the store because it changes with the sound; readers ask for it through
  // `micLevel()` and nobody is notified.
  let micLevel = 0;
  /** From then on the role's own languages do not matter. */
  let hasChosenDirection = false;
  /** To go back to, should the relay not turn it round. */
  let directionBefore: Direction | null = null;
  let switchTimer: ReturnType<typeof setTimeout> | undefined;

  const camera = createCameraControl(dependencies.openCamera, (picture) =>
    line?.sendPicture(picture),
  );
  const update = (changes: Partial<RealtimeState>) => store.set({ ...store.get(), ...changes });

  // Each end of a switch comes through here, so the timer cannot report a failure after the
  // answer. A null direction leaves the present one as it is.
  function endSwitch(directionSwitch: "none" | "failed", direction: Direction | null): void {
    clearTimeout(switchTimer);
    directionBefore = null;
    update({ directionSwitch, ...(direction && { direction }) });
  }

  // Works in each phase and may be called twice, as the second time there is no talk left to
  // abort. The abort comes first: its listeners run at once and stop the microphone and the timers
  // before the rest is reset. The phase is left to the caller.
  function teardown(): void {
    talk?.abort();
    talk = null;
    line = null;
    micLevel = 0;
    playback.stop();
    playback.rest();
    camera.turnOff();
    endSwitch("none", null);
    update(SILENT);
  }

  function hangUp(): void {
    // While connecting this does nothing, and a second call finds "ended" and leaves it.
    if (store.get().phase !== "connected") return;
    teardown();
    update({ phase: "ended" });
  }

  function fail(error: unknown): void {
    // Read before the teardown writes to the store. The token outlives the failure only if the
    // talk was connected; a ticket that fails in "fetching_ticket" sets it back to null.
    const { phase, runToken } = store.get();
    const wasTalking = phase === "connected";
    teardown();
    const { code, message = "" } = asErrorLike(error);
    update({ phase: "error", error: { code, message }, runToken: wasTalking ? runToken : null });
  }

  const loseConnection = (message: string) => fail({ code: "CONNECTION_LOST", message });

  async function openMicrophone(signal: AbortSignal): Promise<MediaStream> {
    const microphone = await dependencies.openMicrophone();
    // The user may answer the permission question after leaving. The signal is then already
    // aborted, and the tracks are stopped at once.
    atEnd(signal, () => stopTracks(microphone));
    return microphone;
  }

  // Listens to one microphone and, when that one ends, calls itself with a new one under the same
  // signal and rate. No failure in here ends the talk: it sets `isDeaf`, and the partner can still
  // be heard.
  async function listen(
    signal: AbortSignal,
    microphone: MediaStream,
    rate: number | null,
  ): Promise<void> {
    const noteDeafness = (isDeaf: boolean) => {
      if (!signal.aborted) update({ isDeaf });
    };
    const listenAgain = async () => {
      try {
        await listen(signal, await openMicrophone(signal), rate);
      } catch {
        noteDeafness(true);
      }
    };
    // The listeners are set before the wait for the capture, so a change during it is noticed.
    // They go with the signal, and stopping a track ourselves fires no "ended", so hanging up does
    // not open the microphone again.
    for (const track of microphone.getTracks()) {
      // Without its headset, a phone has a microphone of its own.
      track.addEventListener("ended", () => void listenAgain(), { signal });
      // A call or another program has it for a while.
      track.addEventListener("mute", () => noteDeafness(true), { signal });
      track.addEventListener("unmute", () => noteDeafness(false), { signal });
    }
    try {
      await dependencies.capture(microphone, signal, {
        rate,
        onFrame: (frame) => line?.sendSound(frame),
        onLevel: (level) => (micLevel = level),
      });
      // It may have been taken before anybody could be told.
      noteDeafness(microphone.getTracks().some(isSilent));
    } catch {
      noteDeafness(true);
    }
  }

  // Playback is asked every 150 ms, and the store is written only when the answer differs, so a
  // long answer causes one update at its start and one at its end.
  function watchAiVoice(signal: AbortSignal): void {
    const poll = setInterval(() => {
      const isAiSpeaking = playback.isSpeaking();
      if (isAiSpeaking !== store.get().isAiSpeaking) update({ isAiSpeaking });
    }, SPEAKING_POLL_MS);
    atEnd(signal, () => clearInterval(poll));
  }

  function follow(message: RelayMessage, signal: AbortSignal, microphone: MediaStream): void {
    switch (message.type) {
      case "session.config": {
        const canShowPictures = mode === "free_conversation" && message.supportsVideo;
        // Has to be read before the update below, which sets "connected"; read after it, no
        // message would count as the first and the listening would not begin.
        const isFirst = store.get().phase !== "connected";
        update({ phase: "connected", canShowPictures });
        // With its button out of use, nobody could turn it off.
        if (!canShowPictures) camera.turnOff();
        // A later config only changes whether pictures may be shown; going on would start a second
        // capture and a second poll. The hidden page is checked after the phase is set, because
        // `hangUp` acts only on a connected talk.
        if (!isFirst) return;
        // Nobody is listened to behind his back.
        if (dependencies.isPageHidden()) return hangUp();
        watchAiVoice(signal);
        void listen(signal, microphone, message.inputRate);
        return;
      }
      case "speech.started":
        // The user has begun to speak, so the answer being played is cut off. The flag is cleared
        // here and does not wait for the next poll.
        playback.stop();
        update({ isAiSpeaking: false });
        return;
      case "transcript.delta":
        transcript.add(message.delta);
        return;
      case "translation.direction.updated":
        endSwitch("none", message.direction);
        return;
      case "translation.direction.error":
        // Puts back the pair from before the swap. If none is waiting this is null, and the
        // direction stays.
        endSwitch("failed", directionBefore);
    }
  }

  /** The talk begins with the relay's first message, not with the open line. */
  function connect(signal: AbortSignal, ticket: string, microphone: MediaStream): void {
    line = createRelayLine(dependencies.openSocket(ticket), signal, {
      onMessage: (message) => follow(message, signal, microphone),
      onSound: (frame) => playback.pushFrame(frame),
      onLost: loseConnection,
    });
    // Needed because a socket may open and then stay quiet. Once connected, the timer finds
    // nothing to do.
    const patience = setTimeout(() => {
      if (store.get().phase !== "connected") loseConnection("no answer");
    }, CONNECT_DEADLINE_MS);
    atEnd(signal, () => clearTimeout(patience));
  }

  // Each request needs what the one before it gave: the run token buys the ticket, and the ticket
  // opens the socket. After each wait the signal is checked, so a session closed meanwhile neither
  // changes its phase nor connects.
  async function begin(signal: AbortSignal): Promise<void> {
    update({ phase: "requesting_mic", runToken: null });
    const microphone = await openMicrophone(signal);
    if (signal.aborted) return;

    update({ phase: "issuing_run" });
    // The run is issued with the choices as they stand now; a later change of `webSearch` in the
    // store does not alter it.
    const { webSearch, direction } = store.get();
    const requestId = newRequestId();
    const runToken = await withDeadline(
      dependencies.issueRun({ mode, requestId, roleProfileId, webSearch, direction }),
      REQUEST_DEADLINE_MS,
    );
    if (signal.aborted) return;
    const profile = roleProfileId ? { profileId: roleProfileId } : {};
    saveLastVoiceSession({ kind: mode, ...profile, path: dependencies.path });

    update({ phase: "fetching_ticket", runToken });
    const ticket = await withDeadline(
      dependencies.fetchTicket(mode, runToken, newRequestId()),
      REQUEST_DEADLINE_MS,
    );
    if (!signal.aborted) connect(signal, ticket, microphone);
  }

  return {
    state: { subscribe: store.subscribe, get: store.get },
    transcript: { subscribe: transcript.subscribe, get: transcript.get },
    camera: { state: camera.state, flip: () => void camera.flip() },
    micLevel: () => micLevel,
    aiLevel: playback.level,

    async start(): Promise<void> {
      // `begin` leaves "idle" before its first wait, so a second press finds another phase and
      // starts nothing. After an end or an error `startOver` has to come first.
      if (store.get().phase !== "idle") return;
      // Comes before any wait, while the press still counts as a user gesture, which browsers want
      // before a page may make sound.
      playback.unlock();
      transcript.clear();
      talk = new AbortController();
      const { signal } = talk;
      try {
        await begin(signal);
      } catch (error) {
        // A talk that was closed while a request was running may still see it fail; that error
        // belongs to nobody and is dropped.
        if (!signal.aborted) fail(error);
      }
    },

    /** Also when the page is hidden or left. A talk that is still being connected goes on. */
    hangUp,

    /** After a talk, or after one that failed. */
    startOver(): void {
      const { phase } = store.get();
      if (phase === "ended" || phase === "error") update({ phase: "idle", error: null });
    },

    toggleWebSearch: () => update({ webSearch: !store.get().webSearch }),

    toggleCamera(): void {
      if (store.get().canShowPictures) void camera.toggle();
    },

    suggestDirection(roleDirection: Direction): void {
      // The role's pair is stored in any case, but becomes the direction only while idle and
      // before the user has chosen. After a choice of de → en, a suggested pl → en changes
      // `roleDirection` alone.
      const isOpen = store.get().phase === "idle" && !hasChosenDirection;
      update({ roleDirection, ...(isOpen && { direction: roleDirection }) });
    },

    chooseDirection(direction: Direction): void {
      hasChosenDirection = true;
      update({ direction });
    },

    /** In the middle of a talk the relay has to agree. */
    swapDirection(): void {
      const { phase, direction, directionSwitch } = store.get();
      if (directionSwitch === "waiting") return;
      // Without an open line nobody can be asked, so the switch fails at once and the direction is
      // not touched.
      if (phase === "connected" && !line?.isOpen()) return endSwitch("failed", null);
      hasChosenDirection = true;
      update({ direction: turnedRound(direction), directionSwitch: "none" });
      if (phase !== "connected") return;

      // Noted before the timer and the request, as both ways of failing read it. From de → en the
      // state shows en → de as "waiting"; an error, or 10 seconds without an answer, brings de →
      // en back.
      directionBefore = direction;
      update({ directionSwitch: "waiting" });
      const giveUp = () => endSwitch("failed", directionBefore);
      switchTimer = setTimeout(giveUp, SWITCH_DEADLINE_MS);
      try {
        line?.requestDirection(turnedRound(direction));
      } catch {
        // A request that cannot be sent ends like one without an answer, and this also clears the
        // timer just set.
        giveUp();
      }
    },

    /** Gives back all that it holds. */
    close(): void {
      // Unlike `hangUp` this also ends a talk that is still connecting. Playback is stopped by the
      // teardown before it is disposed of.
      teardown();
      playback.dispose();
    },
  };
}
