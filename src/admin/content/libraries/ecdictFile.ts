/*
 * Reads a file with one JSON object per line as a stream and passes its words on in runs of
 * runSize, so the whole text needn't be in memory at once. Lines are parsed one by one, and a
 * broken one is counted without ending the read. Fields become text, numbers or null on the way;
 * the last run may be shorter.
 */
import type { EcdictWord } from "../api/wordTable";

/**
 * 0 and false are values here, not gaps.
 */
const isAbsent = (value: unknown) => value === undefined || value === null || value === "";

/**
 * Anything but a string is written as JSON, so 5 becomes "5".
 */
function text(value: unknown): string | null {
  if (isAbsent(value)) return null;
  return typeof value === "string" ? value : JSON.stringify(value);
}

/**
 * Number("") and Number(null) are 0, so gaps are turned into NaN first and end as null, as "abc"
 * does.
 */
function number(value: unknown): number | null {
  const read = isAbsent(value) ? Number.NaN : Number(value);
  return Number.isFinite(read) ? read : null;
}

const toWord = (word: string, line: Record<string, unknown>): EcdictWord => ({
  word,
  phonetic: text(line.phonetic),
  definition: text(line.definition),
  translation: text(line.translation),
  pos: text(line.pos),
  tag: text(line.tag),
  exchange: text(line.exchange),
  collins: number(line.collins),
  oxford: number(line.oxford),
  bnc: number(line.bnc),
  frq: number(line.frq),
});

/** Passes on runs of words in the file's order. Returns how many lines were no JSON. */
export async function readEcdictFile(
  file: Blob,
  runSize: number,
  onRun: (words: readonly EcdictWord[]) => void,
): Promise<number> {
  let words: EcdictWord[] = [];
  let failed = 0;
  // Starts a new array instead of emptying the old one, which onRun has been given and may still
  // hold.
  const passOn = () => {
    if (words.length > 0) onRun(words);
    words = [];
  };
  const take = (line: string) => {
    if (!line.trim()) return;
    try {
      const entry = JSON.parse(line) as Record<string, unknown> | null;
      const word = text(entry?.word);
      // Lines without a word are left out and not counted.
      if (entry && word) words.push(toWord(word, entry));
    } catch {
      failed += 1;
    }
    // Stands outside the try, so an error thrown by onRun ends the read and isn't counted as a
    // broken line.
    if (words.length === runSize) passOn();
  };

  const reader = file.stream().getReader();
  const decoder = new TextDecoder();
  let rest = "";
  for (;;) {
    // oxlint-disable-next-line no-await-in-loop -- the pieces come in order
    const { done, value } = await reader.read();
    // A piece may end inside a character or a line. With stream set, the decoder holds back the
    // unfinished bytes, and rest holds the unfinished line until the next piece.
    const lines = (rest + decoder.decode(value, { stream: !done })).split("\n");
    // At the end nothing is held back, so a last line without a line break is taken too.
    rest = done ? "" : (lines.pop() ?? "");
    lines.forEach(take);
    if (done) break;
  }
  passOn();
  return failed;
}
