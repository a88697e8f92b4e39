/*
 * Simplified Chinese text for a word's advanced learning content: generating it, its history and
 * its parts.
 */
import type { advanced as en } from "../../en/learner/advanced";

/**
 * The evolution labels follow a word from earliest source to modern meaning; the structure labels
 * name prefix, root and suffix.
 */
export const advanced = {
  "advanced.generate": "生成进阶内容",
  "advanced.generateFailed": "进阶内容生成失败，请重试。",
  "advanced.loading": "正在加载进阶学习内容…",
  "advanced.notGenerated": "这个单词还没有进阶学习内容。",
  "advanced.regenerate": "重新生成进阶内容",
  "advanced.evolution.coreMemory": "核心记忆",
  "advanced.evolution.earliestSource": "最早来源",
  "advanced.evolution.middleEvolution": "词义演变",
  "advanced.evolution.modernMeaning": "现代含义",
  "advanced.structure.prefix": "前缀",
  "advanced.structure.root": "词根",
  "advanced.structure.suffix": "后缀",
} satisfies Record<keyof typeof en, string>;
