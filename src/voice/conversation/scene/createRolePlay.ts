/*
 * Plays a dialogue as a loop between state and work. An action goes through the reducer; if the
 * phase changes, the step of the new phase starts, and its outcome comes back as the next action.
 * Each step gets a check of whether it is still current, and what it tells after that is dropped.
 * Scoring runs beside the loop and reports through the same dispatch in whatever phase the
 * dialogue is. Presses from the screen are actions too, so the reducer decides whether they count.
 */
import { withDeadline } from "@/api/deadline";
import { RequestError } from "@/api/request";
import { errorBody } from "@/api/serviceError";
import { createRuns } from "@/platform/latestOnly";
import { createStore } from "@/platform/store";
import { DOUBLE_PRESS_MS } from "@/ui/doublePress";
import type { VoiceWallet } from "../../practice/api/wallet";
import { type CelebrationTier, milestoneForScore } from "../../practice/celebration/milestones";
import { createLineAssessor } from "./createLineAssessor";
import type { ImmersiveAction } from "./immersiveActions";
import { immersivePlayerReducer } from "./immersivePlayerReducer";
import {
  type ImmersivePhase,
  type ImmersivePlayerState,
  INITIAL_IMMERSIVE_STATE,
  isActivePhase,
  type PauseReason,
} from "./immersiveState";
import { listenToLearner, type ListeningSettings } from "./learnerStep";
import { createPartnerSteps } from "./partnerSteps";
import { type RolePlayParts, type Step, wait } from "./rolePlayParts";
import { createRunSteps } from "./runSteps";
import { classifySceneError } from "./sceneErrors";
import { buildSceneReport, isSceneReportValid } from "./sceneReport";

const NO_SPEECH_REARM_MS = 900;
const AFTER_LEARNER_MS = 350;
const AFTER_PARTNER_MS = 300;

export interface RolePlayState extends ImmersivePlayerState {
  /** The balance is being looked at again. */
  isRechecking: boolean;
  celebration: CelebrationTier | null;
}

export type RolePlay = ReturnType<typeof createRolePlay>;

/**
 * If the phase is left during the wait, by a pause for example, tell drops the action.
 */
const goOnAfter =
  (ms: number, action: ImmersiveAction) =>
  async ({ tell }: Step) => {
    await wait(ms);
    tell(action);
  };

interface RolePlaySettings extends ListeningSettings {
  onWalletSignal?: RolePlayParts["onWalletSignal"] | undefined;
}

