/*
 * Works out the next state from the current one and an action, with no effects of its own; the
 * caller starts the work that belongs to a new phase. A dialogue goes from the preview through
 * preparing, the run and the script to its turns, which advanceToTurn picks one by one until none
 * is left and the scores are awaited. A pause or a lack of points leads back through preparing,
 * and RESUMED then picks up at turnIndex. Results of playback, recording and assessment count only
 * if their generation is still that of the state.
 */
import type {
  AssessmentNews,
  ImmersiveAction,
  Playback,
  QueueIdentity,
  Recording,
} from "./immersiveActions";
import {
  canStart,
  type CapturedTurn,
  currentTurn,
  type ImmersivePhase,
  type ImmersivePlayerState,
  INITIAL_IMMERSIVE_STATE,
  isActivePhase,
  isLearnerTurn,
  isPreviewPhase,
  noSpeechCount,
  type PauseReason,
  turnsOf,
} from "./immersiveState";
import type { SceneError } from "./sceneErrors";

/**
 * Silences in a row on one turn that are followed by a new recording without a press.
 */
export const NO_SPEECH_AUTO_RETRIES = 2;

type State = ImmersivePlayerState;

/**
 * The turn alone is not enough, since the same line can be played again after a pause or a
 * failure.
 */
const isPlayback = (state: State, { turnId, generation }: Playback) =>
  turnId === state.currentTurnId && generation === state.playbackGeneration;

const isRecording = (state: State, { turnId, recordingGeneration }: Recording) =>
  turnId === state.currentTurnId && recordingGeneration === state.recordingGeneration;

const isQueue = (state: State, { runToken, queueGeneration }: QueueIdentity) =>
  runToken === state.runToken && queueGeneration === state.queueGeneration;

/** What is still on its way belongs to an attempt that is over. */
const newAttempts = (state: State) => ({
  playbackGeneration: state.playbackGeneration + 1,
  recordingGeneration: state.recordingGeneration + 1,
  partnerAudio: null,
  vadStatus: null,
});

/**
 * The count belongs to one turn, so entering a turn clears it.
 */
const NO_SPEECH_RESET = { noSpeechRetryTurnId: null, noSpeechRetryCount: 0 };

/** Goes to the turn at `index`, or to the first after it that is not recorded yet. */
function advanceToTurn(state: State, index: number): State {
  const turns = turnsOf(state.script);
  const isRecorded = (at: number) =>
    isLearnerTurn(turns[at]!) && Object.hasOwn(state.capturedTurns, turns[at]!.turn_id);
  let turnIndex = index;
  // With turn 1 recorded, a start at 1 ends at 2. Partner lines never count as recorded, so after
  // a pause the current one is played again.
  while (turnIndex < turns.length && isRecorded(turnIndex)) turnIndex += 1;
  const turn = turns[turnIndex];
  // Null when the index has run past the last turn.
  const currentTurnId = turn?.turn_id ?? null;
  const entered = {
    ...state,
    ...newAttempts(state),
    turnIndex,
    currentTurnId,
    ...NO_SPEECH_RESET,
  };

  // Tested before the end of the dialogue, so a lack of points also blocks after the last line.
  // The index is already moved on: once points are back, RESUMED starts from it and reaches
  // finalizing.
  if (state.assessmentAdmissionBlocked) return { ...entered, phase: "assessment_blocked" };
  if (!turn) return { ...state, phase: "finalizing", turnIndex, currentTurnId };
  const phase = isLearnerTurn(turn) ? "learner_recording_arming" : "partner_audio_loading";
  return { ...entered, phase, error: null };
}

/**
 * The generations are counted on from the old state instead of starting over with the initial one.
 * Otherwise a late result of the former run could carry the same number as a new attempt.
 */
const resetToPreview = (state: State, error: SceneError | null = null): State => ({
  ...INITIAL_IMMERSIVE_STATE,
  ...newAttempts(state),
  phase: "preview_ready",
  preview: state.preview,
  selectedRoleKey: state.selectedRoleKey,
  queueGeneration: state.queueGeneration + 1,
  error,
});

const fatal = (state: State, error: SceneError): State => ({
  ...state,
  phase: "fatal_error",
  partnerAudio: null,
  error,
});

/**
 * Keeps turnIndex and the captured turns, from which RESUMED finds its place. The new generations
 * shut out whatever the stopped sound or recording still reports.
 */
const pause = (state: State, reason: PauseReason, error: SceneError | null = null): State => ({
  ...state,
  ...newAttempts(state),
  phase: "paused",
  pauseReason: reason,
  error,
});

/**
 * Filed by turn, so each later status of a line replaces the one before.
 */
const withResult = (state: State, { item }: AssessmentNews): State => ({
  ...state,
  assessmentResults: { ...state.assessmentResults, [item.turnId]: item },
});

const isHalted = (phase: ImmersivePhase) => phase === "paused" || phase === "partner_audio_retry";

/** A line that is being played or recorded is finished first. */
const GOES_ON_WITHOUT_POINTS: readonly ImmersivePhase[] = [
  "partner_audio_loading",
  "partner_audio_playing",
  "learner_recording",
  "turn_captured",
  "advancing",
];

