export const wordDetailContent = {
  "wordDetailContent.labels.cognates": "Cognates",
  "wordDetailContent.labels.derivatives": "Derivatives",
  "wordDetailContent.labels.inflections": "Inflections",
  "wordDetailContent.labels.root": "Root",
  "wordDetailContent.sections.commonPhrases.subtitle": "Very practical",
  "wordDetailContent.sections.commonPhrases.title": "Common Phrases",
  "wordDetailContent.sections.coreMeanings.subtitle": "By usage frequency",
  "wordDetailContent.sections.derivativeFamily.subtitle": "Root · Inflections · Cognates",
  "wordDetailContent.sections.derivativeFamily.title": "Derivative Family",
  "wordDetailContent.sections.etymology.subtitle": "Helps you understand",
  "wordDetailContent.sections.etymology.title": "Etymology Breakdown",
  "wordDetailContent.sections.synonymComparison.title": "Synonym Comparison",
} as const;
