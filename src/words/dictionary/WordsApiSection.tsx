import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Loaded } from "@/ui/Loaded";
import { uniqueTruthy } from "../api/ecdict";
import { wordsApiQuery } from "../api/externalDictionary";
import { asList, asRecord, asText, asTexts, type LooseRecord } from "../api/wordDetails";
import { ContentNotice } from "../kit/ContentNotice";

const UNAVAILABLE_TEXTS = {
  unconfigured: "dictionaryDetail.wordsapi.unconfigured",
  not_found: "dictionaryDetail.wordsapi.notFound",
} as const;

const RESULT_LIMIT = 20;
const EXAMPLE_LIMIT = 3;
const TERM_LIMIT = 20;

const TERM_LISTS = [
  ["synonyms", "dictionaryDetail.wordsapi.synonyms"],
  ["antonyms", "dictionaryDetail.wordsapi.antonyms"],
  ["similarTo", "dictionaryDetail.wordsapi.similar"],
  ["typeOf", "dictionaryDetail.wordsapi.typeOf"],
  ["derivation", "dictionaryDetail.wordsapi.derivations"],
] as const;

/** The English entry of an outside service, which may fail without touching the other cards. */
export function WordsApiSection({ word }: { word: string }) {
  const { t } = useI18n();
  const query = useQuery(wordsApiQuery(word));
  // A word without a text is not asked for.
  if (!word) return <ContentNotice>{t("dictionaryDetail.wordsapi.unavailable")}</ContentNotice>;
  return (
    <Loaded
      query={query}
      waiting={<ContentNotice busy>{t("dictionaryDetail.wordsapi.loading")}</ContentNotice>}
      failed={t("dictionaryDetail.wordsapi.connectFailed")}
    >
      {({ status, data, cached }) => {
        if (status === "success" && data) {
          return <WordsApiEntry entry={asRecord(data)} cached={cached === true} />;
        }
        const known = status === "unconfigured" || status === "not_found";
        return (
          <ContentNotice>
            {t(known ? UNAVAILABLE_TEXTS[status] : "dictionaryDetail.wordsapi.unavailable")}
          </ContentNotice>
        );
      }}
    </Loaded>
  );
}

function WordsApiEntry({ entry, cached }: { entry: LooseRecord; cached: boolean }) {
  const { t } = useI18n();
  const results = asList(entry.results).slice(0, RESULT_LIMIT);
  return (
    <div className="divide-y divide-border [&>*]:py-4 [&>*:first-child]:pt-0 [&>*:last-child]:pb-0">
      <Facts entry={entry} cached={cached} />
      {results.length === 0 && (
        <ContentNotice>{t("dictionaryDetail.wordsapi.noDefinitions")}</ContentNotice>
      )}
      {results.map((result, index) => (
        <Result key={index} result={result} />
      ))}
      {TERM_LISTS.map(([field, label]) => (
        <WordsApiTermList
          key={field}
          label={t(label)}
          terms={results.flatMap((result) => asTexts(result[field]))}
        />
      ))}
    </div>
  );
}

function Facts({ entry, cached }: { entry: LooseRecord; cached: boolean }) {
  const { t } = useI18n();
  const pronunciation = asText(asRecord(entry.pronunciation).all) || asText(entry.pronunciation);
  const syllables = asTexts(asRecord(entry.syllables).list).join(" · ");
  const frequency = asText(entry.frequency);
  if (!pronunciation && !syllables && !frequency) return null;

  const facts = [
    [t("dictionaryDetail.wordsapi.pronunciationLabel"), pronunciation],
    [t("dictionaryDetail.wordsapi.syllablesLabel"), syllables],
    [t("dictionaryDetail.wordsapi.frequencyLabel"), frequency],
  ];
  return (
    <p className="flex flex-wrap gap-x-5 gap-y-1 text-sm text-muted-foreground">
      {facts.map(([label, value]) => value && <span key={label}>{`${label} ${value}`}</span>)}
      {cached && <span>{t("dictionaryDetail.wordsapi.cachedLabel")}</span>}
    </p>
  );
}

function Result({ result }: { result: LooseRecord }) {
  const partOfSpeech = asText(result.partOfSpeech);
  return (
    <article lang="en">
      <p className="flex items-baseline gap-2.5">
        {partOfSpeech && <Badge>{partOfSpeech}</Badge>}
        <span>{asText(result.definition)}</span>
      </p>
      {asTexts(result.examples)
        .slice(0, EXAMPLE_LIMIT)
        .map((example) => (
          <p key={example} className="mt-1.5 pl-4 text-muted-foreground italic">
            {example}
          </p>
        ))}
    </article>
  );
}

function WordsApiTermList({ label, terms }: { label: string; terms: string[] }) {
  const shown = uniqueTruthy(terms).slice(0, TERM_LIMIT);
  if (shown.length === 0) return null;
  return (
    <section>
      <h3 className="mb-2 text-sm font-medium">{label}</h3>
      <ul className="flex flex-wrap gap-2">
        {shown.map((term) => (
          <li key={term}>
            <Badge variant="outline" className="text-sm whitespace-normal">
              {term}
            </Badge>
          </li>
        ))}
      </ul>
    </section>
  );
}
