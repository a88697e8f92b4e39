/*
 * Simplified Chinese names for parts of speech, with ids ending in short English abbreviations.
 */
import type { wordSensePos as en } from "../en/wordSensePos";

/**
 * v is the general verb label, while vi and vt are the intransitive and transitive ones; other is
 * labelled simply as other.
 */
export const wordSensePos = {
  "wordSensePos.adj": "形容词",
  "wordSensePos.adv": "副词",
  "wordSensePos.art": "冠词",
  "wordSensePos.aux": "助动词",
  "wordSensePos.conj": "连词",
  "wordSensePos.det": "限定词",
  "wordSensePos.int": "感叹词",
  "wordSensePos.n": "名词",
  "wordSensePos.num": "数词",
  "wordSensePos.other": "其他",
  "wordSensePos.phr": "词组",
  "wordSensePos.prep": "介词",
  "wordSensePos.pron": "代词",
  "wordSensePos.v": "动词",
  "wordSensePos.vi": "不及物动词",
  "wordSensePos.vt": "及物动词",
} satisfies Record<keyof typeof en, string>;
