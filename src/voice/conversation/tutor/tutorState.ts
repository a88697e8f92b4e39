import type { ChatTranscriptMessage } from "../../practice/chat/chatTypes";

export type TutorPhase =
  | "idle"
  | "requesting_mic"
  | "issuing_run"
  | "listening"
  | "processing_turn"
  | "playing_reply"
  | "ended"
  | "error";

/** While the learner and the tutor are talking. */
export const TALKING_PHASES: readonly TutorPhase[] = [
  "listening",
  "processing_turn",
  "playing_reply",
];

interface TutorSessionError {
  code: string | undefined;
  message: string;
  /** Where trying again leads: to a new conversation, or on in this one. */
  retryPhase: "idle" | "listening";
}

export interface TutorState {
  phase: TutorPhase;
  error: TutorSessionError | null;
  transcript: readonly ChatTranscriptMessage[];
  /** Rises with every turn that is listened to. */
  listenEpoch: number;
  /** A pause that may be the end of the turn. */
  isJudging: boolean;
  hint: "tooQuiet" | "long" | null;
  runToken: string | null;
  /** Until when the run takes turns; null when it takes none, or does not say. */
  runExpiresAt: number | null;
  /** Why it takes none any more. */
  runEnd: "superseded" | "expired" | null;
  /** The backend is being told, or asked, about the run. */
  isRunBusy: boolean;
  endedReason: "pointsExhausted" | "pageLeft" | null;
  /** Shown for a while, once. */
  minutesLeft: number | null;
  isBalanceCritical: boolean;
}

export const TUTOR_INITIAL_STATE: TutorState = {
  phase: "idle",
  error: null,
  transcript: [],
  listenEpoch: 0,
  isJudging: false,
  hint: null,
  runToken: null,
  runExpiresAt: null,
  runEnd: null,
  isRunBusy: false,
  endedReason: null,
  minutesLeft: null,
  isBalanceCritical: false,
};

/** The run must still be there when the microphone is. */
const CONTINUE_MARGIN_MS = 10_000;

export const canContinue = (state: TutorState, now = Date.now()): boolean =>
  state.phase === "ended" &&
  state.runEnd === null &&
  state.runToken !== null &&
  state.runExpiresAt !== null &&
  now + CONTINUE_MARGIN_MS < state.runExpiresAt;

export const hasSpoken = ({ transcript }: TutorState): boolean =>
  transcript.some(({ role }) => role === "user");
