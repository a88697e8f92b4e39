/**
 * Defines two wallet keys that ZH_TW_VOICE_MESSAGES requires and checks.
 */
export const voiceWallet = {
  "voice.wallet.expiresOn": "",
  "voice.wallet.label": "",
};
