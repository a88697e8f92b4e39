import type {
  DialogueScript,
  SceneRole,
  ScriptTurn,
  SituationPreview,
} from "../../practice/api/dialogues";
import type { EndpointerState } from "../turn/turnEndpointer";
import type { AssessmentQueueItem, AssessmentQueueSnapshot } from "./assessmentQueue";
import type { SceneError } from "./sceneErrors";

const PREVIEW_PHASES = ["preview_loading", "role_select", "preview_ready"] as const;

/** The dialogue is going on: it can be paused. */
const ACTIVE_IMMERSIVE_PHASES = [
  "preparing",
  "run_issuing",
  "script_loading",
  "partner_audio_loading",
  "partner_audio_playing",
  "learner_recording_arming",
  "learner_recording",
  "learner_no_speech",
  "learner_retry_exhausted",
  "turn_captured",
  "advancing",
  "finalizing",
] as const;

export type ImmersivePhase =
  | (typeof PREVIEW_PHASES)[number]
  | (typeof ACTIVE_IMMERSIVE_PHASES)[number]
  | "partner_audio_retry"
  | "paused"
  | "assessment_blocked"
  | "completed"
  | "fatal_error";

const includes = (phases: readonly ImmersivePhase[], phase: ImmersivePhase) =>
  phases.includes(phase);

export const isPreviewPhase = (phase: ImmersivePhase) => includes(PREVIEW_PHASES, phase);
export const isActivePhase = (phase: ImmersivePhase) => includes(ACTIVE_IMMERSIVE_PHASES, phase);

export type PauseReason = "hidden" | "interrupted" | "manual";
export type CaptureReason = "vad_silence" | "max_duration" | "manual";

/** How a line was heard, for whoever looks into a line that ended too early or too late. */
export interface VadDiagnostics {
  noiseFloor: number | null;
  speechThreshold: number | null;
  /** The room is so loud that speech may be taken for silence. */
  thresholdCapped: boolean;
  speechDurationMs: number;
  /** Null when the learner ended the line himself. */
  terminalType: string | null;
  terminalReason: string | null;
}

export interface CapturedTurn {
  turnId: string;
  sentenceId: string | null | undefined;
  sentenceRef: string | null | undefined;
  captureId: string;
  durationMs: number;
  /** ISO time. */
  capturedAt: string;
  reason: CaptureReason;
}

export interface ImmersivePlayerState {
  phase: ImmersivePhase;
  preview: SituationPreview | null;
  selectedRoleKey: string | null;
  runToken: string | null;
  script: DialogueScript | null;
  /** Among the turns of all dialogues. */
  turnIndex: number;
  currentTurnId: string | null;
  /** The present attempt to play a partner's line, and to record one of the learner. */
  playbackGeneration: number;
  recordingGeneration: number;
  partnerAudio: { turnId: string; generation: number; url: string } | null;
  vadStatus: EndpointerState | null;
  noSpeechRetryTurnId: string | null;
  noSpeechRetryCount: number;
  captureReason: CaptureReason | null;
  vadDiagnostics: VadDiagnostics | null;
  /** By turn, as are the results. */
  capturedTurns: Readonly<Record<string, CapturedTurn>>;
  assessmentResults: Readonly<Record<string, AssessmentQueueItem>>;
  /** No points are left. */
  assessmentAdmissionBlocked: boolean;
  /** The queue when its last line was assessed. */
  assessmentQueueSummary: AssessmentQueueSnapshot | null;
  /** The queue that belongs to the run. */
  queueGeneration: number;
  pauseReason: PauseReason | null;
  error: SceneError | null;
}

export const INITIAL_IMMERSIVE_STATE: ImmersivePlayerState = {
  phase: "preview_loading",
  preview: null,
  selectedRoleKey: null,
  runToken: null,
  script: null,
  turnIndex: 0,
  currentTurnId: null,
  playbackGeneration: 0,
  recordingGeneration: 0,
  partnerAudio: null,
  vadStatus: null,
  noSpeechRetryTurnId: null,
  noSpeechRetryCount: 0,
  captureReason: null,
  vadDiagnostics: null,
  capturedTurns: {},
  assessmentResults: {},
  assessmentAdmissionBlocked: false,
  assessmentQueueSummary: null,
  queueGeneration: 0,
  pauseReason: null,
  error: null,
};

export type DialogueTurn = ScriptTurn & { dialogueId: string | null };

export const turnsOf = (script: DialogueScript | null): DialogueTurn[] =>
  (script?.dialogues ?? []).flatMap(({ dialogue_id, turns }) =>
    (turns ?? []).map((turn) => ({ ...turn, dialogueId: dialogue_id ?? null })),
  );

export const isLearnerTurn = ({ is_practice_turn }: ScriptTurn) => is_practice_turn === true;

type State = ImmersivePlayerState;

export const currentTurn = ({ script, turnIndex }: State) => turnsOf(script)[turnIndex];

/** What is left to play or to say, from the present line on. */
export const turnsAhead = ({ script, turnIndex, capturedTurns }: State) =>
  turnsOf(script)
    .slice(turnIndex)
    .filter((turn) => !isLearnerTurn(turn) || !Object.hasOwn(capturedTurns, turn.turn_id));

export function progressOf({ script, turnIndex }: State) {
  const total = turnsOf(script).length;
  return { current: Math.min(turnIndex + 1, total), total };
}

/** The same in every language: the roles of a scene speak of each other by these names. */
export const roleLabel = ({ label_zh, label_en, role_key }: SceneRole) =>
  label_zh || label_en || role_key;

export const roleLabelOf = ({ preview }: State, key: string | null | undefined) => {
  const role = preview?.roles?.find(({ role_key }) => role_key === key);
  return role ? roleLabel(role) : (key ?? "");
};

export const roleLineCount = ({ preview }: State, key: string) =>
  Number(preview?.turn_counts?.[key]) || 0;

export const canStart = ({ phase, selectedRoleKey }: State) =>
  phase === "preview_ready" && Boolean(selectedRoleKey);

export const noSpeechCount = (state: State) =>
  state.noSpeechRetryTurnId === state.currentTurnId ? state.noSpeechRetryCount : 0;

const PENDING = ["queued", "creating_round", "assessing", "blocked_insufficient_points"];

/** Recorded lines without a result would be lost by leaving. */
export const hasPendingAssessments = ({ assessmentResults }: State) =>
  Object.values(assessmentResults).some(({ status }) => PENDING.includes(status));
