import { isRecord } from "@/api/readLike";
import type { WordV2 } from "./records";

/** Content that an AI wrote or a person typed as JSON: any field may have any shape. */
export type LooseRecord = Readonly<Record<string, unknown>>;

/** A wrong shape reads as empty, so that a screen hides it instead of breaking. */
export const asRecord = (value: unknown): LooseRecord => (isRecord(value) ? value : {});

/** The records of a list. */
export const asList = (value: unknown): LooseRecord[] =>
  Array.isArray(value) ? value.filter(isRecord) : [];

export const asText = (value: unknown): string =>
  typeof value === "string" ? value.trim() : typeof value === "number" ? String(value) : "";

/** The non-empty texts of a list. */
export const asTexts = (value: unknown): string[] =>
  Array.isArray(value) ? value.map(asText).filter(Boolean) : [];

/** A finite number, also one written as text; else null. */
export function asNumber(value: unknown): number | null {
  const text = asText(value);
  return text && Number.isFinite(Number(text)) ? Number(text) : null;
}

export interface Meaning {
  part_of_speech: string;
  translation_zh: string;
  definition_zh: string;
  definition_en: string;
  explanation_en: string;
  /** 0 to 100; null when nothing is known. */
  usage_percent: number | null;
  examples: { example_en: string; example_zh: string }[];
}

export const readMeanings = (value: unknown): Meaning[] =>
  asList(value).map((meaning) => ({
    part_of_speech: asText(meaning.part_of_speech),
    translation_zh: asText(meaning.translation_zh),
    definition_zh: asText(meaning.definition_zh),
    definition_en: asText(meaning.definition_en),
    explanation_en: asText(meaning.explanation_en),
    usage_percent: asNumber(meaning.usage_percent),
    examples: asList(meaning.examples).map((example) => ({
      example_en: asText(example.example_en),
      example_zh: asText(example.example_zh),
    })),
  }));

export interface ReadableDetails {
  phonetic: string;
  /** "beginner", "intermediate", "advanced", any other text, or empty. */
  difficulty: string;
  tags: string[];
  usFrequencyRank: number | null;
  meanings: Meaning[];
}

/**
 * The details of a word, wherever they stand: full records keep them under `detail_content`,
 * review cards and freshly added words at the top level, and both reach the same cache.
 */
export function readWordDetails(word: WordV2 | null | undefined): ReadableDetails {
  const top = asRecord(word);
  const detail = asRecord(top.detail_content);
  const texts = asTexts(detail.tags);
  const meanings = readMeanings(detail.meanings);
  return {
    // The word's own pronunciation is the one that administrators correct.
    phonetic: asText(top.phonetic) || asText(detail.phonetic),
    difficulty: asText(detail.difficulty) || asText(top.difficulty),
    tags: texts.length > 0 ? texts : asTexts(top.tags),
    usFrequencyRank: asNumber(detail.us_frequency_rank) ?? asNumber(top.us_frequency_rank),
    meanings: meanings.length > 0 ? meanings : readMeanings(top.meanings),
  };
}
