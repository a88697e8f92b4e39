import { number, text } from "../../readers";
import { Refusal } from "../../refusal";
import type { FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

export const contentGenerationFunctions: FunctionTable = {
  getVocabularyGenerationQueue: forAdministrators(({ vocab_id, cursor, limit }, { world }) => {
    const ids = (world.records("VocabularyList").get(text(vocab_id))?.word_ids ?? []) as string[];
    const start = number(cursor);
    const scanned = ids.slice(start, start + number(limit, 10));
    const next_cursor = start + scanned.length;
    return {
      items: scanned.map((id, index) => ({
        id,
        word: world.records("WordV2").get(id)?.word ?? id,
        queue_offset: start + index,
      })),
      scanned_count: scanned.length,
      total_count: ids.length,
      skipped_existing_count: 0,
      next_cursor,
      remaining_count: ids.length - next_cursor,
      done: next_cursor >= ids.length,
    };
  }),
  adminGenerateContentStep: forAdministrators(({ word_id }, { world }) => {
    const word = world.records("WordV2").get(text(word_id));
    if (!word) throw new Refusal(404, { error: "单词不存在" });
    return {
      logs: [`进入单词 ${word.word}`, `  ✓ ${word.word} 单词朗读已生成`],
      stats: { words_processed: 1, word_audio_generated: 1, audio_calls: 1 },
    };
  }),
};
