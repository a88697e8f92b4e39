import type { wordSensePos as en } from "../en/wordSensePos";

export const wordSensePos = {
  "wordSensePos.adj": "",
  "wordSensePos.adv": "",
  "wordSensePos.art": "",
  "wordSensePos.aux": "",
  "wordSensePos.conj": "",
  "wordSensePos.det": "",
  "wordSensePos.int": "",
  "wordSensePos.n": "",
  "wordSensePos.num": "",
  "wordSensePos.other": "",
  "wordSensePos.phr": "",
  "wordSensePos.prep": "",
  "wordSensePos.pron": "",
  "wordSensePos.v": "",
  "wordSensePos.vi": "",
  "wordSensePos.vt": "",
} satisfies Record<keyof typeof en, string>;
