/**
 * Labels the voice points balance and its nearest expiry date.
 */
export const voiceWallet = {
  "voice.wallet.expiresOn": "最近到期：{{date}}",
  "voice.wallet.label": "语音点数",
};
