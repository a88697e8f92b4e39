// @vitest-environment node
import { expect, test } from "vitest";
import type { AssessedWord } from "../api/pronunciationAssessment";
import { alignAssessmentWords, findBreakIssues, tokenizeReferenceText } from "./alignWords";
import { phonemeGuide } from "./phonemeGuides";
import {
  deservesPraise,
  formatScore,
  pronunciationVerdictKey,
  scoreColorClass,
  shouldMaskLine,
} from "./scores";

/** "+word" was said without standing in the text, "-word" the other way round. */
const heard = (text: string): AssessedWord[] =>
  text.split(" ").map((word) => ({
    word: word.replace(/^[+-]/, ""),
    accuracy: 80,
    error_type: { "+": "Insertion", "-": "Omission" }[word.charAt(0)] ?? "None",
  }));

/** The text as it is shown: "+said", "~~left out~~", "expected>said". */
function shown(text: string, words: AssessedWord[]): string {
  // A substituted word comes out of the alignment on its segment, while words that were only added
  // stand apart in a list of their own. They have to be woven back in here to give one readable
  // line.
  const { isAligned, segments, inserted } = alignAssessmentWords(text, { words });
  // Joins the added words that belong ahead of the text word with this index. Null asks for those
  // that follow the last word, which is why it is called once more after all segments.
  const before = (index: number | null) =>
    inserted
      .filter(({ beforeWordIndex }) => beforeWordIndex === index)
      .map(({ word }) => `+${word} `)
      .join("");
  const parts = segments.map(({ text: own, wordIndex, word, substitutedWith }) => {
    // Spaces and punctuation have no word index and are shown as they stand.
    if (wordIndex === null) return own;
    const said = substitutedWith && `${own}>${substitutedWith}`;
    // A substitution is shown before an omission is looked for, so "had" replaced by "have" gives
    // "had>have" and not "~~had~~".
    return before(wordIndex) + (said ?? (word?.error_type === "Omission" ? `~~${own}~~` : own));
  });
  return `${isAligned ? "" : "plain: "}${parts.join("")}${before(null)}`;
}

// An added word next to a left-out one counts as one substitution, in either order. In "I +really
// had -it +today +then", "really" has no omission beside it and stays added, "today" pairs with
// "it", and "then" is left over and goes to the end. Case, dots, commas, a lone "€" and the shape
// of the apostrophe do not hinder a match. A word too many or too few without an error type makes
// the result plain.
test.each([
  ["I have three apples.", "I have three apples", "I have three apples."],
  ["I have three apples.", "I have three apples now", "plain: I have three apples."],
  ["I have three apples.", "I have three", "plain: I have three apples."],
  ["I had it.", "I +have -had it", "I had>have it."],
  ["I had it.", "I -had +have it", "I had>have it."],
  ["I had it.", "I +really had -it +today +then", "I +really had it>today.+then "],
  ["I had it.", "I -had it", "I ~~had~~ it."],
  ["The U.S. don't pay 1,234.5 €", "the us don’t pay 12345", "The U.S. don't pay 1,234.5 €"],
  ["", "hello", "plain: "],
])("%s, heard as %s", (text, words, result) => {
  expect(shown(text, heard(words))).toBe(result);
});

test("abbreviations, numbers and joined words stay whole", () => {
  const tokens = tokenizeReferenceText("Well-known e.g. 1,000 or 1,000.5: naïve");
  // Only blank tokens are dropped. The colon keeps its space, since trimming serves the check and
  // does not change the token.
  expect(tokens.filter((token) => token.trim())).toEqual([
    "Well-known",
    "e.g.",
    "1",
    ",",
    "000",
    "or",
    "1,000.5",
    ": ",
    "naïve",
  ]);
});

