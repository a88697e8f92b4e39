/** A stretch of a recording, in seconds. */
export interface Span {
  startSeconds: number;
  endSeconds: number;
}

export interface LoopState {
  /** Where the next loop would start. */
  anchorSeconds: number;
  /** Always at least a quarter of a second long. */
  region: Span | null;
  enabled: boolean;
}

export type LoopEvent =
  | { type: "play" | "pause" | "seek"; at: number }
  | ({ type: "set" } & Span)
  | { type: "adjust"; edge: keyof Span; at: number; duration: number }
  | { type: "toggle" | "reset" };

const MIN_LOOP_SECONDS = 0.25;

export const INITIAL_LOOP_STATE: LoopState = { anchorSeconds: 0, region: null, enabled: false };

/** A region is the stretch between the last two marks; playing, pausing and seeking set them. */
export function loopReducer(state: LoopState, event: LoopEvent): LoopState {
  const { anchorSeconds, region, enabled } = state;
  switch (event.type) {
    case "play":
      return region ? state : { ...state, anchorSeconds: Math.max(0, event.at) };
    case "seek":
      return { ...state, anchorSeconds: Math.max(0, event.at) };
    case "pause": {
      const at = Math.max(0, event.at);
      if (at - anchorSeconds < MIN_LOOP_SECONDS) return state;
      return {
        enabled,
        anchorSeconds: at,
        region: { startSeconds: anchorSeconds, endSeconds: at },
      };
    }
    case "set": {
      const startSeconds = Math.max(0, event.startSeconds);
      const endSeconds = Math.max(event.endSeconds, startSeconds + MIN_LOOP_SECONDS);
      return {
        anchorSeconds: startSeconds,
        region: { startSeconds, endSeconds },
        enabled: true,
      };
    }
    case "adjust": {
      if (!region) return state;
      const last = event.duration > 0 ? event.duration : Infinity;
      const at = Math.min(last, Math.max(0, event.at));
      const moved =
        event.edge === "startSeconds"
          ? Math.min(at, region.endSeconds - MIN_LOOP_SECONDS)
          : Math.max(at, region.startSeconds + MIN_LOOP_SECONDS);
      return { ...state, region: { ...region, [event.edge]: moved } };
    }
    case "toggle":
      return region ? { ...state, enabled: !enabled } : state;
    case "reset":
      return INITIAL_LOOP_STATE;
  }
}

/** Where playback has to jump to; null while it may go on. */
export function loopJumpTarget({ region, enabled }: LoopState, time: number): number | null {
  if (!enabled || !region) return null;
  const isOutside = time >= region.endSeconds || time < region.startSeconds - MIN_LOOP_SECONDS;
  return isOutside ? region.startSeconds : null;
}
