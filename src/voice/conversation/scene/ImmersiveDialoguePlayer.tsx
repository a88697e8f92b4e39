import { useEffect, useMemo, useState } from "react";
import type { ImmersiveDialogueClient } from "../../practice/api/dialogues";
import { submitPronunciationAssessment } from "../../practice/api/rounds";
import { sceneImmersiveClient } from "../../practice/api/scenes";
import { fetchVoiceWallet } from "../../practice/api/wallet";
import { createLastingTap } from "../../practice/capture/lastingTap";
import { createPcmRecorder } from "../../practice/capture/pcmRecorder";
import { onPageLeft } from "../shared/onPageLeft";
import { createTurnJudge } from "../turn/turnJudge";
import { createTurnListener } from "../turn/turnListener";
import { submitConversationSession } from "./conversationSession";
import { createRolePlay } from "./createRolePlay";
import { createPartnerAudioPlayer } from "./partnerAudioPlayer";
import { RolePlayScreen } from "./RolePlayScreen";
import { createSharedMicrophone } from "./sharedMicrophone";

interface ImmersiveDialoguePlayerProps {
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

/** Another dialogue, also another `client`, begins anew. */
export function ImmersiveDialoguePlayer(props: ImmersiveDialoguePlayerProps) {
  const { client, packId = "", situationId = "", initialRoleKey = null, onExit } = props;
  const { vadEndSilenceMs, turnDetectionEnabled, onWalletSignal } = props;
  const { adminPreview = false, showDiagnostics = false } = props;

  const [tap] = useState(createLastingTap);
  const play = useMemo(() => {
    const microphone = createSharedMicrophone();
    return createRolePlay({
      client: client ?? sceneImmersiveClient({ packId, situationId, preview: adminPreview }),
      listener: createTurnListener(createPcmRecorder(tap, () => microphone.open())),
      judge: createTurnJudge(),
      microphone,
      sound: createPartnerAudioPlayer(),
      submitTake: submitPronunciationAssessment,
      submitSession: submitConversationSession,
      fetchWallet: fetchVoiceWallet,
    });
  }, [client, packId, situationId, adminPreview, tap]);

  useEffect(() => {
    play.open(initialRoleKey);
    const stopWatching = onPageLeft(() => play.pause("hidden"));
    return () => {
      stopWatching();
      play.close();
      tap.close();
    };
  }, [play, initialRoleKey, tap]);

  useEffect(() => {
    play.configure({ vadEndSilenceMs, turnDetectionEnabled, onWalletSignal });
  }, [play, vadEndSilenceMs, turnDetectionEnabled, onWalletSignal]);

  return (
    <RolePlayScreen
      play={play}
      hasRole={initialRoleKey !== null}
      showDiagnostics={showDiagnostics}
      onExit={onExit}
    />
  );
}
