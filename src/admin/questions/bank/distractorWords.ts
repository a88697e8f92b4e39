/*
 * Picks and ranks the words that can serve as wrong answers beside a target word. Candidates must
 * have the same shape as the target and must not be spelled too much like it. Those that remain
 * get a score for shared tags, shared parts of speech and close numbers, and the highest score
 * comes first.
 */
import type { WordV2 } from "@/words/api/records";
import { asNumber, asText } from "@/words/api/wordDetails";
import { cleanQuestionText } from "./questionTexts";

const NAME_REMARKS = /人名|地名|公司|品牌|姓氏|名字/;

type WordShape = "symbolic" | "phrase" | "acronym" | "proper_noun" | "ordinary_word";

/**
 * The first match wins, so the order matters: "New York" is a phrase before its capitals count,
 * and "USA" an acronym whatever its translation says. A lowercase name like "smith" is known only
 * by a remark in its translation. Words with a hyphen or an apostrophe, such as "don't", end as
 * symbolic.
 */
function wordShapeOf(term: string, translation: unknown): WordShape {
  if (/\s/.test(term)) return "phrase";
  if (!/^[a-z'-]+$/i.test(term)) return "symbolic";
  if (/^[A-Z]{2,8}$/.test(term)) return "acronym";
  if (/^[A-Z][a-z]+$/.test(term) || NAME_REMARKS.test(cleanQuestionText(translation))) {
    return "proper_noun";
  }
  return /^[a-z]+$/.test(term) ? "ordinary_word" : "symbolic";
}

interface Term {
  word: unknown;
  translation: unknown;
}

/** True for another word of the same kind: an acronym among words would give itself away. */
export function isCompatibleDistractorWord(target: Term, candidate: Term): boolean {
  const [word, other] = [cleanQuestionText(target.word), cleanQuestionText(candidate.word)];
  if (!word || !other || word.toLowerCase() === other.toLowerCase()) return false;
  return wordShapeOf(word, target.translation) === wordShapeOf(other, candidate.translation);
}

/**
 * Under four letters nothing counts as near, so "actor" may stand beside "act". "national" is near
 * "nation" because it begins with it, but "happiness" is not near "happy", as "happi" differs from
 * "happy".
 */
function isNearSpelling(first: unknown, second: unknown): boolean {
  const [one, other] = [first, second].map((word) => cleanQuestionText(word).toLowerCase());
  if (!one || !other || one.length < 4 || other.length < 4) return false;
  return one.startsWith(other) || other.startsWith(one) || one.slice(0, 5) === other.slice(0, 5);
}

const tokens = (value: unknown, separators: RegExp) =>
  asText(value).toLowerCase().split(separators).filter(Boolean);

const share = (one: readonly string[], other: readonly string[]) =>
  one.some((token) => other.includes(token));

/**
 * Gives 2 for equal numbers, 1 at a distance of one unit and 0 from two units on. With a unit of
 * 2000, 300 and 2300 give 1. A missing number gives 0 and never lowers the score.
 */
function closeness(first: unknown, second: unknown, unit: number): number {
  const [one, other] = [asNumber(first), asNumber(second)];
  return one === null || other === null ? 0 : Math.max(0, 2 - Math.abs(one - other) / unit);
}

/**
 * At most 9: 3 for a shared tag, 2 for a shared part of speech and up to 2 for each number. Digits
 * separate tokens in pos, so "n:60/v:40" is read as n and v.
 */
const similarity = (word: WordV2, other: WordV2): number =>
  (share(tokens(word.tag, /[^a-z0-9]+/), tokens(other.tag, /[^a-z0-9]+/)) ? 3 : 0) +
  (share(tokens(word.pos, /[^a-z]+/), tokens(other.pos, /[^a-z]+/)) ? 2 : 0) +
  closeness(word.collins, other.collins, 1) +
  closeness(word.frq, other.frq, 2000);

/** The words that may stand beside the target as wrong answers, the most similar ones first. */
export const rankDistractorWords = (target: WordV2, candidates: readonly WordV2[]): WordV2[] =>
  candidates
    .filter(
      (candidate) =>
        !isNearSpelling(target.word, candidate.word) &&
        isCompatibleDistractorWord(
          { word: target.word, translation: target.translation },
          { word: candidate.word, translation: candidate.translation },
        ),
    )
    .map((word) => ({ word, score: similarity(target, word) }))
    .toSorted((a, b) => b.score - a.score)
    .map(({ word }) => word);
