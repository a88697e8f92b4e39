/**
 * Provides the Traditional Chinese texts for starting or resuming a spoken conversation and for
 * the pronunciation card. Keys begin with "voice.launcher.", and completeness is checked where
 * ZH_TW_VOICE_MESSAGES spreads them.
 */
export const voiceLauncher = {
  "voice.launcher.continueLast.cta": "繼續",
  "voice.launcher.continueLast.fallbackName": "上次的對話",
  "voice.launcher.continueLast.label": "接著上次聊",
  "voice.launcher.loadingRoles": "正在載入對話夥伴…",
  "voice.launcher.membershipBadge": "會員專享",
  "voice.launcher.modePicker.cancel": "取消",
  "voice.launcher.modePicker.consumptionLabel": "消耗：",
  "voice.launcher.modePicker.subtitle": "想怎樣和{{name}}聊？",
  "voice.launcher.modePicker.title": "選擇對話方式",
  "voice.launcher.practiceCard.description": "開口跟讀，逐個音看清哪裡要改進",
  "voice.launcher.practiceCard.title": "發音練習",
  "voice.launcher.title": "開口說英語",
};