/** Plays one dialogue. Each phase has a step that does its work and tells the outcome. */
export function createRolePlay(outside: Omit<RolePlayParts, "onWalletSignal">) {
  let settings: RolePlaySettings = { vadEndSilenceMs: null, turnDetectionEnabled: false };
  let wantedRole: string | null = null;
  let recordingSince = 0;
  // Looks the callback up at each call, so the parts built once below still reach the one that
  // configure set last.
  const onWalletSignal = (payload: unknown) => settings.onWalletSignal?.(payload);
  const parts: RolePlayParts = { ...outside, onWalletSignal };
  const { client, listener, judge, microphone, sound } = parts;
  const store = createStore<RolePlayState>({
    ...INITIAL_IMMERSIVE_STATE,
    isRechecking: false,
    celebration: null,
  });
  const phases = createRuns();
  const run = createRunSteps(parts);
  const partner = createPartnerSteps(parts);
  // Gets dispatch itself and not the tell of a step, because scores arrive while other phases are
  // on. The reducer checks their run and queue instead.
  const assessor = createLineAssessor({
    client,
    submit: parts.submitTake,
    onReply: onWalletSignal,
    onRefused: (error) => onWalletSignal(errorBody(error)),
    dispatch,
  });

  // Merges, because some actions return the bare initial state of the reducer, which has neither
  // isRechecking nor celebration.
  const set = (changes: Partial<RolePlayState>) => store.set({ ...store.get(), ...changes });

  const work: Partial<Record<ImmersivePhase, (step: Step) => Promise<void>>> = {
    preview_loading: loadPreview,
    preparing: partner.prepare,
    run_issuing: run.issueRun,
    script_loading: run.loadScript,
    partner_audio_loading: partner.loadLine,
    partner_audio_playing: partner.playLine,
    // Wrapped so that settings is read when a line is armed; configure replaces the object.
    learner_recording_arming: (step) => listenToLearner(step, parts, assessor, settings),
    learner_no_speech: goOnAfter(NO_SPEECH_REARM_MS, { type: "LEARNER_RETRY" }),
    turn_captured: goOnAfter(AFTER_LEARNER_MS, { type: "TURN_ADVANCED" }),
    advancing: goOnAfter(AFTER_PARTNER_MS, { type: "TURN_ADVANCED" }),
    finalizing: awaitScores,
    completed: keepResult,
  };

  function dispatch(action: ImmersiveAction): void {
    const before = store.get();
    const after = immersivePlayerReducer(before, action);
    // The reducer returns the same object for an action out of place, so comparing identity is
    // enough and subscribers are not woken.
    if (after === before) return;
    set(after);
    // News within a phase, such as a score or a change of the VAD status, must not start its step
    // again.
    if (after.phase !== before.phase) enter(after.phase);
  }

  function enter(phase: ImmersivePhase): void {
    // Returns before phases.begin, which would make the arming step outdated and lose the line it
    // is listening to.
    if (phase === "learner_recording") {
      // The listening that the phase before has begun goes on.
      recordingSince = performance.now();
      return;
    }
    const isCurrent = phases.begin();
    const isTalking = isActivePhase(phase) && phase !== "finalizing";
    // What the former phase left running is ended before the new step starts, so this cannot cut
    // off anything the new step begins.
    sound.stop();
    if (isTalking) listener.endWatch();
    else listener.cancel();
    // A pause keeps the microphone for the resume. Finalizing gives it up, although it is an
    // active phase.
    if (!isTalking && phase !== "paused") microphone.release();

    const tell = (action: ImmersiveAction) => isCurrent() && dispatch(action);
    // A phase without work stops at the optional call. An error that a step does not handle itself
    // ends the dialogue, but only while that step is current.
    work[phase]?.({ state: store.get, isCurrent, tell }).catch((error: unknown) =>
      tell({ type: "FATAL_ERROR", error: classifySceneError(error) }),
    );
  }

  async function loadPreview({ isCurrent, tell }: Step): Promise<void> {
    try {
      const preview = await withDeadline(client.getPreview());
      if (!preview.roles) throw new RequestError("", 200, preview, "PREVIEW_RESPONSE_INVALID");
      if (!isCurrent()) return;
      // Both actions go straight to dispatch: the first enters role_select and so begins a new run
      // of phases, after which tell would drop the second.
      dispatch({ type: "PREVIEW_LOADED", preview });
      if (wantedRole) dispatch({ type: "ROLE_SELECTED", roleKey: wantedRole });
    } catch (error) {
      tell({ type: "PREVIEW_FAILED", error: classifySceneError(error) });
    }
  }

  // The identity is read before the wait and sent back with the summary, so the reducer can refuse
  // it after a reset. Without a queue the summary is null, and the reducer judges whether the
  // script allows that.
  async function awaitScores({ state, tell }: Step): Promise<void> {
    const { runToken, queueGeneration } = state();
    const summary = await assessor.drain({ runToken, queueGeneration });
    if (summary) tell({ type: "ASSESSMENT_QUEUE_DRAINED", runToken, queueGeneration, summary });
    else tell({ type: "DIALOGUE_FINISHED" });
  }

  async function keepResult({ state, isCurrent }: Step): Promise<void> {
    const { runToken, assessmentQueueSummary } = state();
    const report = buildSceneReport(state());
    if (!runToken || !isSceneReportValid(report, assessmentQueueSummary)) return;
    // A result that could not be kept is still one to be proud of.
    const previousBest = await parts.submitSession(runToken, report).catch(() => 0);
    const celebration = milestoneForScore(report.averages.pronunciation, previousBest);
    // Saving takes time. If the learner has gone back to the preview meanwhile, the celebration no
    // longer belongs on the screen.
    if (isCurrent()) set({ celebration });
  }

  // Can come at any time; the reducer ignores it outside the active phases.
  microphone.onLost(() => dispatch({ type: "PAUSED", reason: "interrupted" }));

  return {
    state: { get: store.get, subscribe: store.subscribe },
    /** For the meter and the clock: both change with every block of sound. */
    level: listener.level,
    elapsedMs: listener.elapsedMs,

    /** Begins with the preview; with `roleKey` the role is chosen already. */
    open(roleKey: string | null): void {
      wantedRole = roleKey;
      // Not sent through dispatch: the store starts with the same initial state that this action
      // returns, so the phase would not change and the loading would never begin.
      set(immersivePlayerReducer(store.get(), { type: "PREVIEW_LOADING" }));
      enter("preview_loading");
    },

    /** Gives back all that is held. What is not assessed yet is dropped. */
    close(): void {
      // Comes first, so that steps broken off by the lines below can no longer tell an outcome.
      phases.end();
      assessor.drop();
      listener.cancel();
      microphone.release();
      sound.dispose();
      judge.close();
    },

    /** Holds from the next line on. */
    configure(next: RolePlaySettings): void {
      if (next.turnDetectionEnabled && !settings.turnDetectionEnabled) judge.warmUp();
      settings = next;
    },

    selectRole: (roleKey: string) => dispatch({ type: "ROLE_SELECTED", roleKey }),

    start: () => {
      // Browsers tie the right to play sound to a press, so this runs within the press itself,
      // before any waiting.
      sound.unlock();
      dispatch({ type: "START_REQUESTED" });
    },

    replayPartner: () => {
      sound.unlock();
      dispatch({ type: "PARTNER_AUDIO_RETRY_REQUESTED" });
    },

    finishLine: () => {
      // "Resume" lies in the same place, and its second press is not meant for the new line.
      if (performance.now() - recordingSince > DOUBLE_PRESS_MS) listener.finish();
    },

    recordAgain: () => dispatch({ type: "LEARNER_RETRY_REQUESTED" }),
    pause: (reason: PauseReason) => dispatch({ type: "PAUSED", reason }),

    resume: () => {
      sound.unlock();
      dispatch({ type: "RESUME_REQUESTED" });
    },

    /** After points were bought, elsewhere. */
    async recheckBalance(): Promise<void> {
      // A second press during a check is ignored, so one check cannot clear the mark of another.
      if (store.get().isRechecking) return;
      set({ isRechecking: true });
      try {
        const wallet = await withDeadline(parts.fetchWallet());
        onWalletSignal(wallet);
        if (balanceOf(wallet) > 0) assessor.resume();
      } catch (error) {
        onWalletSignal(errorBody(error));
      } finally {
        set({ isRechecking: false });
      }
    },

    practiseAgain: () => {
      // The old queue goes first and then the run, so the next start neither reuses the token nor
      // waits for old lines. The reducer knows nothing of celebration, which is why it is cleared
      // by hand.
      assessor.drop();
      run.forgetRun();
      set({ celebration: null });
      dispatch({ type: "RESET_TO_PREVIEW" });
    },

    endCelebration: () => set({ celebration: null }),
  };
}

function balanceOf(wallet: VoiceWallet & { balance?: unknown; spendable?: unknown }): number {
  // Takes the first field that is not null or undefined, so a remaining "0" counts as zero and
  // does not fall through to balance. "12" gives 12, and text that is no number gives 0.
  const balance = Number(wallet.remaining_voice_points ?? wallet.balance ?? wallet.spendable ?? 0);
  return Number.isFinite(balance) ? balance : 0;
}
