import { SENSE_EDITOR_POS_OPTIONS } from "@/words/api/senseRows";

/** The parts of speech that an answer line may name. */
export const WORD_SENSE_POS_KEYS = SENSE_EDITOR_POS_OPTIONS;

export const POS_KEYS_TEXT = WORD_SENSE_POS_KEYS.join("/");

export const INVALID_POS_MESSAGE = `词性错误：pos 必须是 ${POS_KEYS_TEXT} 之一。`;

const POS_ALIASES: Record<string, string> = {
  noun: "n",
  verb: "v",
  adjective: "adj",
  adverb: "adv",
  pronoun: "pron",
  preposition: "prep",
  conjunction: "conj",
  interjection: "interj",
  int: "interj",
  article: "art",
  auxiliary: "aux",
  determiner: "det",
  number: "num",
  numeral: "num",
  m: "num",
  phrase: "phr",
};

/** A part of speech as an answer may write it, such as "Noun.". What is none passes unchanged. */
export function normalizeAnswerPos(pos: string): string {
  const text = pos.trim().toLowerCase().replace(/\.$/, "");
  return Object.hasOwn(POS_ALIASES, text) ? (POS_ALIASES[text] ?? text) : text;
}

/** A field of a prompt's word line: it must neither break the line nor add a column. */
export const cleanPromptField = (value: unknown): string =>
  (typeof value === "string" || typeof value === "number" ? String(value) : "")
    .replace(/[\r\n|]+/g, " ")
    .trim();

/** The lines of an answer without blanks around them, empty ones included. */
export const answerLines = (answer: string): string[] =>
  answer.split("\n").map((line) => line.trim());

export const ANSWER_COLUMNS = 5;
export const ANSWER_FORMAT = "编号|词性|中文义项|英文提示|频率等级";

export const answerColumns = (line: string): string[] =>
  line.split("|").map((column) => column.trim());

/** 1 is a word's core sense, 4 a rare one. */
export type FrequencyRank = 1 | 2 | 3 | 4;
export const FREQUENCY_RANKS: readonly FrequencyRank[] = [1, 2, 3, 4];

/** Compared as numbers, since answers also write "2.0". */
export const readFrequencyRank = (level: string): FrequencyRank | undefined =>
  FREQUENCY_RANKS.find((rank) => rank === Number(level));

export const INVALID_FREQUENCY_MESSAGE = "频率等级错误：frequency_level 必须是 1-4 的整数。";
export const EMPTY_MEANING_MESSAGE = "中文义项或英文提示为空";
export const WRONG_COLUMNS_MESSAGE = "必须刚好 5 列";

export const isAnswerPos = (pos: string): boolean =>
  (WORD_SENSE_POS_KEYS as readonly string[]).includes(pos);
