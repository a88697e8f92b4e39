/*
 * Names what can happen in a role-play, as a union told apart by type. Work that may end late
 * reports with the identity of its attempt: a turn with a playback or recording generation, or a
 * run token with a queue generation. The reducer compares these with its state and ignores what
 * differs, so a new action for such work needs an identity too.
 */
import type { DialogueScript, SituationPreview } from "../../practice/api/dialogues";
import type { EndpointerState } from "../turn/turnEndpointer";
import type { AssessmentQueueItem, AssessmentQueueSnapshot } from "./assessmentQueue";
import type { CapturedTurn, PauseReason, VadDiagnostics } from "./immersiveState";
import type { SceneError } from "./sceneErrors";

/** The attempts that a late result may belong to. */
export interface Playback {
  turnId: string | null;
  /**
   * Tells two attempts at the same turn apart: a line begun at 3 and replayed after a pause has 4,
   * and an "ended" that still carries 3 is ignored.
   */
  generation: number;
}
export interface Recording {
  turnId: string | null;
  recordingGeneration: number;
}
export interface QueueIdentity {
  runToken: string | null;
  /**
   * Goes up with each return to the preview, which shuts out news of the queue before.
   */
  queueGeneration: number;
}
export interface AssessmentNews extends QueueIdentity {
  item: AssessmentQueueItem;
}

/**
 * The reducer's switch has no default, so with strict null checks a type added here without a case
 * there fails to compile.
 */
export type ImmersiveAction =
  | { type: "PREVIEW_LOADING" }
  | { type: "PREVIEW_LOADED"; preview: SituationPreview }
  | { type: "PREVIEW_FAILED"; error: SceneError }
  | { type: "ROLE_SELECTED"; roleKey: string }
  | { type: "START_REQUESTED" }
  | { type: "MEDIA_READY" }
  | { type: "MEDIA_FAILED"; error: SceneError }
  | { type: "RUN_ISSUED"; runToken: string }
  | { type: "RUN_FAILED"; error: SceneError }
  | { type: "SCRIPT_LOADED"; script: DialogueScript }
  | { type: "SCRIPT_FAILED"; error: SceneError }
  | ({ type: "PARTNER_AUDIO_STARTED"; audioUrl: string } & Playback)
  | ({ type: "PARTNER_AUDIO_INTERRUPTED" } & Playback)
  | ({ type: "PARTNER_AUDIO_ENDED" } & Playback)
  | ({ type: "PARTNER_AUDIO_FAILED"; error: SceneError } & Playback)
  | { type: "PARTNER_AUDIO_RETRY_REQUESTED" }
  | ({ type: "LEARNER_RECORDING_STARTED" } & Recording)
  | ({ type: "VAD_STATUS"; status: EndpointerState } & Recording)
  | ({
      /**
       * The sentence ids are not sent; the reducer takes them from the current turn of the script.
       */
      type: "LEARNER_CAPTURED";
      diagnostics: VadDiagnostics;
    } & Recording &
      Pick<CapturedTurn, "reason" | "captureId" | "durationMs" | "capturedAt">)
  | ({ type: "LEARNER_NO_SPEECH"; diagnostics: VadDiagnostics } & Recording)
  | { type: "LEARNER_RETRY" }
  | { type: "LEARNER_RETRY_REQUESTED" }
  | { type: "TURN_ADVANCED" }
  | { type: "DIALOGUE_FINISHED" }
  | { type: "PAUSED"; reason: PauseReason; error?: SceneError }
  | { type: "RESUME_REQUESTED" }
  | { type: "RESUMED" }
  | ({ type: "ASSESSMENT_QUEUED" } & AssessmentNews)
  | ({ type: "ASSESSMENT_STARTED" } & AssessmentNews)
  | ({ type: "ASSESSMENT_SCORED" } & AssessmentNews)
  | ({ type: "ASSESSMENT_FAILED" } & AssessmentNews)
  | ({ type: "ASSESSMENT_ADMISSION_BLOCKED" } & AssessmentNews)
  | ({ type: "ASSESSMENT_ADMISSION_RESTORED" } & QueueIdentity)
  | ({ type: "ASSESSMENT_QUEUE_DRAINED"; summary: AssessmentQueueSnapshot } & QueueIdentity)
  | { type: "FATAL_ERROR"; error: SceneError }
  | { type: "RESET_TO_PREVIEW" };
