import type { Locale } from "@/i18n/locale";
import { translate } from "@/i18n/translate";
import type { WordV2 } from "./records";

/** The parts of speech that have a name in the message tables. */
const NAMED_POS = [
  "n",
  "adj",
  "vi",
  "vt",
  "v",
  "adv",
  "prep",
  "conj",
  "pron",
  "int",
  "num",
  "art",
  "aux",
  "det",
  "phr",
  "other",
] as const;

const POS_SPELLINGS = new Map([
  ["noun", "n"],
  ["adjective", "adj"],
  ["a", "adj"],
  ["j", "adj"],
  ["verb", "v"],
  ["adverb", "adv"],
  ["ad", "adv"],
  ["number", "num"],
  ["numeral", "num"],
  ["m", "num"],
  ["preposition", "prep"],
  ["conjunction", "conj"],
  ["pronoun", "pron"],
  ["interjection", "int"],
  ["interj", "int"],
]);

/** One key for all spellings of a part of speech; an unknown one stays itself, an empty one is "n". */
export function normalizePosKey(value: string | null | undefined): string {
  // The full stop goes before the blanks: "n. " is no abbreviation but a text of its own.
  const text = (value ?? "").toLowerCase().replace(/\.$/, "").trim();
  return POS_SPELLINGS.get(text) ?? (text || "n");
}

/** Weights know one kind of verb, and spell interjections in their own way. */
export function normalizePosForWeights(value: string | null | undefined): string {
  const key = normalizePosKey(value);
  if (key === "vi" || key === "vt") return "v";
  return key === "int" ? "interj" : key;
}

/** Reads weights such as "n:60/v:40". */
export function parsePosWeights(posText: string | null | undefined): Map<string, number> {
  const weights = new Map<string, number>();
  for (const piece of (posText ?? "").split(/[/\s,;]+/)) {
    const [, letters, number] = /^([a-z]+):(\d+(?:\.\d+)?)$/i.exec(piece) ?? [];
    if (!letters) continue;
    const key = normalizePosForWeights(letters);
    weights.set(key, Math.max(weights.get(key) ?? 0, Number(number)));
  }
  return weights;
}

/** What a meaning counts as when nothing else tells: the heaviest part of speech of its word. */
export function defaultPosKey(pos: string | null | undefined): string {
  const [heaviest] = [...parsePosWeights(pos)].toSorted(([, a], [, b]) => b - a);
  return normalizePosKey(heaviest ? heaviest[0] : pos);
}

/** The parts of speech in the order of the translation's lines. */
function parseTranslationPosOrder(translation: string | null | undefined): string[] {
  const letters = (translation ?? "")
    .split("\n")
    .flatMap((line) => /^([a-z]+)\./i.exec(line.trim())?.[1] ?? []);
  return [...new Set(letters.map(normalizePosKey))];
}

const DEFAULT_POS_ORDER = [
  "v",
  "vi",
  "vt",
  "n",
  "adj",
  "adv",
  "prep",
  "conj",
  "pron",
  "int",
  "num",
  "art",
];

const placeIn = (order: readonly string[], pos: string) => {
  const place = order.indexOf(pos);
  return place < 0 ? order.length : place;
};

/** Heaviest first, then as the translation has them; the usual order only when a word has neither. */
export function sortPosGroups<T extends { pos: string }>(
  groups: readonly T[],
  word: Pick<WordV2, "pos" | "translation"> | null | undefined,
): T[] {
  const weights = parsePosWeights(word?.pos);
  const lines = parseTranslationPosOrder(word?.translation);
  const order = weights.size > 0 || lines.length > 0 ? lines : DEFAULT_POS_ORDER;
  const weightOf = ({ pos }: T) => weights.get(normalizePosForWeights(pos)) ?? -1;
  return groups.toSorted(
    (a, b) => weightOf(b) - weightOf(a) || placeIn(order, a.pos) - placeIn(order, b.pos),
  );
}

export interface PosLabel {
  key: string;
  /** Such as "n.". */
  short: string;
  label: string;
  /** A text colour class. */
  color: string;
}

/** An unknown part of speech is its own label. */
export function getPosLabel(pos: string | null | undefined, locale: Locale = "zh-CN"): PosLabel {
  const key = normalizePosKey(pos);
  const named = NAMED_POS.find((candidate) => candidate === key);
  const label = named ? translate(locale, `wordSensePos.${named}`) : key;
  return { key, short: `${key}.`, label, color: "text-success" };
}