/**
 * A paused or failed line would begin new work at the next press, so it is blocked at once, as are
 * active phases outside the list. The listed ones keep their phase and are blocked by
 * advanceToTurn when the turn is over.
 */
const stopsWithoutPoints = (phase: ImmersivePhase) =>
  isHalted(phase) || (isActivePhase(phase) && !GOES_ON_WITHOUT_POINTS.includes(phase));

/**
 * Every legal step of a role-play. An action out of place, such as a late result, returns the state
 * itself.
 */
export function immersivePlayerReducer(state: State, action: ImmersiveAction): State {
  const { phase } = state;
  // The next state is passed as a function, so it is not worked out for an action out of place.
  const when = (isLegal: boolean, next: () => State) => (isLegal ? next() : state);
  const to = (next: ImmersivePhase, changes: Partial<State> = {}): State => ({
    ...state,
    ...changes,
    phase: next,
  });

  switch (action.type) {
    case "PREVIEW_LOADING":
      return INITIAL_IMMERSIVE_STATE;
    case "PREVIEW_LOADED":
      return { ...INITIAL_IMMERSIVE_STATE, phase: "role_select", preview: action.preview };
    case "PREVIEW_FAILED":
      return { ...INITIAL_IMMERSIVE_STATE, phase: "fatal_error", error: action.error };
    case "ROLE_SELECTED": {
      // Undefined when there is no preview or it has no roles, hence the comparison with true
      // below.
      const isRole = state.preview?.roles?.some(({ role_key }) => role_key === action.roleKey);
      return when(isPreviewPhase(phase) && isRole === true, () =>
        to("preview_ready", { selectedRoleKey: action.roleKey, error: null }),
      );
    }
    case "START_REQUESTED":
      return when(canStart(state), () => to("preparing", { error: null }));
    // Preparing has two ways on: this one to a new run, and RESUMED back to the turn of a run that
    // has a script.
    case "MEDIA_READY":
      return when(phase === "preparing", () => to("run_issuing"));
    case "MEDIA_FAILED":
      // Recorded lines outlast a headset that was unplugged.
      return when(phase === "preparing", () =>
        state.script
          ? pause(state, "interrupted", action.error)
          : resetToPreview(state, action.error),
      );
    case "RUN_ISSUED":
      return when(phase === "run_issuing", () =>
        to("script_loading", { runToken: action.runToken }),
      );
    case "RUN_FAILED":
      return when(phase === "run_issuing", () => resetToPreview(state, action.error));
    case "SCRIPT_LOADED":
      return when(phase === "script_loading", () => {
        const { script } = action;
        // The turns to be spoken belong to the practice role, so a script for another role would
        // have the learner record the wrong lines.
        if (script.practice_role !== state.selectedRoleKey)
          return fatal(state, { code: "SCENE_ROLE_MISMATCH", recovery: "restart_run" });
        // Emptied first, because advanceToTurn skips the turns it finds there.
        return advanceToTurn({ ...state, script, capturedTurns: {} }, 0);
      });
    case "SCRIPT_FAILED":
      return when(phase === "script_loading", () => resetToPreview(state, action.error));

    case "PARTNER_AUDIO_STARTED":
      return when(phase === "partner_audio_loading" && isPlayback(state, action), () =>
        to("partner_audio_playing", {
          partnerAudio: {
            turnId: state.currentTurnId ?? "",
            generation: state.playbackGeneration,
            url: action.audioUrl,
          },
        }),
      );
    // The learner cut in, so the next turn starts at once, without the short wait of the advancing
    // phase that follows a line heard to its end.
    case "PARTNER_AUDIO_INTERRUPTED":
      return when(phase === "partner_audio_playing" && isPlayback(state, action), () =>
        advanceToTurn(state, state.turnIndex + 1),
      );
    case "PARTNER_AUDIO_ENDED":
      return when(phase === "partner_audio_playing" && isPlayback(state, action), () =>
        to("advancing", { partnerAudio: null }),
      );
    case "PARTNER_AUDIO_FAILED": {
      const isOn = phase === "partner_audio_loading" || phase === "partner_audio_playing";
      return when(isOn && isPlayback(state, action), () =>
        // Without points it would fail again, and again after the next press.
        to(state.assessmentAdmissionBlocked ? "assessment_blocked" : "partner_audio_retry", {
          playbackGeneration: state.playbackGeneration + 1,
          partnerAudio: null,
          error: action.error,
        }),
      );
    }
    // The generation was already raised by the failure, so it stays as it is here.
    case "PARTNER_AUDIO_RETRY_REQUESTED":
      return when(phase === "partner_audio_retry", () =>
        to("partner_audio_loading", { partnerAudio: null, error: null }),
      );

    case "LEARNER_RECORDING_STARTED":
      return when(phase === "learner_recording_arming" && isRecording(state, action), () =>
        to("learner_recording", { vadStatus: "calibrating" }),
      );
    // Keeps the phase, so the caller does not start a new step in the middle of the recording.
    case "VAD_STATUS":
      return when(phase === "learner_recording" && isRecording(state, action), () =>
        to(phase, { vadStatus: action.status }),
      );
    case "LEARNER_CAPTURED": {
      const turn = currentTurn(state);
      // Returns the state unless a turn is there to file the line under. Once filed, advanceToTurn
      // passes over that turn for the rest of the run.
      if (phase !== "learner_recording" || !isRecording(state, action) || !turn) return state;
      const { reason, captureId, durationMs, capturedAt, diagnostics } = action;
      const captured: CapturedTurn = {
        turnId: turn.turn_id,
        sentenceId: turn.sentence_id,
        sentenceRef: turn.sentence_ref,
        captureId,
        durationMs,
        capturedAt,
        reason,
      };
      return to("turn_captured", {
        captureReason: reason,
        vadDiagnostics: diagnostics,
        vadStatus: null,
        capturedTurns: { ...state.capturedTurns, [turn.turn_id]: captured },
      });
    }
    case "LEARNER_NO_SPEECH": {
      // Arming counts too, since silence may be reported before the start of the recording was.
      const isOn = phase === "learner_recording" || phase === "learner_recording_arming";
      if (!isOn || !isRecording(state, action)) return state;
      const count = noSpeechCount(state) + 1;
      // From a count of zero, the first and second silence lead to learner_no_speech, which arms
      // again by itself. The third gives 3 > 2 and waits for a press.
      return to(count > NO_SPEECH_AUTO_RETRIES ? "learner_retry_exhausted" : "learner_no_speech", {
        recordingGeneration: state.recordingGeneration + 1,
        noSpeechRetryTurnId: state.currentTurnId,
        noSpeechRetryCount: count,
        vadStatus: null,
        vadDiagnostics: action.diagnostics,
      });
    }
    case "LEARNER_RETRY":
    case "LEARNER_RETRY_REQUESTED": {
      // A press clears the count and so allows two more automatic tries. The automatic retry keeps
      // it, or the limit would never be reached.
      const isAsked = action.type === "LEARNER_RETRY_REQUESTED";
      return when(phase === (isAsked ? "learner_retry_exhausted" : "learner_no_speech"), () =>
        to("learner_recording_arming", {
          recordingGeneration: state.recordingGeneration + 1,
          vadStatus: null,
          ...(isAsked && { ...NO_SPEECH_RESET, error: null }),
        }),
      );
    }

    case "TURN_ADVANCED":
      return when(phase === "advancing" || phase === "turn_captured", () =>
        advanceToTurn(state, state.turnIndex + 1),
      );
    case "DIALOGUE_FINISHED":
      // Sent when no queue existed to wait for. That is a proper end only if the script has no
      // learner turn; with one, its recording would have opened a queue.
      return when(phase === "finalizing", () =>
        turnsOf(state.script).some(isLearnerTurn)
          ? fatal(state, {
              code: "ASSESSMENT_QUEUE_MISSING",
              recovery: "restart_run",
              textKey: "scene.report.reportStateInvalid",
            })
          : to("completed", { currentTurnId: null }),
      );
    case "PAUSED":
      return when(isActivePhase(phase), () => pause(state, action.reason, action.error));
    case "RESUME_REQUESTED":
      // Goes through preparing, not straight to the turn, because the media may have been lost
      // during the pause.
      return when(phase === "paused", () => to("preparing", { error: null }));
    case "RESUMED":
      // Starts from the same index. A pause right after turn 1 was captured goes on with turn 2,
      // while one during a partner line plays that line again.
      return when(phase === "preparing", () => advanceToTurn(state, state.turnIndex));

    case "ASSESSMENT_QUEUED":
    case "ASSESSMENT_STARTED":
    case "ASSESSMENT_SCORED":
    case "ASSESSMENT_FAILED":
      return when(isQueue(state, action), () => withResult(state, action));
    case "ASSESSMENT_ADMISSION_BLOCKED":
      // The result and the mark are kept in whatever phase this arrives; whether the phase changes
      // is decided separately, so a running line is not cut off.
      return when(isQueue(state, action), () => ({
        ...withResult(state, action),
        phase: stopsWithoutPoints(phase) ? "assessment_blocked" : phase,
        assessmentAdmissionBlocked: true,
      }));
    case "ASSESSMENT_ADMISSION_RESTORED":
      // A line that was still going on keeps its phase and just loses the mark. A blocked dialogue
      // prepares again first, as its microphone was released.
      return when(isQueue(state, action), () =>
        to(phase === "assessment_blocked" ? "preparing" : phase, {
          assessmentAdmissionBlocked: false,
        }),
      );
    case "ASSESSMENT_QUEUE_DRAINED":
      // The summary is stored in any phase, but it completes the dialogue only while that waits in
      // finalizing.
      return when(isQueue(state, action), () => ({
        ...state,
        assessmentQueueSummary: action.summary,
        ...(phase === "finalizing" && { phase: "completed", currentTurnId: null }),
      }));

    case "FATAL_ERROR":
      // Not tied to a phase, as a step can fail in any of them; the caller has already dropped the
      // errors of steps that are over.
      return fatal(state, action.error);
    case "RESET_TO_PREVIEW":
      return resetToPreview(state);
  }
}
