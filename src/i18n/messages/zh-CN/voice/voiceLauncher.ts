/**
 * Simplified Chinese text for the start screen of spoken practice: resuming the last chat,
 * choosing a mode and opening pronunciation practice. fallbackName is a generic label for the last
 * chat.
 */
export const voiceLauncher = {
  "voice.launcher.continueLast.cta": "继续",
  "voice.launcher.continueLast.fallbackName": "上次的对话",
  "voice.launcher.continueLast.label": "接着上次聊",
  "voice.launcher.loadingRoles": "正在加载对话伙伴…",
  "voice.launcher.membershipBadge": "会员专享",
  "voice.launcher.modePicker.cancel": "取消",
  "voice.launcher.modePicker.consumptionLabel": "消耗：",
  "voice.launcher.modePicker.subtitle": "想怎样和{{name}}聊？",
  "voice.launcher.modePicker.title": "选择对话方式",
  "voice.launcher.practiceCard.description": "开口跟读，逐个音看清哪里要改进",
  "voice.launcher.practiceCard.title": "发音练习",
  "voice.launcher.title": "开口说英语",
};
