import { maybe } from "@/api/readLike";

/** Accuracies and scores run from 0 to 100. */
const assessedWord = maybe({
  word: "",
  accuracy: 0,
  /** "Insertion": not in the text. "Omission": in the text, but not spoken. Else it was spoken. */
  error_type: "",
  /** `grapheme` is the syllable as it stands in the written word. */
  syllables: [maybe({ grapheme: "", accuracy: 0 })],
  phonemes: [maybe({ phoneme: "", accuracy: 0 })],
  /** From 0 to 1. */
  prosody: maybe({ missing_break_confidence: 0, unexpected_break_confidence: 0 }),
});
export type AssessedWord = typeof assessedWord;

/** The example by which every reply's assessment is read. */
export const pronunciationAssessment = maybe({
  scores: maybe({ pronunciation: 0, accuracy: 0, fluency: 0, completeness: 0, prosody: 0 }),
  words: [assessedWord],
  /** `type` is "low_syllable", or anything else for a sound. */
  primary_issues: [maybe({ type: "", target: "", accuracy: 0 })],
  code: "",
  message: "",
});
/** There is a score only where `ok` is true. */
export type PronunciationAssessment = typeof pronunciationAssessment & { ok?: boolean | null };
