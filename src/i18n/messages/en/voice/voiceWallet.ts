export const voiceWallet = {
  "voice.wallet.expiresOn": "Next expiry: {{date}}",
  "voice.wallet.label": "voice points",
};
