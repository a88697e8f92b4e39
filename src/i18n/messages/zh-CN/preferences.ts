/*
 * Simplified Chinese text for the appearance, language and audio settings.
 */
import type { preferences as en } from "../en/preferences";

/**
 * Each language name is written in its own language and script, so its readers can recognise it
 * whatever the current language is.
 */
export const preferences = {
  "preferences.appearance": "外观",
  "preferences.autoPlayAudio": "自动播放发音",
  "preferences.autoPlayAudioHint": "学习和复习时自动朗读每个单词。",
  "preferences.language": "语言",
  "preferences.languageEn": "English",
  "preferences.languageZh": "简体中文",
  "preferences.languageZhTw": "繁體中文",
  "preferences.themeDark": "深色",
  "preferences.themeLight": "浅色",
  "preferences.themeSystem": "跟随系统",
  "preferences.title": "偏好设置",
} satisfies Record<keyof typeof en, string>;