test("a word has colours for its syllables only where they make it up", () => {
  // Gives the syllable texts of the first segment. The reference says "Water" and the assessment
  // "water", so the capital in "Wa" shows that the text is cut from the reference.
  const parts = (...graphemes: string[]) => {
    const syllables = graphemes.map((grapheme) => ({ grapheme, accuracy: 50 }));
    const words = [{ word: "water", syllables }];
    return alignAssessmentWords("Water", { words }).segments[0]?.syllables.map(({ text }) => text);
  };
  expect(parts("wa", "ter")).toEqual(["Wa", "ter"]);
  // "wa" and "tr" do not add up to "water", and an empty syllable spoils a split that otherwise
  // fits. Both give no syllables at all instead of a part of them.
  expect(parts("wa", "tr")).toEqual([]);
  expect(parts("wa", "ter", "")).toEqual([]);
});

test("pauses are judged by the punctuation, and many of one kind are only counted", () => {
  // Gives every word the same confidence for both kinds of pause, so that only the punctuation
  // decides which kind is reported.
  const issues = (text: string, confidence: number) => {
    const prosody = {
      missing_break_confidence: confidence,
      unexpected_break_confidence: confidence,
    };
    const words = tokenizeReferenceText(text)
      .filter((token) => /\w/.test(token))
      .map((word) => ({ word, prosody }));
    return findBreakIssues(alignAssessmentWords(text, { words }));
  };
  // The comma stands before "go", so a pause is missing there. Only a space stands before "on", so
  // a pause there is unexpected. "So" has nothing before it and is in neither list.
  expect(issues("So, go on", 0.8)).toEqual({
    missing: { words: ["go"], isMany: false },
    unexpected: { words: ["on"], isMany: false },
  });
  // Four words, b to e, follow a comma here, which is enough to count as many.
  expect(issues("a, b, c, d, e f", 0.8).missing).toMatchObject({ isMany: true });
  // A confidence of exactly 0.75 does not yet report a missing pause.
  expect(issues("So, go on", 0.75).missing.words).toEqual([]);
});

test("scores show as they came, and odd ones harm nothing", () => {
  expect([87.5, 0, null, undefined, NaN].map(formatScore)).toEqual(["87.5", "0", "--", "--", "--"]);
  const colour = (score: number) => scoreColorClass(score).split(" ")[0];
  // 120 still falls into the top band, 89.5 is not rounded up to 90, and -5 is raised to 0 and
  // shares the lowest band with 9.
  expect([120, 89.5, 9, -5].map(colour)).toEqual([
    "text-green-700",
    "text-green-600",
    "text-red-800",
    "text-red-800",
  ]);
});

test("the verdict follows the weakest sound, praise the whole", () => {
  // The whole is fixed at 92, so that only the single sounds differ between the cases.
  const sounds = (...accuracies: number[]) => ({
    scores: { pronunciation: 92 },
    words: [{ phonemes: accuracies.map((accuracy) => ({ accuracy })) }],
  });
  // The weakest sound, 60, is below 70 and decides, in spite of the 92. Without sounds the 92
  // itself is used, and without both there is no verdict.
  expect(pronunciationVerdictKey(sounds(95, 60))).toBe("voice.result.fair");
  expect(pronunciationVerdictKey(sounds())).toBe("voice.result.excellent");
  expect(pronunciationVerdictKey({})).toBeNull();
  // Praise looks at the 92 and not at the weak sound, but a single primary issue takes it away.
  expect(deservesPraise(sounds(95, 60))).toBe(true);
  expect(deservesPraise({ ...sounds(), primary_issues: [{ target: "s" }] })).toBe(false);
  // 75 is the first accuracy that needs no guide, and "θ" is not among the guided sounds, however
  // low it scores.
  expect([phonemeGuide("s", 75), phonemeGuide("θ", 20)]).toEqual([null, null]);
});

// 80 lies between the two limits of 75 and 85, so it is hidden during recording but not during
// listening. Without either state even 100 stays visible, and a missing best score counts as 0.
test.each([
  [80, { recording: true }, true],
  [80, { listening: true }, false],
  [90, { listening: true }, true],
  [90, { recording: true, listening: true }, true],
  [100, {}, false],
  [null, { recording: true }, false],
])("a line with %s is hidden during %o: %s", (best, state, isHidden) => {
  expect(shouldMaskLine({ best, ...state })).toBe(isHidden);
});
