import type { ComponentType } from "react";
import { lazyPart } from "@/ui/lazyPart";
import type { ImmersiveDialogueClient } from "../api/dialogues";

export interface ImmersiveDialoguePlayerProps {
  /** A dialogue from elsewhere, in place of a scene's pack and situation. */
  client?: ImmersiveDialogueClient;
  packId?: string;
  situationId?: string;
  /** Without it the player asks. */
  initialRoleKey?: string;
  /** How long a silence ends the learner's turn; null: the player's own measure. */
  vadEndSilenceMs: number | null;
  turnDetectionEnabled: boolean;
  /** Also finds what is not published yet, for administrators. */
  adminPreview?: boolean;
  /** Shows how each line was heard. */
  showDiagnostics?: boolean;
  /** Gets every reply and every failure that may name the balance. */
  onWalletSignal?: (payload: unknown) => void;
  onExit: () => void;
}

/** Plays a dialogue with the learner in one of its roles. */
export const ImmersiveDialoguePlayer: ComponentType<ImmersiveDialoguePlayerProps> = lazyPart(
  async () =>
    (await import("../../conversation/scene/ImmersiveDialoguePlayer")).ImmersiveDialoguePlayer,
);
