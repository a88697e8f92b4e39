import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";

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
