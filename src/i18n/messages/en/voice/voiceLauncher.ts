export const voiceLauncher = {
  "voice.launcher.continueLast.cta": "",
  "voice.launcher.continueLast.fallbackName": "",
  "voice.launcher.continueLast.label": "",
  "voice.launcher.loadingRoles": "",
  "voice.launcher.membershipBadge": "",
  "voice.launcher.modePicker.cancel": "",
  "voice.launcher.modePicker.consumptionLabel": "",
  "voice.launcher.modePicker.subtitle": "",
  "voice.launcher.modePicker.title": "",
  "voice.launcher.practiceCard.description": "",
  "voice.launcher.practiceCard.title": "",
  "voice.launcher.title": "",
};
