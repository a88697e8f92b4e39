export const wordDetailContent = {
  "wordDetailContent.labels.cognates": "",
  "wordDetailContent.labels.derivatives": "",
  "wordDetailContent.labels.inflections": "",
  "wordDetailContent.labels.root": "",
  "wordDetailContent.sections.commonPhrases.subtitle": "",
  "wordDetailContent.sections.commonPhrases.title": "",
  "wordDetailContent.sections.coreMeanings.subtitle": "",
  "wordDetailContent.sections.derivativeFamily.subtitle": "",
  "wordDetailContent.sections.derivativeFamily.title": "",
  "wordDetailContent.sections.etymology.subtitle": "",
  "wordDetailContent.sections.etymology.title": "",
  "wordDetailContent.sections.synonymComparison.title": "",
} as const;
