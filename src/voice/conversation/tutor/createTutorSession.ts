import { withDeadline } from "@/api/deadline";
import { asErrorLike, errorBody, isUnanswered } from "@/api/serviceError";
import { readTime } from "@/i18n/readTime";
import { newRequestId } from "@/platform/ids";
import { createRuns } from "@/platform/latestOnly";
import { withRetries } from "@/platform/retry";
import { createStore } from "@/platform/store";
import { saveLastVoiceSession } from "../../practice/api/lastVoiceSession";
import type { PcmRecording } from "../../practice/capture/pcmRecorder";
import type { TutorRun } from "../api/tutor";
import { createBalanceWatch } from "./createBalanceWatch";
import { createLearnerEar } from "./createLearnerEar";
import { createTutorVoice } from "./createTutorVoice";
import { getSpeechDisplayText } from "./getSpeechDisplayText";
import type { Ears, IsWanted, TutorDependencies } from "./tutorDependencies";
import { isOutOfPoints, isRunOver } from "./tutorErrors";
import {
  canContinue,
  hasSpoken,
  TALKING_PHASES,
  TUTOR_INITIAL_STATE,
  type TutorState,
} from "./tutorState";

/** The network, or a gateway in the service's place. What the service itself has to say names its code. */
const isLostOnTheWay = (error: unknown) => isUnanswered(error) && !errorBody(error).error_code;

/** Nobody waits for an answer that does not come. */
const RUN_DEADLINE_MS = 30_000;
/** To hear, to think and to speak take their time. */
const TURN_DEADLINE_MS = 90_000;
const SOUND_DEADLINE_MS = 30_000;
/** The first words stand on the screen anyway. */
const GREETING_DEADLINE_MS = 10_000;
/** The learner has already decided. */
const STATUS_DEADLINE_MS = 5000;

/** By a clock that runs ahead, a run is over when it has just begun. The backend knows better, and is asked. */
function expiryOf({ expires_at }: TutorRun): number | null {
  const time = readTime(expires_at).getTime();
  if (Number.isNaN(time)) return null;
  return time > Date.now() ? time : Infinity;
}

/**
 * A talk with the tutor: who speaks, who listens, and how it goes on after whatever happens. It
 * knows no page.
 */
