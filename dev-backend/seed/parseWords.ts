import type { WordMeaning } from "../records";

export interface SeedWord {
  word: string;
  phonetic: string;
  tag: string;
  collins: number;
  oxford: number;
  bnc: number;
  frq: number;
  exchange: string;
  meanings: WordMeaning[];
  /** Bracketed lines such as "[计] 轻量级的". */
  tagLines: string[];
}

/**
 * Reads the word lists beside this file. Words are separated by an empty line:
 *
 *     word | phonetic | exam tags | collins oxford bnc frq | exchange
 *     n 60 中文意思 = English definition
 *     > English example = 中文例句
 *     t [计] a bracketed line of the translation
 *
 * The frequency figures are rough.
 */
export const parseWords = (source: string): SeedWord[] =>
  source.trim().split("\n\n").map(parseWord);

function parseWord(block: string): SeedWord {
  const [head = "", ...lines] = block.split("\n");
  const [word = "", phonetic = "", tag = "", figures = "", exchange = ""] = head.split(/ ?\| ?/);
  const [collins = 0, oxford = 0, bnc = 0, frq = 0] = figures.split(" ").map(Number);
  const meanings: WordMeaning[] = [];
  const tagLines: string[] = [];
  for (const line of lines) {
    const [left = "", right = ""] = line.split(" = ");
    const [mark = "", percent = "", ...rest] = left.split(" ");
    if (mark === "t") {
      tagLines.push(left.slice(2));
    } else if (mark === ">") {
      meanings.at(-1)?.examples.push({ example_en: left.slice(2), example_zh: right });
    } else {
      meanings.push({
        part_of_speech: mark,
        translation_zh: rest.join(" "),
        definition_en: right,
        usage_percent: Number(percent),
        examples: [],
      });
    }
  }
  return { word, phonetic, tag, collins, oxford, bnc, frq, exchange, meanings, tagLines };
}
