/*
 * Turns part-of-speech codes, the last part of each key, into Traditional Chinese names.
 */
import type { wordSensePos as en } from "../en/wordSensePos";

/**
 * v, vi and vt are three separate entries: verb in general, intransitive and transitive.
 */
export const wordSensePos = {
  "wordSensePos.adj": "形容詞",
  "wordSensePos.adv": "副詞",
  "wordSensePos.art": "冠詞",
  "wordSensePos.aux": "助動詞",
  "wordSensePos.conj": "連詞",
  "wordSensePos.det": "限定詞",
  "wordSensePos.int": "感嘆詞",
  "wordSensePos.n": "名詞",
  "wordSensePos.num": "數詞",
  "wordSensePos.other": "其他",
  "wordSensePos.phr": "片語",
  "wordSensePos.prep": "介詞",
  "wordSensePos.pron": "代詞",
  "wordSensePos.v": "動詞",
  "wordSensePos.vi": "不及物動詞",
  "wordSensePos.vt": "及物動詞",
} satisfies Record<keyof typeof en, string>;
