import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useState } from "react";
import { errorCode } from "@/api/serviceError";
import {
  applyWalletResponse,
  hasWalletSignal,
  refetchVoiceConfig,
  voiceConfigQuery,
  voiceWalletQuery,
} from "../api/wallet";

/**
 * The balance, for the page that shows it. Null while no points are charged: the server's settings
 * say so, or a reply that names a balance says otherwise until the settings have been read again.
 */
export function useVoiceWallet() {
  const client = useQueryClient();
  const { data: config, dataUpdatedAt } = useQuery(voiceConfigQuery());
  const [signalAfter, setSignalAfter] = useState(-1);
  const isCharged = config?.billing_execution_mode === "enforced";
  const isVisible = isCharged || dataUpdatedAt <= signalAfter;
  const { data: wallet } = useQuery({ ...voiceWalletQuery(), enabled: isVisible });

  useEffect(() => {
    if (isVisible) return;
    void client.cancelQueries({ queryKey: voiceWalletQuery().queryKey, exact: true });
  }, [isVisible, client]);

  /** Takes every reply of the voice service, and the body of every failure. */
  const handleWalletSignal = useCallback(
    (payload: unknown) => {
      if (!hasWalletSignal(payload)) return;
      applyWalletResponse(client, payload).catch((error: unknown) =>
        console.warn("[voice] wallet cache coordination failed", errorCode(error) ?? error),
      );
      setSignalAfter(client.getQueryState(voiceConfigQuery().queryKey)?.dataUpdatedAt ?? 0);
      refetchVoiceConfig(client).catch(() => undefined);
    },
    [client],
  );

  return {
    balance: (isVisible && wallet?.remaining_voice_points) || null,
    expiresAt: (isVisible && wallet?.next_expiry_at) || null,
    handleWalletSignal,
  };
}
