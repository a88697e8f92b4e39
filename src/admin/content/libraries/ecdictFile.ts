import type { EcdictWord } from "../api/wordTable";

const isAbsent = (value: unknown) => value === undefined || value === null || value === "";

function text(value: unknown): string | null {
  if (isAbsent(value)) return null;
  return typeof value === "string" ? value : JSON.stringify(value);
}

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

export interface EcdictFile {
  words: EcdictWord[];
  /** Lines that are no JSON. Those without a word are left out and not counted. */
  failed: number;
}

/** Reads piece by piece: a whole dictionary at once would hold up the page for seconds. */
export async function readEcdictFile(file: Blob): Promise<EcdictFile> {
  const result: EcdictFile = { words: [], failed: 0 };
  const take = (line: string) => {
    if (!line.trim()) return;
    try {
      const entry = JSON.parse(line) as Record<string, unknown> | null;
      const word = text(entry?.word);
      if (entry && word) result.words.push(toWord(word, entry));
    } catch {
      result.failed += 1;
    }
  };

  const reader = file.stream().getReader();
  const decoder = new TextDecoder();
  let rest = "";
  for (;;) {
    // oxlint-disable-next-line no-await-in-loop -- the pieces come in order
    const { done, value } = await reader.read();
    const lines = (rest + decoder.decode(value, { stream: !done })).split("\n");
    rest = done ? "" : (lines.pop() ?? "");
    lines.forEach(take);
    if (done) return result;
  }
}
