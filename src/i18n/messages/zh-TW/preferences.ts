/*
 * Supplies the Traditional Chinese labels of the preferences for appearance, language and sound.
 */
import type { preferences as en } from "../en/preferences";

/**
 * Each language is named in its own language and script, so readers can find theirs whatever the
 * interface currently shows.
 */
export const preferences = {
  "preferences.appearance": "外觀",
  "preferences.autoPlayAudio": "自動播放發音",
  "preferences.autoPlayAudioHint": "學習和複習時自動朗讀每個單詞。",
  "preferences.language": "語言",
  "preferences.languageEn": "English",
  "preferences.languageZh": "简体中文",
  "preferences.languageZhTw": "繁體中文",
  "preferences.themeDark": "深色",
  "preferences.themeLight": "淺色",
  "preferences.themeSystem": "跟隨系統",
  "preferences.title": "偏好設定",
} satisfies Record<keyof typeof en, string>;
