/*
 * Hands a dialogue draft to the role-play player, wrapped in a client that is made once per mount,
 * together with the voice settings.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import type { DialogueDraft } from "../api/customContent";
import { voiceConfigQuery } from "../api/wallet";
import { ImmersiveDialoguePlayer } from "../scenes/immersivePlayer";
import { createCustomDialogueClient } from "./createCustomDialogueClient";

interface ImmersivePracticeProps {
  draft: DialogueDraft;
  onExit: () => void;
}

export function ImmersivePractice({ draft, onExit }: ImmersivePracticeProps) {
  // The player begins anew with another client.
  const [client] = useState(() => createCustomDialogueClient(draft));
  // Not waited for: until the settings arrive, or if they fail to, the player gets null for the
  // silence length and turn detection off.
  const { data: config } = useQuery(voiceConfigQuery());
  return (
    <ImmersiveDialoguePlayer
      client={client}
      vadEndSilenceMs={config?.vad_end_silence_ms ?? null}
      turnDetectionEnabled={config?.turn_detection_enabled === true}
      onExit={onExit}
    />
  );
}
