/*
 * Draws up the raw parts of template questions: fields, the right answer, a ranked pool of wrong
 * ones and the reason to give if that pool fails. templateDrafts first works out the word's
 * meanings and the distractor words and meanings that suit it, and its nine functions then share
 * these lists. Each function does its work only when called and returns a plain string when the
 * word lacks the material. Most of the filtering serves one rule: a wrong answer must not be right
 * as well.
 */
import type { WordSense, WordV2 } from "@/words/api/records";
import type { QuestionInput } from "../model/bankQuestionRules";
import {
  type AdvancedInput,
  firstListOf,
  structureTextOf,
  traceableExamplesOf,
} from "./advancedTexts";
import { isCompatibleDistractorWord, rankDistractorWords } from "./distractorWords";
import {
  chineseMeanings,
  cleanChineseMeaning,
  cleanQuestionText,
  firstTextOf,
  isCompatibleMeaning,
  uniqueCleanTexts,
} from "./questionTexts";

/** In the order in which they are generated. */
export const GENERATION_ORDER = [
  "en_to_cn",
  "cn_to_en",
  "sense_discrimination",
  "synonym_choice",
  "antonym_choice",
  "word_family_choice",
  "collocation_choice",
  "example_meaning_choice",
  "word_structure_choice",
] as const;
/**
 * The tables keyed by this type must name each entry, so a type added to the list also needs its
 * ratings and its drafting function before the code compiles.
 */
export type TemplateQuestionType = (typeof GENERATION_ORDER)[number];

/**
 * Measures wrong answers only; the structure of the word itself may be longer.
 */
const LONGEST_STRUCTURE = 40;

/**
 * The word of a sense may stand in either field; word_text is read when word is empty.
 */
export type DistractorSense = WordSense & { word_text?: unknown };

/** All that is known about a word, and about others that may stand beside it. */
export interface WordMaterial {
  word: WordV2;
  /** Those of the word, the first one first. */
  senses: readonly WordSense[];
  advancedContent: AdvancedInput;
  distractorWords: readonly WordV2[];
  distractorSenses: readonly DistractorSense[];
}

/** A question before its options are drawn, or the reason why there is none. */
type Draft =
  | string
  | {
      /**
       * Spread over the common fields of the question later, so a field named here wins over a
       * default there.
       */
      fields: QuestionInput;
      answer: string;
      /** Wrong answers, the best ones first. */
      pool: readonly string[];
      /** Why there is no question when the pool is empty. */
      poolReason: string;
    };

function cleanMeaningOf(word: WordV2, senses: readonly WordSense[] = []): string {
  // Senses are tried in their order, and one without a usable text is passed over.
  const sense = senses.map(({ meaning_cn }) => firstTextOf(meaning_cn)).find(Boolean);
  // The first source that has any text wins, with the card's translation ahead of the others.
  // firstTextOf stops at a semicolon but not at a comma: "放弃；抛弃" gives "放弃", while "放弃，抛弃" stays
  // whole and comes out as "放弃；抛弃".
  return cleanChineseMeaning(
    firstTextOf(word.card_translations) ||
      firstTextOf(word.translation) ||
      sense ||
      firstTextOf(word.definition),
  );
}

/** All that a word can mean; its clean meaning names the first thing only. */
const everyMeaningOf = (word: WordV2, senses: readonly WordSense[] = []): string[] =>
  [
    cleanMeaningOf(word, senses),
    word.translation,
    ...senses.map(({ meaning_cn }) => meaning_cn),
  ].flatMap(chineseMeanings);

/**
 * Compares whole pieces, so "放弃" matches "放弃" but not "放弃者".
 */
const share = (one: readonly string[], other: readonly string[]) =>
  one.some((meaning) => other.includes(meaning));

