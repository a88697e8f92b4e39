/*
 * Builds the items of a batch from words and senses that were already fetched; it makes no
 * requests itself. Entries are collected first and turned into items afterwards, because the width
 * of the number in a code depends on how many entries there are in all.
 */
import type { WordSense, WordV2 } from "@/words/api/records";
import type { QuestionBatch, QuestionBatchItem } from "../../api/questionBatches";
import { matchesPosFilter } from "./posFilter";

export type NewBatchItem = Omit<QuestionBatchItem, "id">;

interface Entry {
  word: WordV2;
  /** The word's place in the batch, from 1: words without an item leave gaps. */
  wordNo: number;
  sense?: WordSense;
  /** "S" and the sense's place among those that are kept. */
  senseMark?: string;
}

/**
 * An empty text in the sense falls back to the word's own, just as an absent sense does.
 */
const itemOf = (batch: QuestionBatch, { word, sense }: Entry, code: string): NewBatchItem => ({
  batch_id: batch.batch_id,
  code,
  word_id: word.id,
  word: word.word ?? "",
  wordsense_id: sense?.id ?? "",
  pos: sense?.pos || word.pos || "",
  meaning_cn: sense?.meaning_cn || word.translation || "",
  meaning_en: sense?.meaning_en || word.definition || "",
  word_frequency: { collins: word.collins ?? 0, bnc: word.bnc ?? 0, frq: word.frq ?? 0 },
  batch_plan_id: batch.batch_plan_id ?? "",
  batch_plan_batch_id: batch.batch_plan_batch_id ?? "",
  template_id: batch.template_id ?? "",
  generation_difficulty: batch.generation_difficulty ?? 0,
  created_at: new Date().toISOString(),
});

/** One item for each word, or for each of its senses, that passes the batch's part-of-speech filter. */
export function buildItems(
  batch: QuestionBatch,
  wordIds: readonly string[],
  words: readonly WordV2[],
  senses: readonly WordSense[],
): NewBatchItem[] {
  // An empty list does not count as a filter: the text filter is used then, or "all".
  const filter = batch.sense_pos_filter?.length
    ? batch.sense_pos_filter
    : batch.pos_filter || "all";
  const found = new Map(words.map((word) => [word.id, word]));
  // Filtering comes before numbering, so S1 is the first sense kept, not the first the word has.
  const kept = senses.filter(({ pos }) => matchesPosFilter(pos, filter));
  const entries = wordIds.flatMap((id, index): Entry[] => {
    const word = found.get(id);
    if (!word) return [];
    const wordNo = index + 1;
    if (batch.generation_granularity === "word") {
      return matchesPosFilter(word.pos, filter) ? [{ word, wordNo }] : [];
    }
    // An order of 0 or none counts as 1; equal orders stay as they came.
    return kept
      .filter(({ word_id }) => word_id === id)
      .toSorted((a, b) => (a.sense_order || 1) - (b.sense_order || 1))
      .map((sense, place) => ({ word, wordNo, sense, senseMark: `S${place + 1}` }));
  });
  // Ninety-nine entries give "01", a hundred give "001". Padding never shortens: word 120 stays
  // "120" among few entries.
  const digits = entries.length < 100 ? 2 : 3;
  return entries.map((entry) =>
    itemOf(batch, entry, `${String(entry.wordNo).padStart(digits, "0")}${entry.senseMark ?? ""}`),
  );
}
