export const voiceLauncher = {
  "voice.launcher.continueLast.cta": "Continue",
  "voice.launcher.continueLast.fallbackName": "Your last talk",
  "voice.launcher.continueLast.label": "Pick up where you left off",
  "voice.launcher.loadingRoles": "Loading your speaking partners…",
  "voice.launcher.membershipBadge": "For members",
  "voice.launcher.modePicker.cancel": "Cancel",
  "voice.launcher.modePicker.consumptionLabel": "Cost: ",
  "voice.launcher.modePicker.subtitle": "How would you like to talk with {{name}}?",
  "voice.launcher.modePicker.title": "Choose a way to talk",
  "voice.launcher.practiceCard.description": "See which sounds to improve",
  "voice.launcher.practiceCard.title": "Pronunciation practice",
  "voice.launcher.title": "Speak English",
};
