import type { ImmersiveDialogueClient } from "../../practice/api/dialogues";
import type { submitPronunciationAssessment } from "../../practice/api/rounds";
import type { fetchVoiceWallet } from "../../practice/api/wallet";
import type { TurnJudge } from "../turn/turnJudge";
import type { TurnListener } from "../turn/turnListener";
import type { submitConversationSession } from "./conversationSession";
import type { ImmersiveAction } from "./immersiveActions";
import type { ImmersivePlayerState } from "./immersiveState";
import type { PartnerAudioPlayer } from "./partnerAudioPlayer";
import type { SharedMicrophone } from "./sharedMicrophone";

/** What a role-play needs of the world. */
export interface RolePlayParts {
  client: ImmersiveDialogueClient;
  listener: TurnListener;
  judge: TurnJudge;
  microphone: SharedMicrophone;
  sound: PartnerAudioPlayer;
  submitTake: typeof submitPronunciationAssessment;
  submitSession: typeof submitConversationSession;
  fetchWallet: typeof fetchVoiceWallet;
  /** Gets every reply and every failure that may name the balance. */
  onWalletSignal: (payload: unknown) => void;
}

/** The work of one phase, while it lasts. */
export interface Step {
  state: () => ImmersivePlayerState;
  isCurrent: () => boolean;
  /** Does nothing once the phase is over. */
  tell: (action: ImmersiveAction) => void;
}

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