export function createTutorSession(dependencies: TutorDependencies) {
  const { roleProfileId, t } = dependencies;
  const store = createStore<TutorState>(TUTOR_INITIAL_STATE);
  const runs = createRuns();
  let ears: Ears | null = null;
  /** The same for each attempt to begin this talk: it gets one run. */
  let runRequestId: string | null = null;

  const update = (changes: Partial<TutorState>) => store.set({ ...store.get(), ...changes });
  const balance = createBalanceWatch(update);
  const voice = createTutorVoice(store, dependencies);
  const ear = createLearnerEar(store, dependencies);

  /** Microphone off, voice silent, and nothing that is still on its way changes anything. */
  function teardown(): void {
    runs.end();
    ears?.cancel();
    ears?.close();
    ears = null;
    voice.silence();
    ear.clearHint();
    update({ isRunBusy: false });
  }

  function fail(error: unknown, retryPhase: "idle" | "listening"): void {
    teardown();
    const { code, message = "" } = asErrorLike(error);
    const isOver = isRunOver(code);
    if (isOver) {
      runRequestId = null;
      update({ runExpiresAt: null });
    }
    update({ phase: "error", error: { code, message, retryPhase: isOver ? "idle" : retryPhase } });
  }

  /** The run stays: the learner may come back to it. */
  function leave(): void {
    teardown();
    update({ phase: "ended", endedReason: "pageLeft" });
  }

  async function end(endedReason = store.get().endedReason): Promise<void> {
    if (store.get().isRunBusy) return;
    const { runToken, runExpiresAt } = store.get();
    teardown();
    const isRunBusy = runToken !== null;
    update({ phase: "ended", endedReason, error: null, runExpiresAt: null, isRunBusy });
    if (runToken === null) return;
    const isWanted = runs.begin();
    const revoking = dependencies.revokeRun(runToken).then(
      () => null,
      // A run that could not be ended is still paid for, and can be gone on with.
      () => runExpiresAt,
    );
    // One that is late has most likely been ended.
    const openUntil = await withDeadline(revoking, STATUS_DEADLINE_MS).catch(() => null);
    if (isWanted()) update({ isRunBusy: false, runExpiresAt: openUntil });
  }

  async function openMicrophone(
    isWanted: IsWanted,
    retryPhase: "idle" | "listening",
  ): Promise<boolean> {
    update({ phase: "requesting_mic", error: null, endedReason: null });
    try {
      const opened = await dependencies.openEars();
      if (isWanted()) ears = opened;
      else opened.close();
      return isWanted();
    } catch (error) {
      if (isWanted()) fail(error, retryPhase);
      return false;
    }
  }

  async function issueRun(isWanted: IsWanted): Promise<TutorRun | null> {
    update({ phase: "issuing_run" });
    runRequestId ??= newRequestId();
    try {
      const run = await withDeadline(
        dependencies.createRun(runRequestId, roleProfileId),
        RUN_DEADLINE_MS,
      );
      if (!isWanted()) return null;
      update({
        runToken: run.run_token,
        runExpiresAt: expiryOf(run),
        runEnd: null,
      });
      const path = `/tutor/${encodeURIComponent(roleProfileId)}`;
      saveLastVoiceSession({ kind: "tutor", profileId: roleProfileId, path });
      return run;
    } catch (error) {
      if (!isWanted()) return null;
      fail(error, "idle");
      if (isOutOfPoints(asErrorLike(error).code)) dependencies.onOutOfPoints();
      return null;
    }
  }

  async function greet(isWanted: IsWanted, run: TutorRun): Promise<void> {
    const { opening_text, context } = run;
    const name = context?.display_name || context?.role_display_name;
    const text = opening_text
      ? getSpeechDisplayText(opening_text)
      : t(name ? "voice.tutor.greeting" : "voice.tutor.greetingGeneric", { name: name ?? "" });
    if (!opening_text || !ears) voice.post("system", text);
    else {
      const line = { turnIndex: 0, text, deadlineMs: GREETING_DEADLINE_MS };
      // Without its sound it can still be read.
      await voice.speak(isWanted, ears, line).catch(() => undefined);
    }
  }

  async function hearTurn(isWanted: IsWanted, heardBy: Ears): Promise<PcmRecording | null> {
    try {
      const take = await ear.hear(heardBy);
      return isWanted() ? take : null;
    } catch (error) {
      // An unplugged headset or a call: with another microphone, or after it, the talk goes on.
      const isLost = asErrorLike(error).code === "MICROPHONE_NOT_AVAILABLE";
      if (isWanted()) fail(error, isLost || hasSpoken(store.get()) ? "listening" : "idle");
      return null;
    }
  }

  async function answerTurn(
    isWanted: IsWanted,
    askedBy: Ears,
    { blob }: PcmRecording,
  ): Promise<void> {
    ear.clearHint();
    update({ phase: "processing_turn" });
    const { runToken } = store.get();
    const requestId = newRequestId();
    try {
      // A phone that leaves its Wi-Fi drops what is on its way. By its id a turn is paid for once.
      const reply = await withDeadline(
        withRetries(() => dependencies.submitTurn(runToken ?? "", requestId, blob), {
          isFinal: (error) => !isLostOnTheWay(error),
        }),
        TURN_DEADLINE_MS,
      );
      if (store.get().runToken !== runToken) return;
      const text = getSpeechDisplayText(reply.reply_text ?? "");
      if (reply.silence !== true) voice.post("user", reply.transcript_text || "…");
      if (!isWanted()) {
        // Whoever has left meanwhile finds what he said, and the answer, when he comes back.
        if (text) voice.post("system", text);
        return;
      }
      const isLast = balance.note(reply.balance_outlook?.est_seconds_left);
      if (reply.silence === true) ear.showTooQuiet();
      else {
        const turnIndex = reply.turn_index ?? 0;
        await voice.speak(isWanted, askedBy, { turnIndex, text, deadlineMs: SOUND_DEADLINE_MS });
      }
      if (isLast && isWanted()) await end("pointsExhausted");
    } catch (error) {
      if (!isWanted()) return;
      const isPaidOut = isOutOfPoints(asErrorLike(error).code) && hasSpoken(store.get());
      if (isPaidOut) await end("pointsExhausted");
      else fail(error, "listening");
    }
  }

  /** Turn by turn, until something ends it. */
  async function talk(isWanted: IsWanted): Promise<void> {
    while (isWanted() && ears) {
      // Nobody is listened to behind his back.
      if (dependencies.isPageHidden()) leave();
      else {
        const present = ears;
        const take = await hearTurn(isWanted, present);
        if (take) await answerTurn(isWanted, present, take);
      }
    }
  }

  async function resume(isWanted: IsWanted): Promise<void> {
    if (await openMicrophone(isWanted, "listening")) await talk(isWanted);
  }

  /** A run that another device has taken over, or whose time is up, cannot be gone on with. */
  async function checkRun(isWanted: IsWanted): Promise<boolean> {
    const { runToken } = store.get();
    const status = await withDeadline(
      dependencies.fetchRunStatus(runToken ?? ""),
      STATUS_DEADLINE_MS,
    ).catch(() => null);
    if (!isWanted()) return false;
    if (!status || status.active === true) return true;
    update({ runEnd: status.reason === "revoked" ? "superseded" : "expired" });
    return false;
  }

  return {
    state: { subscribe: store.subscribe, get: store.get },
    /** For a meter. */
    level: () => ears?.level() ?? 0,

    async start(): Promise<void> {
      if (store.get().phase !== "idle") return;
      dependencies.unlockVoice();
      balance.reset();
      update({ ...TUTOR_INITIAL_STATE, listenEpoch: store.get().listenEpoch });
      const isWanted = runs.begin();
      if (!(await openMicrophone(isWanted, "idle"))) return;
      const run = await issueRun(isWanted);
      if (!run) return;
      await greet(isWanted, run);
      await talk(isWanted);
    },

    /** The learner has finished, and does not want to wait until that is noticed. */
    finishSpeaking: () => ears?.finish(),

    end: () => end(),

    async continue(): Promise<void> {
      if (store.get().isRunBusy) return;
      if (!canContinue(store.get())) {
        // Its time has run out since the button was drawn.
        update({ runEnd: "expired" });
        return;
      }
      update({ isRunBusy: true });
      const isWanted = runs.begin();
      const isActive = await checkRun(isWanted);
      if (!isWanted()) return;
      update({ isRunBusy: false });
      if (isActive) await resume(isWanted);
    },

    talkAgain(): void {
      if (store.get().phase !== "ended") return;
      teardown();
      balance.reset();
      runRequestId = null;
      update({ phase: "idle", runEnd: null, endedReason: null });
    },

    async retry(): Promise<void> {
      const { phase, error } = store.get();
      if (phase !== "error") return;
      if (error?.retryPhase === "listening") await resume(runs.begin());
      else update({ phase: "idle", error: null });
    },

    /** The page was hidden or left. */
    pageLeft(): void {
      if (TALKING_PHASES.includes(store.get().phase)) leave();
    },

    pageShown(): void {
      if (canContinue(store.get()) && !store.get().isRunBusy) void checkRun(runs.begin());
    },

    /** Ends all that it holds; it can be started again. */
    close: teardown,
  };
}

export type TutorSession = ReturnType<typeof createTutorSession>;
