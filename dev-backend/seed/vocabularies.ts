/*
 * Builds the vocabulary lists and the records that join each list to its words.
 * `seedVocabularyWords` calls `seedVocabularies` again and makes one record for each entry in
 * `word_ids`, so the two entities agree without a second list to maintain. The ids follow the
 * order of the parsed words, so adding or moving a word there can change what a slice holds.
 */
import type { VocabularyRecord, VocabularyWordRecord } from "../records";
import { everyday, further, more, seedDates, wordId } from "./words";

const idsOf = (words: { word: string }[]) => words.map(({ word }) => wordId(word));

interface SystemList {
  slug: string;
  name: string;
  description: string;
  is_free: boolean;
  word_ids: string[];
}

/**
 * The end of a slice is exclusive: `slice(30, 33)` takes the 31st to 33rd words. `toReversed`
 * copies, so `more` keeps its order for the other lists.
 */
const systemLists: SystemList[] = [
  {
    slug: "everyday-45",
    name: "日常核心词",
    description: "45 个每天都用得上的单词，适合开始学习。",
    is_free: true,
    word_ids: idsOf(everyday),
  },
  {
    slug: "college-essentials",
    name: "四级高频词",
    description: "大学英语四级考试中反复出现的单词。",
    is_free: true,
    word_ids: idsOf([...further, ...more]).slice(10, 72),
  },
  {
    slug: "ielts-plus",
    name: "雅思进阶",
    description: "面向雅思 6.5 分以上的学习者。",
    is_free: false,
    word_ids: idsOf(more.toReversed()).slice(0, 30),
  },
  {
    slug: "first-three",
    name: "入门三词",
    description: "用三个单词熟悉学习流程。",
    is_free: true,
    word_ids: idsOf(more).slice(30, 33),
  },
  {
    slug: "coming-soon",
    name: "即将上线",
    description: "内容正在准备中。",
    is_free: true,
    word_ids: [],
  },
];

const WORDBOOK_OWNERS = ["free", "paid", "premium", "demo"];

/**
 * System lists count their own ids, but a wordbook's count of 4 is written by hand and must follow
 * the bounds of `slice(20, 24)`.
 */
export const seedVocabularies = (): VocabularyRecord[] => [
  ...systemLists.map((list, index) => ({
    ...seedDates,
    ...list,
    id: `vocabulary_${list.slug}`,
    is_system: true,
    is_custom: false,
    sort_order: index + 1,
    cached_word_count: list.word_ids.length,
    created_by: "",
    source_row: null,
    is_default_personal: false,
  })),
  ...WORDBOOK_OWNERS.map((owner) => ({
    ...seedDates,
    id: `wordbook_${owner}`,
    name: "我的单词本",
    slug: "",
    description: "",
    is_system: false,
    is_custom: true,
    is_free: true,
    sort_order: 0,
    word_ids: idsOf(more.slice(20, 24)),
    cached_word_count: 4,
    created_by: `${owner}@example.com`,
    source_row: null,
    is_default_personal: true,
  })),
];

export const seedVocabularyWords = (): VocabularyWordRecord[] =>
  seedVocabularies().flatMap((list) =>
    list.word_ids.map((word_id, index) => {
      // Each word is dated one second after the one before, so sorting by date gives back the list
      // order: the third word gets 08:00:02.
      const added = new Date(Date.parse(seedDates.created_date) + index * 1000).toISOString();
      return {
        id: `${list.id}_${index + 1}`,
        created_date: added,
        updated_date: added,
        vocabulary_id: list.id,
        word_id,
      };
    }),
  );
