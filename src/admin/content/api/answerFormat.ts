/** The parts of speech that an answer line may name. */
export const WORD_SENSE_POS_KEYS = [
  "n",
  "v",
  "adj",
  "adv",
  "pron",
  "prep",
  "conj",
  "interj",
  "art",
  "aux",
  "det",
  "num",
  "phr",
  "other",
] as const;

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
