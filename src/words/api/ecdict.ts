import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { TranslationMeaning } from "./translation";

/** Past tense and past participle carry one label. */
const ECDICT_EXCHANGE_LABELS = new Map<string, MessageKey>([
  ["p", "dictionaryDetail.ecdict.exchangeLabels.past"],
  ["d", "dictionaryDetail.ecdict.exchangeLabels.past"],
  ["i", "dictionaryDetail.ecdict.exchangeLabels.presentParticiple"],
  ["3", "dictionaryDetail.ecdict.exchangeLabels.thirdPerson"],
  ["r", "dictionaryDetail.ecdict.exchangeLabels.comparative"],
  ["t", "dictionaryDetail.ecdict.exchangeLabels.superlative"],
  ["s", "dictionaryDetail.ecdict.exchangeLabels.plural"],
  ["0", "dictionaryDetail.ecdict.exchangeLabels.baseForm"],
]);

export interface WordForm {
  label: string;
  value: string;
}

/** Reads word forms such as "p:took/d:taken"; drops repeats and what it does not know. */
export function parseEcdictExchange(exchange: string | null | undefined, t: Translate): WordForm[] {
  const forms = new Map<string, WordForm>();
  for (const piece of (exchange ?? "").split("/")) {
    const [, kind = "", rest = ""] = /^([^:]+):(.*)$/s.exec(piece) ?? [];
    const labelKey = ECDICT_EXCHANGE_LABELS.get(kind.trim());
    const value = rest.trim();
    if (!labelKey || !value) continue;
    const form = { label: t(labelKey), value };
    const key = `${form.label}:${value}`;
    if (!forms.has(key)) forms.set(key, form);
  }
  return [...forms.values()];
}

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
