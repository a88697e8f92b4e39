export const advanced = {
  "advanced.generate": "Generate Advanced Content",
  "advanced.generateFailed": "Failed to generate advanced content. Please try again.",
  "advanced.loading": "Loading advanced learning content…",
  "advanced.notGenerated": "Advanced learning content hasn't been generated yet.",
  "advanced.regenerate": "Regenerate Advanced Content",
  "advanced.evolution.coreMemory": "Core Memory",
  "advanced.evolution.earliestSource": "Earliest Origin",
  "advanced.evolution.middleEvolution": "Evolution",
  "advanced.evolution.modernMeaning": "Modern Meaning",
  "advanced.structure.prefix": "Prefix",
  "advanced.structure.root": "Root",
  "advanced.structure.suffix": "Suffix",
} as const;
