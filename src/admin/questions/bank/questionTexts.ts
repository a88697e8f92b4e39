import { isRecord } from "@/api/readLike";
import { asText } from "@/words/api/wordDetails";
import { HTML_TAGS } from "../model/bankQuestionRules";

/** Plain text on one line. */
export const cleanQuestionText = (value: unknown): string =>
  asText(value).replace(HTML_TAGS, "").replace(/\s+/g, " ").trim();

export const uniqueCleanTexts = (values: readonly unknown[]): string[] => [
  ...new Set(
    values.map(cleanQuestionText).filter((text) => text && text !== "undefined" && text !== "null"),
  ),
];

const TEXT_FIELDS = [
  "meaning_cn",
  "translation_zh",
  "translation",
  "definition",
  "text",
  "value",
  "phrase",
  "word",
  "summary",
  "explanation",
];

/** The first thing that is said in a text, a list or a record. */
export function firstTextOf(value: unknown): string {
  if (typeof value === "string") {
    return cleanQuestionText(value).split(/[;；]/).map(cleanQuestionText).find(Boolean) ?? "";
  }
  const parts = Array.isArray(value)
    ? value
    : isRecord(value)
      ? TEXT_FIELDS.map((field) => value[field])
      : [];
  for (const part of parts) {
    const text = firstTextOf(part);
    if (text) return text;
  }
  return "";
}

const MEANING_SEPARATORS = /[\s,，;；、/]+/;
const LONGEST_MEANING = 10;

/** The short Chinese meanings in a text, without parts of speech, remarks and English. */
export function chineseMeanings(value: unknown): string[] {
  const pieces = cleanQuestionText(value)
    .replace(/\[[^\]]*\]/g, " ")
    .replace(/[(（][^()（）\u4e00-\u9fff]*[)）]/g, " ")
    // With the full stop of "n." and "adj.".
    .replace(/[a-z][a-z\s'’/-]*\.?/gi, " ")
    .replace(/[[\]{}()]/g, " ")
    // A remark that is split below would leave half a pair of brackets in each piece.
    .replace(/（([^（）]*[\s,，;；、/][^（）]*)）/g, " $1 ")
    .split(MEANING_SEPARATORS)
    .map((piece) => piece.replace(/[。.!?？：:]+$/, ""))
    .filter((piece) => /[\u4e00-\u9fff]/.test(piece) && piece.length <= LONGEST_MEANING);
  return [...new Set(pieces)];
}

/** The first two of them at most. */
export const cleanChineseMeaning = (value: unknown): string =>
  chineseMeanings(value).slice(0, 2).join("；");

const characters = (meaning: string) => new Set(meaning.replace(/[;；,，、\s]/g, ""));

function meaningOverlap(first: string, second: string): number {
  const [one, other] = [characters(first), characters(second)];
  if (one.size === 0 || other.size === 0) return 0;
  const shared = [...one].filter((character) => other.has(character)).length;
  return shared / Math.max(one.size, other.size);
}

/** True for a meaning that is wrong for sure beside the right one. */
export function isCompatibleMeaning(correct: string, candidate: unknown): boolean {
  const meaning = cleanChineseMeaning(candidate);
  return (
    meaning !== "" &&
    !meaning.includes(correct) &&
    !correct.includes(meaning) &&
    !correct.split(/[;；,，、\s]+/).some((piece) => piece.length >= 2 && meaning.includes(piece)) &&
    meaningOverlap(correct, meaning) < 0.6
  );
}
