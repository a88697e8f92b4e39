/*
 * Simplified Chinese headings and labels for the sections of a word's detail page.
 */
import type { wordDetailContent as en } from "../../en/learner/wordDetailContent";

/**
 * Not every section has both parts: coreMeanings has only a subtitle and synonymComparison only a
 * title, and the English group has the same gaps. The four labels pair the Chinese term with the
 * English one.
 */
export const wordDetailContent = {
  "wordDetailContent.labels.cognates": "同源词 Cognates",
  "wordDetailContent.labels.derivatives": "派生词 Derivatives",
  "wordDetailContent.labels.inflections": "词形变化 Inflections",
  "wordDetailContent.labels.root": "词根 Root",
  "wordDetailContent.sections.commonPhrases.subtitle": "非常实用",
  "wordDetailContent.sections.commonPhrases.title": "常用短语",
  "wordDetailContent.sections.coreMeanings.subtitle": "按使用频率排序",
  "wordDetailContent.sections.derivativeFamily.subtitle": "词根 · 词形变化 · 同源词",
  "wordDetailContent.sections.derivativeFamily.title": "派生词族",
  "wordDetailContent.sections.etymology.subtitle": "帮助理解",
  "wordDetailContent.sections.etymology.title": "词源拆解",
  "wordDetailContent.sections.synonymComparison.title": "近义词辨析",
} satisfies Record<keyof typeof en, string>;
