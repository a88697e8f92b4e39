import { readStoredJson, removeStorage, writeStorage } from "@/platform/storage";

const REFERRAL_ATTRIBUTION_KEY = "quillmere:referralAttribution";
const REFERRAL_ATTRIBUTION_MAX_AGE_MS = 720 * 60 * 60 * 1000;

/** Remembers whose link brought a visitor, until an account is registered. */
export interface ReferralAttribution {
  /** The invite code of the link. */
  ref: string;
  challengeSetToken: string | null;
  capturedAt: number;
}

const trimmed = (value: unknown) => (typeof value === "string" ? value.trim() : "");

export function saveReferralAttribution(
  ref: string | null | undefined,
  challengeSetToken?: string | null,
): void {
  const code = trimmed(ref);
  if (!code) return;
  const attribution: ReferralAttribution = {
    ref: code,
    challengeSetToken: trimmed(challengeSetToken) || null,
    capturedAt: Date.now(),
  };
  writeStorage("local", REFERRAL_ATTRIBUTION_KEY, JSON.stringify(attribution));
}

export function readReferralAttribution(): ReferralAttribution | null {
  const stored = readStoredJson("local", REFERRAL_ATTRIBUTION_KEY);
  if (typeof stored !== "object" || stored === null) return null;
  const { ref, challengeSetToken, capturedAt } = stored as Record<
    keyof ReferralAttribution,
    unknown
  >;
  const code = trimmed(ref);
  if (!code || typeof capturedAt !== "number" || !Number.isFinite(capturedAt)) return null;
  if (Date.now() - capturedAt > REFERRAL_ATTRIBUTION_MAX_AGE_MS) return null;
  return { ref: code, challengeSetToken: trimmed(challengeSetToken) || null, capturedAt };
}

export function clearReferralAttribution(): void {
  removeStorage("local", REFERRAL_ATTRIBUTION_KEY);
}
