/*
 * Carries the Traditional Chinese texts for a word's advanced content: generating it, its history
 * and its parts.
 */
import type { advanced as en } from "../../en/learner/advanced";

/**
 * The evolution labels run from earliest source to modern meaning, with coreMemory apart from that
 * timeline.
 */
export const advanced = {
  "advanced.generate": "產生進階內容",
  "advanced.generateFailed": "進階內容產生失敗，請重試。",
  "advanced.loading": "正在載入進階學習內容…",
  "advanced.notGenerated": "這個單詞還沒有進階學習內容。",
  "advanced.regenerate": "重新產生進階內容",
  "advanced.evolution.coreMemory": "核心記憶",
  "advanced.evolution.earliestSource": "最早來源",
  "advanced.evolution.middleEvolution": "詞義演變",
  "advanced.evolution.modernMeaning": "現代含義",
  "advanced.structure.prefix": "字首",
  "advanced.structure.root": "字根",
  "advanced.structure.suffix": "字尾",
} satisfies Record<keyof typeof en, string>;
