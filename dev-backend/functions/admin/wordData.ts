/*
 * Maintains the word list for administrators: it imports words into a vocabulary, tallies tags
 * page by page and removes duplicate words. All three work on the "WordV2" records. Tag counting
 * keeps nothing between calls, so the caller sends back the counts and page number from the last
 * reply. Deduplication is a dry run followed by a commit, tied together by a token that names the
 * exact ids to delete.
 */
import { fields, list, text } from "../../readers";
import { Refusal } from "../../refusal";
import { setVocabularyWords } from "../../vocabularyWords";
import type { World } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const WORDS_A_PAGE = 500;
const UNTAGGED = "untagged";

/**
 * The first non-empty of the three columns wins; a row with none of them gives a falsy value,
 * which the import drops.
 */
const wordOf = (row: unknown) => {
  const { word, Word, 词汇: chinese } = fields(row);
  return text(word) || text(Word) || text(chinese);
};

function countTags(world: World, page: number, given: unknown) {
  // The counts come from the caller as a plain object; one that is not a number starts again at 0
  // instead of turning the sum into NaN.
  const counts = new Map(
    Object.entries(fields(given)).map(([tag, count]) => [tag, Number(count) || 0]),
  );
  const skip = page * WORDS_A_PAGE;
  const words = world.records("WordV2").filter({}, { skip, limit: WORDS_A_PAGE });
  for (const word of words) {
    // "noun  exam" counts once for each of its two tags; a blank tag leaves an empty array and
    // counts as untagged.
    const tags = text(word.tag).split(/\s+/).filter(Boolean);
    for (const tag of tags.length > 0 ? tags : [UNTAGGED]) {
      counts.set(tag, (counts.get(tag) ?? 0) + 1);
    }
  }
  // A full page may have a successor: with exactly 1000 words, pages 0 and 1 are full and the
  // empty page 2 ends the count.
  return { counts, isLast: words.length < WORDS_A_PAGE };
}

const sortTags = (counts: Map<string, number>) =>
  [...counts].map(([tag, count]) => ({ tag, count })).toSorted((a, b) => b.count - a.count);

/** Copies of a word that nothing refers to can go; the oldest record always stays. */
function planDeduplication(world: World) {
  const groups = new Map<string, string[]>();
  // The order matters: the first id of each group is the one that stays, so the oldest record has
  // to come first.
  for (const { id, word } of world.records("WordV2").filter({}, { orderBy: "created_date" })) {
    const key = word.toLowerCase();
    groups.set(key, [...(groups.get(key) ?? []), id]);
  }
  // "Apple", "apple" and "APPLE" with ids 1, 2, 3 form one group, of which 2 and 3 are copies.
  const copies = [...groups.values()].map(([, ...rest]) => rest).filter(({ length }) => length > 0);
  const isReferred = (word_id: string) =>
    ["WordSense", "VocabularyWord", "UserWordProgress"].some((entity) =>
      world.records(entity).find({ word_id }),
    );
  // A copy still in use is kept, so a group can hold several records even after a commit.
  const mergeable = copies.flat().filter((id) => !isReferred(id));
  return {
    mergeable,
    duplicate_group_count: copies.length,
    duplicate_record_count: copies.flat().length,
    mergeable_count: mergeable.length,
    protected_referenced_count: copies.flat().length - mergeable.length,
    confirm_token: `plan:${mergeable.join()}`,
  };
}

export const wordDataFunctions: FunctionTable = {
  importVocabularyWords: forAdministrators(({ vocab_id, file_data }, { world }) => {
    const vocabulary = world.records("VocabularyList").get(text(vocab_id));
    if (!vocabulary) throw new Refusal(404, { error: "vocabulary_not_found" });
    const names = list(file_data).map(wordOf).filter(Boolean);
    if (names.length === 0) throw new Refusal(400, { error: "文件中没有 word 列。" });
    const words = world.records("WordV2");
    // The search is by exact spelling, so a word that differs in case gets a record of its own.
    const ids = names.map(
      (word) =>
        (words.find({ word }) ?? words.create({ word, ref: `word:${word.toLowerCase()}` })).id,
    );
    setVocabularyWords(world, vocabulary.id, [...vocabulary.word_ids, ...ids]);
    return { count: new Set(ids).size };
  }),
  countWordTags: forAdministrators(({ startPage, tagCounts }, { world }) => {
    if (startPage === undefined) return { tags: sortTags(countTags(world, 0, {}).counts) };
    const page = Number(startPage);
    const { counts, isLast } = countTags(world, page, tagCounts);
    return isLast
      ? { done: true, tags: sortTags(counts) }
      : { done: false, tagCounts: Object.fromEntries(counts), nextPage: page + 1 };
  }),
  deduplicateWords: forAdministrators(
    byAction({
      dry_run: (_payload, { world }) => {
        const { mergeable: _ids, ...plan } = planDeduplication(world);
        return plan;
      },
      commit: ({ confirm, confirm_token }, { world }) => {
        // The plan is made afresh: if the deletable ids have changed since the dry run, the tokens
        // differ and nothing is deleted.
        const { mergeable, ...plan } = planDeduplication(world);
        if (confirm !== true || confirm_token !== plan.confirm_token) {
          throw new Refusal(409, { error: "去重计划已过期，请重新检查。" });
        }
        for (const id of mergeable) world.records("WordV2").delete(id);
        return {
          deleted_count: mergeable.length,
          protected_referenced_count: plan.protected_referenced_count,
        };
      },
    }),
  ),
};
