import type { Locale } from "@/i18n/locale";
import { translate } from "@/i18n/translate";
import type { WordSense } from "./records";

/** 1 is the most common. */
export type SenseRank = 1 | 2 | 3 | 4;

const SENSE_LEVELS = { 1: "core", 2: "common", 3: "secondary", 4: "rare" } as const;

const RANK_BY_LEVEL = new Map<string, SenseRank>([
  ["core", 1],
  ["high", 2],
  ["common", 2],
  ["secondary", 3],
  ["normal", 3],
  ["medium", 3],
  ["rare", 4],
  ["low", 4],
]);

const asRank = (value: unknown): SenseRank | undefined =>
  ([1, 2, 3, 4] as const).find((rank) => rank === Number(value));

export function getSenseFrequencyRank(
  sense: Pick<WordSense, "frequency_rank" | "frequency_level">,
): SenseRank {
  const level = String(sense.frequency_level ?? "").toLowerCase();
  return asRank(sense.frequency_rank) ?? RANK_BY_LEVEL.get(level) ?? 3;
}

/** The rank that a share of a word's uses stands for. */
export function frequencyRankFromPercent(percent: number | null | undefined): SenseRank | null {
  if (typeof percent !== "number" || !Number.isFinite(percent)) return null;
  if (percent >= 45) return 1;
  if (percent >= 25) return 2;
  return percent >= 10 ? 3 : 4;
}

/** Reads a rank or a level's name as people write it, else takes the share of uses. */
export function resolveFrequencyRank(
  value: string | number | null | undefined,
  percent?: number | null,
): SenseRank {
  const text = String(value ?? "")
    .trim()
    .toLowerCase();
  return RANK_BY_LEVEL.get(text) ?? asRank(text) ?? frequencyRankFromPercent(percent) ?? 3;
}

export const frequencyLevelFromRank = (rank: SenseRank) => SENSE_LEVELS[rank];

export function sortSensesByFrequency<
  T extends Pick<WordSense, "frequency_rank" | "frequency_level">,
>(senses: readonly T[]): T[] {
  return senses.toSorted((a, b) => getSenseFrequencyRank(a) - getSenseFrequencyRank(b));
}

/** From the most to the least frequent words. */
export const FREQUENCY_LEVEL_ORDER = ["veryHigh", "high", "mediumHigh", "medium", "low"] as const;

export type FrequencyLevel = (typeof FREQUENCY_LEVEL_ORDER)[number];

/** Five levels side by side need more hues than the theme has tones. */
const FREQUENCY_LEVEL_CLASSES: Record<FrequencyLevel, string> = {
  veryHigh: "bg-red-100 text-red-800 dark:bg-red-950 dark:text-red-200",
  high: "bg-orange-100 text-orange-800 dark:bg-orange-950 dark:text-orange-200",
  mediumHigh: "bg-yellow-100 text-yellow-800 dark:bg-yellow-950 dark:text-yellow-200",
  medium: "bg-blue-100 text-blue-800 dark:bg-blue-950 dark:text-blue-200",
  low: "bg-muted text-muted-foreground",
};

const asFrequencyLevel = (level: string) =>
  FREQUENCY_LEVEL_ORDER.find((candidate) => candidate === level);

export function getFrequencyLevelLabel(level: string, locale: Locale = "zh-CN"): string | null {
  const known = asFrequencyLevel(level);
  return known ? translate(locale, `frequency.${known}`) : null;
}

export function getFrequencyLevelClass(level: string): string | null {
  const known = asFrequencyLevel(level);
  return known ? FREQUENCY_LEVEL_CLASSES[known] : null;
}

const LOWEST_RANK = 30_000;

/** 1 to 100 from the better of two corpus ranks; null for a word that neither corpus ranks. */
export function getWordFrequencyScore(
  bnc: number | null | undefined,
  frq: number | null | undefined,
): number | null {
  const rank = Math.min(bnc || Infinity, frq || Infinity);
  if (rank === Infinity) return null;
  const share = Math.min(rank, LOWEST_RANK) / LOWEST_RANK;
  return Math.round(Math.min(100, Math.max(1, (1 - share ** 0.35) * 100)));
}

export interface FrequencyBadge {
  label: string;
  className: string;
  level: FrequencyLevel;
}

function levelOfScore(score: number): FrequencyLevel {
  if (score >= 85) return "veryHigh";
  if (score >= 70) return "high";
  if (score >= 55) return "mediumHigh";
  return score >= 35 ? "medium" : "low";
}

export function getWordFrequencyBadge(
  bnc: number | null | undefined,
  frq: number | null | undefined,
  locale: Locale = "zh-CN",
): FrequencyBadge | null {
  const score = getWordFrequencyScore(bnc, frq);
  if (score === null) return null;
  const level = levelOfScore(score);
  return {
    level,
    label: translate(locale, `frequency.${level}`),
    className: FREQUENCY_LEVEL_CLASSES[level],
  };
}

/**
 * The band of a rank among American English words, beside the corpus score above: both scales are
 * in use, with borders of their own.
 */
export function getUsFrequencyBand(rank: number | null | undefined): FrequencyLevel | null {
  if (!rank) return null;
  if (rank <= 1000) return "veryHigh";
  if (rank <= 3000) return "high";
  if (rank <= 6000) return "mediumHigh";
  return rank <= 12_000 ? "medium" : "low";
}
