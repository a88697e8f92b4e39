import type { AssessedWord, PronunciationAssessment } from "../api/pronunciationAssessment";

/** A part of the text, with what was heard of it. */
export interface TextSegment {
  text: string;
  /** The place among the words of the text; null between two words. */
  wordIndex: number | null;
  /** Null between two words, and where the assessment does not fit the text. */
  word: AssessedWord | null;
  syllables: Syllable[];
  /** What was said in its place. */
  substitutedWith: string | null;
  breakExpectedBefore: boolean;
}

interface Syllable {
  text: string;
  score: number | null;
}

/** A word that was said and is not in the text. */
interface InsertedWord {
  word: string;
  /** The place of the word before which it was said; null after the last one. */
  beforeWordIndex: number | null;
}

export interface Alignment {
  /** The assessment fits the text word by word. Otherwise the segments are plain text. */
  isAligned: boolean;
  segments: TextSegment[];
  inserted: InsertedWord[];
  substituted: { expected: string; spoken: string }[];
  omitted: string[];
}

// Abbreviations such as "U.S.", numbers such as "1,234.5", words, and what stands between them.
const TOKENS =
  /(?:\p{L}\.){2,}|\p{N}[\p{N},]*(?:\.\p{N}+)+|[\p{L}\p{N}][\p{L}\p{N}'’-]*|[^\p{L}\p{N}]+/gu;
const BREAK_PUNCTUATION = /[,;:.!?—–…]/;

export const tokenizeReferenceText = (text: string): string[] => text.match(TOKENS) ?? [];

const isWordToken = (token: string) => /^[\p{L}\p{N}]/u.test(token);

const normalizeWordForMatch = (word: string) =>
  word.toLowerCase().replaceAll(/[^\p{L}\p{N}]/gu, "");

const textOf = (word: AssessedWord | undefined) => word?.word ?? "";

/**
 * A word said in place of another comes as one that is too many next to one that is missing. Tells
 * what was said for which word, and which words are thereby accounted for.
 */
function pairSubstitutions(words: readonly AssessedWord[]) {
  const spokenFor = new Map<AssessedWord, string>();
  const paired = new Set<AssessedWord>();
  words.slice(1).forEach((next, index) => {
    const word = words[index]!;
    const kinds = `${word.error_type} ${next.error_type}`;
    if (kinds === "Insertion Omission" && !paired.has(word)) {
      spokenFor.set(next, textOf(word));
      paired.add(word);
    } else if (kinds === "Omission Insertion") {
      spokenFor.set(word, textOf(next));
      paired.add(next);
    }
  });
  return { spokenFor, paired };
}

export function alignAssessmentWords(
  text: string,
  assessment: PronunciationAssessment | null | undefined,
): Alignment {
  const words = assessment?.words ?? [];
  const { spokenFor, paired } = pairSubstitutions(words);
  const expected = words.filter(({ error_type }) => error_type !== "Insertion");
  const inserted: InsertedWord[] = [];
  let passed = 0;
  for (const word of words) {
    if (word.error_type !== "Insertion") passed += 1;
    else if (!paired.has(word)) {
      const beforeWordIndex = passed === expected.length ? null : passed;
      inserted.push({ word: textOf(word), beforeWordIndex });
    }
  }
  const segments = alignTokens(tokenizeReferenceText(text), expected, spokenFor);
  return {
    isAligned: segments !== null,
    segments: segments ?? tokenizeReferenceText(text).map(plainSegment),
    inserted,
    substituted: expected.flatMap((word) => {
      const spoken = spokenFor.get(word);
      return spoken === undefined ? [] : [{ expected: textOf(word), spoken }];
    }),
    omitted: expected
      .filter((word) => word.error_type === "Omission" && !spokenFor.has(word))
      .map(textOf),
  };
}

const plainSegment = (text: string): TextSegment => ({
  text,
  wordIndex: null,
  word: null,
  syllables: [],
  substitutedWith: null,
  breakExpectedBefore: false,
});

/** Null when the words are others than those of the text. */
function alignTokens(
  tokens: readonly string[],
  expected: readonly AssessedWord[],
  spokenFor: ReadonlyMap<AssessedWord, string>,
): TextSegment[] | null {
  const segments: TextSegment[] = [];
  let wordIndex = 0;
  for (const token of tokens) {
    if (!isWordToken(token)) {
      segments.push(plainSegment(token));
      continue;
    }
    const word = expected[wordIndex];
    if (!word || normalizeWordForMatch(token) !== normalizeWordForMatch(textOf(word))) return null;
    segments.push({
      text: token,
      wordIndex,
      word,
      syllables: syllableParts(token, word),
      substitutedWith: spokenFor.get(word) ?? null,
      breakExpectedBefore: BREAK_PUNCTUATION.test(segments.at(-1)?.text ?? ""),
    });
    wordIndex += 1;
  }
  return wordIndex > 0 && wordIndex === expected.length ? segments : null;
}

/** None unless the syllables make up the word as it is written. */
function syllableParts(token: string, { syllables }: AssessedWord): Syllable[] {
  const graphemes = (syllables ?? []).map(({ grapheme }) => grapheme ?? "");
  if (graphemes.includes("") || graphemes.join("").toLowerCase() !== token.toLowerCase()) return [];
  let start = 0;
  return (syllables ?? []).map(({ accuracy }, index) => {
    const end = start + graphemes[index]!.length;
    const part = { text: token.slice(start, end), score: accuracy ?? null };
    start = end;
    return part;
  });
}

const BREAK_CONFIDENCE_THRESHOLD = 0.75;
const BREAK_SUMMARY_SHARE = 0.4;

interface BreakIssues {
  words: string[];
  /** So many that their number says more than their names. */
  isMany: boolean;
}

/** The words before which a pause was missing, and those before which there was one too many. */
export function findBreakIssues({ isAligned, segments }: Alignment): {
  missing: BreakIssues;
  unexpected: BreakIssues;
} {
  const words = isAligned ? segments.filter(({ wordIndex }) => wordIndex !== null) : [];
  const group = (isExpected: boolean): BreakIssues => {
    const field = isExpected ? "missing_break_confidence" : "unexpected_break_confidence";
    const found = words.filter(
      ({ wordIndex, word, breakExpectedBefore }) =>
        wordIndex !== 0 &&
        breakExpectedBefore === isExpected &&
        (word?.prosody?.[field] ?? 0) > BREAK_CONFIDENCE_THRESHOLD,
    );
    const isMany = found.length > 0 && found.length / words.length >= BREAK_SUMMARY_SHARE;
    return { words: found.map(({ text }) => text), isMany };
  };
  return { missing: group(true), unexpected: group(false) };
}
