import type { Direction } from "../api/realtime";

type RealtimePhase =
  | "idle"
  | "requesting_mic"
  | "issuing_run"
  | "fetching_ticket"
  | "connected"
  | "ended"
  | "error";

export interface RealtimeState {
  phase: RealtimePhase;
  /** What ended the talk. */
  error: { code: string | undefined; message: string } | null;
  /** Of the latest talk; null when it did not come about. */
  runToken: string | null;
  /** Chosen for the next talk. */
  webSearch: boolean;
  /** Of a translation. */
  direction: Direction;
  /** What the role is made for. */
  roleDirection: Direction;
  /** The relay is being asked to turn the direction round, or would not. */
  directionSwitch: "none" | "waiting" | "failed";
  isAiSpeaking: boolean;
  /** The microphone was taken away, or could not be listened to. */
  isDeaf: boolean;
  canShowPictures: boolean;
}

export const USUAL_DIRECTION: Direction = { source: "zh-Hans", target: "en" };

/** What belongs to one talk and is over with it. */
export const SILENT = {
  directionSwitch: "none",
  isAiSpeaking: false,
  isDeaf: false,
  canShowPictures: false,
} as const satisfies Partial<RealtimeState>;

export const REALTIME_INITIAL_STATE: RealtimeState = {
  ...SILENT,
  phase: "idle",
  error: null,
  runToken: null,
  webSearch: false,
  direction: USUAL_DIRECTION,
  roleDirection: USUAL_DIRECTION,
};
