/*
 * Maps word detail labels and section headings to texts, with keys fixed by the English section of
 * the same name. The learner folder exports the same name with its own English type, so the import
 * path decides which one is used.
 */
import type { wordDetailContent as en } from "../en/wordDetailContent";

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
} satisfies Record<keyof typeof en, string>;
