export const preferences = {
  "preferences.appearance": "Appearance",
  "preferences.autoPlayAudio": "Auto-play pronunciation",
  "preferences.autoPlayAudioHint":
    "Automatically read each word aloud in the learn and review queues.",
  "preferences.language": "Language",
  "preferences.languageEn": "English",
  "preferences.languageZh": "简体中文",
  "preferences.languageZhTw": "繁體中文",
  "preferences.themeDark": "Dark",
  "preferences.themeLight": "Light",
  "preferences.themeSystem": "System",
  "preferences.title": "Preferences",
} as const;
