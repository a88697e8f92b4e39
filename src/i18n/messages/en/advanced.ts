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
} as const;
