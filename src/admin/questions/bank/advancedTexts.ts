import type { AdvancedContent } from "@/words/api/records";
import { asList, asRecord } from "@/words/api/wordDetails";
import {
  cleanChineseMeaning,
  cleanQuestionText,
  firstTextOf,
  uniqueCleanTexts,
} from "./questionTexts";

export type AdvancedInput = AdvancedContent | null | undefined;

/** Collocations may stand in groups, one for each sense. */
const ungrouped = (entry: unknown): unknown[] => {
  const items = asList(asRecord(entry).items);
  return items.length > 0 ? items : [entry];
};

export function firstListOf(content: AdvancedInput, key: string): string[] {
  const value = content?.[key];
  const entries = Array.isArray(value) ? value : [value];
  return uniqueCleanTexts(entries.flatMap(ungrouped).map(firstTextOf));
}

/** A sentence goes on after a semicolon, and the word may stand there. */
const sentenceOf = (value: unknown): string =>
  typeof value === "string" ? cleanQuestionText(value) : firstTextOf(value);

interface TraceableExample {
  sentence: string;
  meaning: string;
}

/** Sentences with what the word means there; a translation of the sentence tells nothing about that. */
export function traceableExamplesOf(content: AdvancedInput): TraceableExample[] {
  const examples = content?.curated_examples ?? content?.examples ?? [];
  return (Array.isArray(examples) ? examples : [examples]).flatMap((example) => {
    const fields = asRecord(example);
    const sentence =
      sentenceOf(fields.sentence) || sentenceOf(fields.example) || sentenceOf(example);
    const meaning = cleanChineseMeaning(fields.meaning_cn || fields.translation || fields.meaning);
    // Without an English sentence the first text is the meaning, which would be asked for.
    return /[a-z]/i.test(sentence) && meaning ? { sentence, meaning } : [];
  });
}

export function structureTextOf(content: AdvancedInput): string {
  const { summary, explanation, logic_zh } = asRecord(content?.structure);
  return (
    [summary, explanation].map(cleanQuestionText).find(Boolean) ??
    (firstTextOf(content?.structure) || firstTextOf(logic_zh))
  );
}
