import { createHash } from "node:crypto";

/** A number from 0 to 99 that always is the same for the same text. */
const chance = (seed: string) => createHash("sha256").update(seed).digest().readUInt16BE() % 100;

const WORDS = /(?:\p{L}\.){2,}|\d[\d,]*(?:\.\d+)+|[\p{L}\p{N}][\p{L}\p{N}'’-]*/gu;
/** A vowel with what stands before it; what is left at the end belongs to the last one. */
const SYLLABLES = /[^aeiouy]*[aeiouy]+(?:[^aeiouy]+$|[^aeiouy](?=[^aeiouy]))?/gi;
const SOUNDS: [string, string][] = [
  ["th", "θ"],
  ["sh", "ʃ"],
  ["ch", "tʃ"],
  ["ee", "iː"],
  ["oo", "uː"],
  ["a", "æ"],
  ["c", "k"],
  ["i", "ɪ"],
  ["o", "ɒ"],
  ["u", "ʌ"],
  ["y", "i"],
];

const clamp = (score: number) => Math.max(0, Math.min(100, Math.round(score)));

/** What a take that reads this text might have scored. The words scatter around the score. */
export function assess(text: string, score: number) {
  const read = text.match(WORDS) ?? [];
  const words = read.map((word, index) => assessWord(word, index, score));
  // A weak reading also has words left out and others put in.
  if (score < 65 && words.length > 4) {
    words.splice(2, 0, { ...assessWord("really", 2, score), error_type: "Insertion" });
    words[words.length - 2] = { ...words[words.length - 2]!, accuracy: 0, error_type: "Omission" };
  }
  const weakest = words
    .filter(({ error_type }) => error_type === "None")
    .flatMap(({ phonemes }) => phonemes)
    .filter(({ accuracy }) => accuracy < 70)
    .toSorted((a, b) => a.accuracy - b.accuracy)[0];
  return {
    ok: true,
    scores: {
      pronunciation: score,
      accuracy: clamp(score + 2),
      fluency: clamp(score + 5),
      completeness: score < 65 ? 85 : 100,
      prosody: clamp(score - 4),
    },
    words,
    primary_issues: weakest
      ? [{ type: "low_phoneme", target: weakest.phoneme, accuracy: weakest.accuracy }]
      : [],
  };
}

function assessWord(word: string, index: number, score: number) {
  const scatter = (part: string) =>
    clamp(score + 12 - (chance(`${word}${index}${part}`) * 36) / 100);
  const parts = word.match(SYLLABLES) ?? [];
  const graphemes = parts.join("") === word ? parts : [word];
  return {
    word,
    accuracy: scatter(""),
    error_type: "None",
    syllables: graphemes.map((grapheme) => ({ grapheme, accuracy: scatter(grapheme) })),
    phonemes: soundsOf(word).map((phoneme) => ({ phoneme, accuracy: scatter(phoneme) })),
    prosody: {
      missing_break_confidence: chance(`missing ${word}`) / 110,
      unexpected_break_confidence: chance(`unexpected ${word}`) / 120,
    },
  };
}

function soundsOf(word: string): string[] {
  const letters = word.toLowerCase().replace(/[^a-z]/g, "");
  const sounds: string[] = [];
  for (let at = 0; at < letters.length;) {
    const [spelling, sound] = SOUNDS.find(([start]) => letters.startsWith(start, at)) ?? [
      letters.charAt(at),
      letters.charAt(at),
    ];
    sounds.push(sound);
    at += spelling.length;
  }
  return sounds;
}
