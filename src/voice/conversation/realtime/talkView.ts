import type { RealtimeSession } from "./createRealtimeSession";
import type { RealtimeState } from "./realtimeState";
import type { RealtimeTexts } from "./realtimeTexts";

/** What each part of the screen shows and calls. */
export interface TalkView {
  state: RealtimeState;
  session: RealtimeSession;
  texts: RealtimeTexts;
}
