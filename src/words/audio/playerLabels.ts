import type { Locale } from "@/i18n/locale";

/** Names of the icon buttons for those who hear the page. */
export const PLAYER_LABELS: Record<Locale, { play: string; pause: string; stop: string }> = {
  en: { play: "Play", pause: "Pause", stop: "Stop" },
  "zh-CN": { play: "播放", pause: "暂停", stop: "停止" },
  "zh-TW": { play: "播放", pause: "暫停", stop: "停止" },
};
