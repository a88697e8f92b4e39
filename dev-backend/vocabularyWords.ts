import type { World } from "./world";

/** Gives a vocabulary these words in this order and keeps its count and its word rows in step. */
export function setVocabularyWords(world: World, vocabularyId: string, wordIds: string[]): void {
  const ids = [...new Set(wordIds)];
  const rows = world.records("VocabularyWord");
  const present = new Map(
    rows.filter({ vocabulary_id: vocabularyId }).map((row) => [row.word_id, row]),
  );
  for (const id of ids) {
    if (!present.delete(id)) rows.create({ vocabulary_id: vocabularyId, word_id: id });
  }
  for (const gone of present.values()) rows.delete(gone.id);
  world
    .records("VocabularyList")
    .update(vocabularyId, { word_ids: ids, cached_word_count: ids.length });
}
