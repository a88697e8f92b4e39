import type { TranslationMeaning } from "./translation";

export interface EcdictGroup {
  pos: string;
  items: { text: string; usagePercent: number | null }[];
}

/** By part of speech in order of first appearance; each meaning with its share of uses, if known. */
export function groupEcdictItemsByPos(
  meanings: readonly TranslationMeaning[],
  usagePercents?: ReadonlyMap<string, number>,
): EcdictGroup[] {
  const groups = new Map<string, EcdictGroup>();
  for (const { posKey, text } of meanings) {
    const group = groups.get(posKey) ?? { pos: posKey, items: [] };
    group.items.push({ text, usagePercent: usagePercents?.get(text) ?? null });
    groups.set(posKey, group);
  }
  return [...groups.values()];
}

export const uniqueTruthy = <T>(values: readonly T[] | null | undefined): T[] => [
  ...new Set((values ?? []).filter(Boolean)),
];
