/*
 * Mirrors the ids of the English advanced group one level up, covering generation, word evolution
 * and word structure.
 */
import type { advanced as en } from "../en/advanced";

/**
 * This object and learner/advanced are checked against different English modules.
 */
export const advanced = {
  "advanced.generate": "",
  "advanced.generateFailed": "",
  "advanced.loading": "",
  "advanced.notGenerated": "",
  "advanced.regenerate": "",
  "advanced.evolution.coreMemory": "",
  "advanced.evolution.earliestSource": "",
  "advanced.evolution.middleEvolution": "",
  "advanced.evolution.modernMeaning": "",
  "advanced.structure.prefix": "",
  "advanced.structure.root": "",
  "advanced.structure.suffix": "",
} satisfies Record<keyof typeof en, string>;
