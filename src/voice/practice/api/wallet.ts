import { queryOptions, type QueryClient } from "@tanstack/react-query";
import { isRecord, maybe, readLike } from "@/api/readLike";
import { errorBody, errorCode } from "@/api/serviceError";
import { voiceApiFetch, voiceApiFetchPlain } from "./voiceClient";

const voiceConfig = maybe({
  vad_end_silence_ms: 0,
  /** "enforced": points are charged. */
  billing_execution_mode: "",
});
export type VoiceConfig = typeof voiceConfig & { turn_detection_enabled?: boolean | null };

/** The server may change these at any time, also while a page is open. */
const ALWAYS_FRESH = { staleTime: 0, refetchOnWindowFocus: true, refetchOnReconnect: true };

export const voiceConfigQuery = () =>
  queryOptions({
    queryKey: ["voice-config"],
    queryFn: async ({ signal }) =>
      (readLike(await voiceApiFetch("/config", { signal }), voiceConfig) ?? {}) as VoiceConfig,
    ...ALWAYS_FRESH,
  });

const voiceWallet = maybe({
  /** Digits, shown as they are. */
  remaining_voice_points: "",
  next_expiry_at: "",
});
export type VoiceWallet = typeof voiceWallet;

const readWallet = (reply: unknown) => (readLike(reply, voiceWallet) ?? {}) as VoiceWallet;

export const voiceWalletQuery = () =>
  queryOptions({
    queryKey: ["voice-wallet"],
    queryFn: async ({ signal }) => readWallet(await voiceApiFetchPlain("/wallet", { signal })),
    ...ALWAYS_FRESH,
  });

/** Outside the cache: what is there now, for someone who has just bought points. */
export const fetchVoiceWallet = async () => readWallet(await voiceApiFetch("/wallet"));

/** What any reply of the voice service, and the body of any failure, may say about the balance. */
export interface WalletSignal {
  remaining_voice_points?: unknown;
  wallet_refresh_required?: unknown;
}

const asSignal = (payload: unknown): WalletSignal => (isRecord(payload) ? payload : {});

const hasBalance = (signal: WalletSignal) => Object.hasOwn(signal, "remaining_voice_points");

export function hasWalletSignal(payload: unknown): boolean {
  const signal = asSignal(payload);
  return hasBalance(signal) || signal.wallet_refresh_required === true;
}

/** The services name the code in one field or the other. */
export const isOutOfPoints = (error: unknown): boolean =>
  (errorBody(error).error_code ?? errorCode(error)) === "INSUFFICIENT_VOICE_POINTS";

/** Null when the balance is not known: only digits in a text are exact. */
export function remainingVoicePointsOf(payload: unknown): string | null {
  const { remaining_voice_points: points } = asSignal(payload);
  return typeof points === "string" && /^[0-9]+$/.test(points) ? points : null;
}

/** Brings the cached balance in line with a signal; what is in sight is then read again. */
export async function applyWalletResponse(client: QueryClient, payload: unknown): Promise<void> {
  const { queryKey } = voiceWalletQuery();
  const balance =
    asSignal(payload).wallet_refresh_required === true ? null : remainingVoicePointsOf(payload);
  // An older reply would put the old balance back.
  await client.cancelQueries({ queryKey, exact: true });
  if (balance !== null) {
    client.setQueryData(queryKey, (wallet) => ({
      ...wallet,
      remaining_voice_points: balance,
      next_expiry_at: null,
    }));
  }
  await client.refetchQueries({ queryKey, exact: true, type: "active" });
}

export async function refetchVoiceConfig(client: QueryClient): Promise<void> {
  const filters = { queryKey: voiceConfigQuery().queryKey, exact: true };
  await client.cancelQueries(filters);
  await client.refetchQueries({ ...filters, type: "active" });
}
