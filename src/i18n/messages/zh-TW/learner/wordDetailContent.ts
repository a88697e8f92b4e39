/*
 * Provides Traditional Chinese headings and labels for the sections of a word's detail page.
 */
import type { wordDetailContent as en } from "../../en/learner/wordDetailContent";

/**
 * The four labels keep the English term after the Chinese one on purpose of display, as in "字根
 * Root". coreMeanings has only a subtitle and synonymComparison only a title, matching the English
 * key set.
 */
export const wordDetailContent = {
  "wordDetailContent.labels.cognates": "同源詞 Cognates",
  "wordDetailContent.labels.derivatives": "衍生詞 Derivatives",
  "wordDetailContent.labels.inflections": "詞形變化 Inflections",
  "wordDetailContent.labels.root": "字根 Root",
  "wordDetailContent.sections.commonPhrases.subtitle": "非常實用",
  "wordDetailContent.sections.commonPhrases.title": "常用片語",
  "wordDetailContent.sections.coreMeanings.subtitle": "依使用頻率排序",
  "wordDetailContent.sections.derivativeFamily.subtitle": "字根 · 詞形變化 · 同源詞",
  "wordDetailContent.sections.derivativeFamily.title": "衍生詞族",
  "wordDetailContent.sections.etymology.subtitle": "幫助理解",
  "wordDetailContent.sections.etymology.title": "字源拆解",
  "wordDetailContent.sections.synonymComparison.title": "近義詞辨析",
} satisfies Record<keyof typeof en, string>;
