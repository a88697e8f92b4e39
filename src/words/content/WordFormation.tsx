import { useI18n } from "@/i18n/I18nProvider";
import { asList, asRecord, asText, type LooseRecord } from "../api/wordDetails";
import { splitMorphemes } from "./splitMorphemes";

export function hasWordFormation(value: unknown): boolean {
  const { parts, logic_zh } = asRecord(value);
  return asList(parts).length > 0 || asText(logic_zh) !== "";
}

function MorphemeRows({ label, items }: { label: string; items: LooseRecord[] }) {
  if (items.length === 0) return null;
  return (
    <div className="rounded-xl bg-muted px-4 py-3">
      <h3 className="text-sm text-muted-foreground">{label}</h3>
      <ul>
        {items.map((item, index) => (
          <li key={index} className="flex flex-wrap items-baseline gap-x-2.5">
            <span className="font-mono text-lg font-bold">{asText(item.part)}</span>
            <span>{asText(item.meaning_zh)}</span>
          </li>
        ))}
      </ul>
    </div>
  );
}

export function WordFormation({ value }: { value: unknown }) {
  const { t } = useI18n();
  const { parts, logic_zh } = asRecord(value);
  const { prefixes, roots, suffixes } = splitMorphemes(asList(parts));
  const logic = asText(logic_zh);
  return (
    <div className="flex flex-col gap-4">
      <div className="grid grid-cols-2 gap-3 empty:hidden">
        <MorphemeRows label={t("advanced.structure.prefix")} items={prefixes} />
        <MorphemeRows label={t("advanced.structure.root")} items={roots} />
        <MorphemeRows label={t("advanced.structure.suffix")} items={suffixes} />
      </div>
      {logic && <p>{logic}</p>}
    </div>
  );
}
