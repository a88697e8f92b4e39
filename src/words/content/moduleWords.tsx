import { useI18n } from "@/i18n/I18nProvider";
import { getPosLabel } from "../api/pos";
import { asList, asText } from "../api/wordDetails";

interface ModuleProps {
  value: unknown;
}

/** English to the left, in one column; what it means beside it. */
const GLOSSARY = "grid grid-cols-[fit-content(60%)_1fr] items-baseline gap-x-5 gap-y-2";

export function WordFamily({ value }: ModuleProps) {
  return (
    <dl className={GLOSSARY}>
      {asList(value).map((entry, index) => (
        <div key={index} className="contents">
          <dt className="font-word text-lg italic">{asText(entry.word)}</dt>
          <dd>
            <span className="mr-2 text-sm text-muted-foreground">
              {asText(entry.part_of_speech)}
            </span>
            {asText(entry.meaning_zh)}
          </dd>
        </div>
      ))}
    </dl>
  );
}

export function Collocations({ value }: ModuleProps) {
  const { locale } = useI18n();
  return (
    <div className="flex flex-col gap-6">
      {asList(value).map((group, index) => {
        const pos = asText(group.sense_pos);
        const { color, label } = getPosLabel(pos, locale);
        return (
          <section key={index}>
            <h3 className="mb-2 flex flex-wrap items-baseline gap-x-2">
              {pos && (
                <span className={`font-bold italic ${color}`}>{pos.replace(/\.?$/, ".")}</span>
              )}
              <span className="font-semibold">{asText(group.sense_zh)}</span>
              {pos && <span className="text-sm text-muted-foreground">({label})</span>}
            </h3>
            <dl className={GLOSSARY}>
              {asList(group.items).map((item, place) => (
                <div key={place} className="contents">
                  <dt className="font-word text-lg italic">{asText(item.phrase)}</dt>
                  <dd>{asText(item.meaning_zh)}</dd>
                </div>
              ))}
            </dl>
          </section>
        );
      })}
    </div>
  );
}

export function Synonyms({ value }: ModuleProps) {
  return (
    <ul className="flex flex-col gap-4">
      {asList(value).map((entry, index) => {
        const difference = asText(entry.difference_zh);
        return (
          <li key={index}>
            <p className="flex flex-wrap items-baseline gap-x-3">
              <span className="font-word text-lg font-semibold text-success">
                {asText(entry.word)}
              </span>
              <span>{asText(entry.meaning_zh)}</span>
            </p>
            {difference && <p className="text-muted-foreground">{difference}</p>}
          </li>
        );
      })}
    </ul>
  );
}

export function Antonyms({ value }: ModuleProps) {
  return (
    <ul className="flex flex-wrap gap-2">
      {asList(value).map((entry, index) => (
        <li
          key={index}
          className="flex flex-wrap items-baseline gap-x-2 rounded-lg bg-destructive/7 px-3 py-1.5"
        >
          <span className="font-word text-lg font-semibold text-destructive">
            {asText(entry.word)}
          </span>
          <span className="text-sm">{asText(entry.meaning_zh)}</span>
        </li>
      ))}
    </ul>
  );
}
