import { createHash } from "node:crypto";
import { list, number, text, texts } from "../../readers";
import type { StoredRecord, WordMeaning, WordRecord } from "../../records";
import type { World } from "../../world";
import type { Context } from "../types";

export interface Question {
  id: string;
  question_id: string;
  question_snapshot_ref: string;
  word_id: string;
  word_ref: string;
  word_text: string;
  pos: string;
  prompt: string;
  rendered_stem: string;
  /** In the order shown. */
  options: string[];
  correct_answer: string;
  explanation: string;
  semantic_kind: string;
  question_type_display: string;
  option_display_config: { label_style: string; layout: string };
}

export const meaningsOf = (word: WordRecord): WordMeaning[] => word.detail_content?.meanings ?? [];

/** Looks shuffled, yet is the same each time. */
const shuffle = <T>(items: readonly T[], salt: string, key: (item: T) => string): T[] => {
  const place = (item: T) =>
    createHash("sha1")
      .update(`${salt} ${key(item)}`)
      .digest("hex");
  return items.toSorted((a, b) => (place(a) < place(b) ? -1 : 1));
};

interface Kind {
  semantic_kind: string;
  name_en: string;
  layout: string;
  /** The side of a meaning that the options show. */
  option: (word: string, meaning: WordMeaning) => string;
  stem: (word: string, meaning: WordMeaning) => [en: string, zh: string];
}

const KINDS: Kind[] = [
  {
    semantic_kind: "en_to_cn_choice",
    name_en: "Word to meaning",
    layout: "card",
    option: (_word, meaning) => meaning.translation_zh,
    stem: (word) => [`What does **${word}** mean?`, `**${word}** 是什么意思？`],
  },
  {
    semantic_kind: "cn_to_en_choice",
    name_en: "Meaning to word",
    layout: "two_column",
    option: (word) => word,
    stem: (_word, { translation_zh }) => [
      `Which word means “${translation_zh}”?`,
      `哪个单词的意思是“${translation_zh}”？`,
    ],
  },
  {
    semantic_kind: "word_meaning_in_sentence_choice",
    name_en: "In a sentence",
    layout: "card",
    option: (_word, meaning) => meaning.translation_zh,
    stem: (word, { examples: [example] }) => [
      `What does **${word}** mean here?\n\n> ${example?.example_en ?? word}`,
      `**${word}** 在这句话里是什么意思？\n\n> ${example?.example_en ?? word}`,
    ],
  },
  {
    semantic_kind: "en_to_en_definition_choice",
    name_en: "Definition",
    layout: "vertical",
    option: (_word, meaning) => meaning.definition_en,
    stem: (word) => [`Which definition fits **${word}**?`, `哪个释义符合 **${word}**？`],
  },
];

/** One question of each kind for every word; neighbours differ in kind, and so do the rounds. */
export const createQuestions = (context: Context, words: WordRecord[], round: number): Question[] =>
  KINDS.flatMap((_kind, turn) =>
    words.flatMap((word, index) => {
      const kind = KINDS[(turn + index + round) % KINDS.length];
      return kind ? createQuestion(context, word, kind) : [];
    }),
  );

/** As the console has it. */
const typeName = (world: World, { semantic_kind }: Kind) =>
  text(world.records("QuestionType").find({ stable_key: semantic_kind })?.name_cn);

function createQuestion({ world, locale }: Context, record: WordRecord, kind: Kind): Question[] {
  const { id: word_id, ref: word_ref, word } = record;
  const [meaning] = meaningsOf(record);
  if (!meaning) return [];
  const [example] = meaning.examples;
  const language = locale === "en" ? 0 : 1;
  const id = `question_${word}_${kind.semantic_kind}`;
  const others = world
    .records("WordV2")
    .filter()
    .flatMap((other) => {
      const [first] = meaningsOf(other);
      const fits = other.id !== word_id && first?.part_of_speech === meaning.part_of_speech;
      return fits ? kind.option(other.word, first) : [];
    });
  const correct_answer = kind.option(word, meaning);
  const wrong = shuffle(others, id, String).slice(0, 3);
  const stem = kind.stem(word, meaning)[language];
  return [
    {
      id,
      question_id: id,
      question_snapshot_ref: `${id}@1`,
      word_id,
      word_ref,
      word_text: word,
      pos: meaning.part_of_speech,
      prompt: stem,
      rendered_stem: stem,
      options: shuffle([correct_answer, ...wrong], word, String),
      correct_answer,
      explanation: `${word} = ${meaning.translation_zh}。${example?.example_en ?? ""} ${example?.example_zh ?? ""}`,
      semantic_kind: kind.semantic_kind,
      question_type_display: locale === "en" ? kind.name_en : typeName(world, kind),
      option_display_config: { label_style: "letter", layout: kind.layout },
    },
  ];
}

const bank = (world: World) => world.records("ReinforcementQuestion");

/** What editors have published about a word for those who rated it so. */
export const bankQuestions = (world: World, word: WordRecord, rating: number): Question[] =>
  bank(world)
    .filter({ quality_status: "active", word_id: word.id })
    .filter((row) => list(row.applicable_review_ratings).some((fits) => number(fits) === rating))
    .map((row) => fromBank(row, word));

function fromBank(row: StoredRecord, { ref, word }: WordRecord): Question {
  const kind = text(row.question_type);
  // "In this sense" asks for nothing unless the sense is named.
  const sense = kind === "sense_discrimination" && text(row.sense_text_snapshot);
  const stem = text(row.prompt).replaceAll("\n", "\n\n") + (sense ? `\n\n> ${sense}` : "");
  return {
    id: row.id,
    question_id: row.id,
    question_snapshot_ref: `${row.id}@${number(row.revision_number, 1)}`,
    word_id: text(row.word_id),
    word_ref: ref,
    word_text: word,
    pos: "",
    prompt: stem,
    rendered_stem: stem,
    options: texts(row.options),
    correct_answer: text(row.correct_answer),
    explanation: text(row.explanation),
    semantic_kind: kind,
    question_type_display: "",
    option_display_config: { label_style: "letter", layout: "card" },
  };
}

/** Counts an answer to a question of the bank; the others are made anew for each round. */
export function countAnswer(world: World, id: string, skipped: boolean, correct: boolean): void {
  const row = bank(world).get(id);
  if (!row) return;
  const correct_count = number(row.correct_count) + (correct ? 1 : 0);
  const wrong_count = number(row.wrong_count) + (correct || skipped ? 0 : 1);
  const answered = correct_count + wrong_count;
  bank(world).update(id, {
    usage_count: number(row.usage_count) + 1,
    correct_count,
    wrong_count,
    correct_rate: answered ? Math.round((100 * correct_count) / answered) : 0,
  });
}
