/*
 * Parses three word lists once at load and builds the word and sense records from them, along with
 * two fixed extra words. `seedWords` and `seedSenses` walk the same `allWords` and make ids
 * through `wordId`, which is what ties a sense to its word. For the text fields of a word, `byPos`
 * groups the meanings, and `posWeights` and `translation` format those groups. Other seed files
 * reuse the lists, `wordId` and `seedDates`, so a change to the id format reaches the vocabularies
 * too.
 */
import type {
  ExtraWordRecord,
  SenseRecord,
  StoredRecord,
  WordDetail,
  WordRecord,
} from "../records";
import { everydayWords } from "./everydayWords";
import { furtherWords } from "./furtherWords";
import { moreWords } from "./moreWords";
import { parseWords, type SeedWord } from "./parseWords";
import { showcaseFields } from "./showcaseWords";

export const everyday = parseWords(everydayWords);
export const further = parseWords(furtherWords);
export const more = parseWords(moreWords);
const allWords = [...everyday, ...further, ...more];

/** Their senses are still to be generated. */
const WITHOUT_SENSES = new Set(["harvest", "glacier", "zest"]);
/**
 * This word is also in the set above, so it has neither a translation nor senses.
 */
const WITHOUT_TRANSLATION = "zest";
/** How many learners' records use a word's senses, in their order. */
const USAGE: Record<string, number[]> = { bridge: [12, 0, 0], light: [31, 8, 2, 0] };

export const seedDates = {
  created_date: "2026-01-05T08:00:00.000Z",
  updated_date: "2026-01-05T08:00:00.000Z",
} satisfies Partial<StoredRecord>;

export const wordId = (word: string) => `word_${word}`;
export const wordRef = (word: string) => `w:${word}`;

/**
 * `definition` has one line per meaning in the original order, whereas `translation` has one line
 * per part of speech. An empty `exchange` is stored as null.
 */
export const seedWords = (): WordRecord[] =>
  allWords.map((seed) => ({
    id: wordId(seed.word),
    ref: wordRef(seed.word),
    ...seedDates,
    word: seed.word,
    phonetic: seed.phonetic,
    pos: posWeights(seed),
    translation: seed.word === WITHOUT_TRANSLATION ? null : translation(seed),
    definition: seed.meanings
      .map((meaning) => `${meaning.part_of_speech}. ${meaning.definition_en}`)
      .join("\n"),
    exchange: seed.exchange || null,
    tag: seed.tag,
    collins: seed.collins,
    oxford: seed.oxford,
    bnc: seed.bnc,
    frq: seed.frq,
    detail_content: detail(seed),
    ...showcaseFields(seed.word),
  }));

/**
 * Ids and `sense_order` count from 1 but `USAGE` is read from 0: the second sense of `light` is
 * `sense_light_2` with a count of 8. A word or position that `USAGE` lacks counts 0.
 */
export const seedSenses = (): SenseRecord[] =>
  allWords
    .filter(({ word }) => !WITHOUT_SENSES.has(word))
    .flatMap(({ word, meanings }) =>
      meanings.map((meaning, index) => ({
        id: `sense_${word}_${index + 1}`,
        ...seedDates,
        word_id: wordId(word),
        word,
        pos: meaning.part_of_speech,
        meaning_cn: meaning.translation_zh,
        meaning_en: meaning.definition_en,
        sense_order: index + 1,
        estimated_frequency_percent: meaning.usage_percent,
        ...senseRank(meaning.usage_percent),
        source: "ai",
        usage_count: USAGE[word]?.[index] ?? 0,
      })),
    );

/** The rank that the share of a word's uses stands for. */
export function senseRank(
  percent: number,
): Pick<SenseRecord, "frequency_rank" | "frequency_level"> {
  // The checks run from the highest bound down and each bound is inclusive: 45 is core, 44 common,
  // 10 secondary and 9 rare. In another order a lower bound would catch the higher shares.
  if (percent >= 45) return { frequency_rank: 1, frequency_level: "core" };
  if (percent >= 25) return { frequency_rank: 2, frequency_level: "common" };
  if (percent >= 10) return { frequency_rank: 3, frequency_level: "secondary" };
  return { frequency_rank: 4, frequency_level: "rare" };
}

export const seedExtraWords = (): ExtraWordRecord[] => [
  {
    id: "extra_serendipity",
    ...seedDates,
    source: "extra",
    word: "serendipity",
    phonetic: "ˌserənˈdɪpəti",
    pos: "n:100",
    translation: "n. 意外发现珍奇事物的运气；机缘巧合",
    definition: "n. the luck of finding something good without looking for it",
  },
  {
    id: "extra_petrichor",
    ...seedDates,
    source: "extra",
    word: "petrichor",
    phonetic: "ˈpetrɪkɔː",
    pos: "n:100",
    translation: "n. 雨后泥土的清香",
    definition: "n. the pleasant smell of rain on dry ground",
  },
];

/** Meanings by part of speech, each in its first-seen order. */
function byPos({ meanings }: SeedWord): [string, SeedWord["meanings"]][] {
  // A Map keeps the order in which keys were first set, so meanings tagged n, v, n give the group
  // n with two meanings, then v with one.
  const groups = new Map<string, SeedWord["meanings"]>();
  for (const meaning of meanings) {
    const group = groups.get(meaning.part_of_speech) ?? [];
    groups.set(meaning.part_of_speech, [...group, meaning]);
  }
  return [...groups];
}

/**
 * Shares are summed within a group: n 60, v 30, n 10 becomes `n:70/v:30`.
 */
const posWeights = (seed: SeedWord) =>
  byPos(seed)
    .map(
      ([pos, group]) =>
        `${pos}:${group.reduce((sum, { usage_percent }) => sum + usage_percent, 0)}`,
    )
    .join("/");

const translation = (seed: SeedWord) =>
  [
    ...byPos(seed).map(
      ([pos, group]) => `${pos}. ${group.map((meaning) => meaning.translation_zh).join("；")}`,
    ),
    ...seed.tagLines,
  ].join("\n");

const EXAMS: Record<string, string> = {
  zk: "中考",
  gk: "高考",
  cet4: "四级",
  cet6: "六级",
  ky: "考研",
  toefl: "托福",
  ielts: "雅思",
  gre: "GRE",
};

/** A word without any example has no rich entry yet. */
function detail({ tag, frq, meanings }: SeedWord): WordDetail | null {
  // One example in any meaning is enough for an entry.
  if (!meanings.some(({ examples }) => examples.length > 0)) return null;
  const exams = tag.split(" ");
  const known = exams.includes("zk") ? "beginner" : "intermediate";
  // `gre` outranks `zk`, so a word tagged with both is advanced; with neither it is intermediate.
  // A tag that `EXAMS` does not list is shown as it stands.
  return {
    difficulty: exams.includes("gre") ? "advanced" : known,
    tags: exams.map((exam) => EXAMS[exam] ?? exam),
    us_frequency_rank: frq,
    meanings,
  };
}