/** Draws up one question of each type from what is known about a word. */
export function templateDrafts(source: WordMaterial): Record<TemplateQuestionType, () => Draft> {
  const { word, senses, advancedContent } = source;
  const text = cleanQuestionText(word.word);
  const meaning = cleanMeaningOf(word, senses);
  // Covers all senses, not just the first, so that a lesser meaning of the word is not offered as
  // a wrong one.
  const ownMeanings = everyMeaningOf(word, senses);
  const target = { word: text, translation: word.translation };
  // The order set here lasts into the pools, and only the first few of a pool become options.
  const ranked = rankDistractorWords(word, source.distractorWords);
  // Meanings of the ranked words come before those of loose senses, and duplicates keep their
  // first place. Each must differ from the main meaning and share no piece with any own meaning.
  // When the word has no clean meaning the list is empty, because every text contains the empty
  // one.
  const meanings = uniqueCleanTexts([
    ...ranked.map((other) => cleanMeaningOf(other)),
    ...source.distractorSenses
      .filter((sense) =>
        isCompatibleDistractorWord(target, {
          word: sense.word || sense.word_text,
          translation: sense.meaning_cn,
        }),
      )
      .map(({ meaning_cn }) => cleanChineseMeaning(meaning_cn)),
  ]).filter(
    (other) => isCompatibleMeaning(meaning, other) && !share(chineseMeanings(other), ownMeanings),
  );
  // A word that can mean the same would be a second right answer.
  const isOtherMeaning = (other: WordV2) => {
    // An empty meaning on either side would fail isCompatibleMeaning, so such pairs skip that
    // test. The second test looks at all meanings of the other word: beside "放弃", a word
    // translated "遗弃；放弃" has the clean meaning "遗弃", which shares one character of two (0.5, below
    // 0.6) and passes, but its second meaning rules it out.
    const its = cleanMeaningOf(other);
    return (
      (!meaning || !its || isCompatibleMeaning(meaning, its)) &&
      !share(everyMeaningOf(other), chineseMeanings(meaning))
    );
  };
  const words = uniqueCleanTexts(ranked.filter(isOtherMeaning).map((other) => other.word));
  // Not filtered by meaning: these feed the collocation and structure pools, where the options are
  // not meanings.
  const advanced = ranked.map(({ advanced_content }) => advanced_content);

  // Returns a function, so the three types made with it wait to be called like the others.
  const related =
    (key: "synonyms" | "antonyms" | "word_family", skill_type: string, prompt: string) => () => {
      // An entry comes without a translation, so the word's own stands in for it in the check.
      const entries = firstListOf(advancedContent, key).filter((entry) =>
        isCompatibleDistractorWord(target, { word: entry, translation: word.translation }),
      );
      const [answer] = entries;
      // Also the result when there were entries but none passed the filter above.
      if (!answer) return `missing_${key}`;
      return {
        fields: {
          skill_type,
          prompt,
          explanation: `${answer} 与 ${text} 的 ${skill_type} 相关。`,
          source_module: `advanced_content.${key}`,
        },
        answer,
        // The other entries are right answers as well.
        pool: words.filter((other) => !entries.includes(other)),
        poolReason: "insufficient_compatible_word_distractors",
      };
    };

  return {
    // Word to meaning: the answer is a meaning, so the pool is the list of meanings that suit the
    // word.
    en_to_cn: () =>
      meaning
        ? {
            fields: {
              skill_type: "meaning",
              prompt: `${text} 最常见的中文含义是？`,
              explanation: `${text} 的常见中文含义是：${meaning}`,
              source_module: "WordV2.translation",
            },
            answer: meaning,
            pool: meanings,
            poolReason: "insufficient_compatible_meaning_distractors",
          }
        : "missing_clean_meaning",

    // The reverse of en_to_cn: it needs the same clean meaning, but the answer is the word and the
    // pool holds words that do not share that meaning.
    cn_to_en: () =>
      meaning
        ? {
            fields: {
              skill_type: "meaning",
              prompt: `以下哪个英文单词最接近这个意思：${meaning}？`,
              explanation: `${meaning} 对应的英文单词是 ${text}。`,
              source_module: "WordV2.translation",
            },
            answer: text,
            pool: words,
            poolReason: "insufficient_compatible_word_distractors",
          }
        : "missing_clean_meaning",

    // Asks about the first sense with a clean meaning, and needs a second such sense to set
    // against it.
    sense_discrimination: () => {
      const clear = senses
        .map((sense) => ({ sense, meaning: cleanChineseMeaning(sense.meaning_cn) }))
        .filter((entry) => entry.meaning);
      const [subject, ...others] = clear;
      if (!subject || others.length === 0) return "insufficient_word_senses";
      const { sense, meaning: answer } = subject;
      // Meanings of the word's other senses lead the pool, since telling them apart is the point
      // of the question. All are checked again, because the shared list was measured against the
      // word's main meaning and not against this sense.
      return {
        fields: {
          skill_type: "sense",
          sense_id: sense.id ?? "",
          sense_text_snapshot: firstTextOf(sense.meaning_en) || firstTextOf(sense.meaning_cn),
          meaning_cn_snapshot: answer,
          prompt: `${text} 在这个义项中更接近哪个中文意思？`,
          explanation: `该义项对应：${answer}`,
          source_module: "WordSense.meaning_cn",
        },
        answer,
        pool: [...others.map((other) => other.meaning), ...meanings].filter((other) =>
          isCompatibleMeaning(answer, other),
        ),
        poolReason: "insufficient_compatible_meaning_distractors",
      };
    },

    synonym_choice: related("synonyms", "synonym", `以下哪个词与 ${text} 意思最接近？`),
    antonym_choice: related("antonyms", "antonym", `以下哪个词与 ${text} 意思相反？`),
    word_family_choice: related("word_family", "word_family", `以下哪个是 ${text} 的相关词形？`),

    collocation_choice: () => {
      // The first one is the answer; the whole list is kept to remove the word's other
      // collocations from the pool, as they would be right too.
      const collocations = firstListOf(advancedContent, "collocations");
      const [answer] = collocations;
      if (!answer) return "missing_collocations";
      return {
        fields: {
          skill_type: "collocation",
          prompt: `以下哪个是 ${text} 的常见搭配？`,
          explanation: `${answer} 是 ${text} 的常见搭配。`,
          source_module: "advanced_content.collocations",
        },
        answer,
        pool: advanced
          .flatMap((content) => firstListOf(content, "collocations"))
          .filter((other) => !collocations.includes(other)),
        poolReason: "insufficient_compatible_collocation_distractors",
      };
    },

    example_meaning_choice: () => {
      // Only the first example is used. Its meaning may differ from the word's main one, which is
      // why the pool below is filtered against it once more.
      const [example] = traceableExamplesOf(advancedContent);
      if (!example) return "missing_traceable_example";
      return {
        fields: {
          skill_type: "context",
          prompt: `在下面句子中，${text} 的意思更接近哪一项？\n${example.sentence}`,
          explanation: `在该句中，${text} 更接近：${example.meaning}`,
          source_module: "advanced_content.curated_examples",
        },
        answer: example.meaning,
        pool: meanings.filter((other) => isCompatibleMeaning(example.meaning, other)),
        poolReason: "insufficient_compatible_meaning_distractors",
      };
    },

    word_structure_choice: () => {
      // Other words with the very same structure are left out of the pool, and an empty structure
      // text falls out when the options are cleaned.
      const answer = structureTextOf(advancedContent);
      if (!answer) return "missing_structure";
      return {
        fields: {
          skill_type: "word_structure",
          prompt: `${text} 的构词结构最接近哪一项？`,
          explanation: `${text} 的结构线索：${answer}`,
          source_module: "advanced_content.structure",
        },
        answer,
        pool: advanced
          .map(structureTextOf)
          .filter((other) => other !== answer && other.length <= LONGEST_STRUCTURE),
        poolReason: "insufficient_compatible_structure_distractors",
      };
    },
  };
}
