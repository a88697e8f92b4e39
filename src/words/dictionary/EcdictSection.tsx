import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Disclosure } from "@/ui/Disclosure";
import { groupEcdictItemsByPos } from "../api/ecdict";
import { frequencyRankFromPercent } from "../api/frequency";
import { sortPosGroups } from "../api/pos";
import type { WordV2 } from "../api/records";
import { parseTranslation, splitMeanings } from "../api/translation";
import { readWordDetails } from "../api/wordDetails";
import { ContentNotice } from "../kit/ContentNotice";
import { SenseColumns } from "../senses/SenseColumns";
import { parseEcdictExchange } from "./wordForms";

/** The dictionary data stored with the word. */
export function EcdictSection({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const forms = parseEcdictExchange(word.exchange, t);
  if (!word.translation && !word.definition && forms.length === 0) {
    return <ContentNotice>{t("dictionaryDetail.ecdict.empty")}</ContentNotice>;
  }
  return (
    <div className="divide-y divide-border [&>*]:py-5 [&>*:first-child]:pt-0 [&>*:last-child]:pb-0">
      {word.translation && (
        <Block title={t("dictionaryDetail.ecdict.chineseDefinitionTitle")}>
          <EcdictSenseChips word={word} />
          <Disclosure
            title={t("dictionaryDetail.ecdict.viewRaw")}
            className="mt-3 rounded-xl bg-muted/60 px-4 text-sm"
          >
            <p lang="zh" className="whitespace-pre-line text-muted-foreground">
              {word.translation}
            </p>
          </Disclosure>
        </Block>
      )}
      {word.definition && (
        <Block title={t("dictionaryDetail.ecdict.englishDefinitionTitle")}>
          <p lang="en" className="whitespace-pre-line">
            {word.definition}
          </p>
        </Block>
      )}
      {forms.length > 0 && (
        <Block title={t("dictionaryDetail.ecdict.wordFormsTitle")}>
          <ul className="flex flex-wrap gap-2">
            {forms.map(({ label, value }) => (
              <li key={`${label} ${value}`} className="max-w-full">
                <Badge className="text-sm whitespace-normal">
                  {label} · {value}
                </Badge>
              </li>
            ))}
          </ul>
        </Block>
      )}
      <Metrics word={word} />
    </div>
  );
}

function Block({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3 className="mb-2.5 font-medium">{title}</h3>
      {children}
    </section>
  );
}

function EcdictSenseChips({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { meanings } = readWordDetails(word);
  // One stored meaning may hold what the translation counts as several, such as "光；灯".
  const percents = new Map(
    meanings.flatMap(({ translation_zh, usage_percent }) =>
      splitMeanings(translation_zh).map((text) => [text, usage_percent ?? 0] as const),
    ),
  );
  const items = parseTranslation(word.translation, word.pos, "keep");
  const groups = sortPosGroups(groupEcdictItemsByPos(items, percents), word).map((group) => ({
    pos: group.pos,
    senses: group.items.map(({ text, usagePercent }) => ({
      meaning_cn: text,
      // Beside meanings whose share is known, one without a share is a rare one.
      frequency_rank: percents.size > 0 ? frequencyRankFromPercent(usagePercent ?? 0) : 3,
    })),
  }));
  if (groups.length === 0) return <ContentNotice>{t("wordDetail.senses.empty")}</ContentNotice>;
  return <SenseColumns groups={groups} />;
}

function Metrics({ word }: { word: WordV2 }) {
  const figures = [
    ["Collins", word.collins],
    ["Oxford", word.oxford],
    ["BNC", word.bnc],
    ["FRQ", word.frq],
  ] as const;
  const known = figures.filter(([, value]) => value !== null && value !== undefined);
  if (known.length === 0 && !word.tag) return null;
  return (
    <p className="flex flex-wrap gap-x-4 gap-y-1 text-sm text-muted-foreground tabular-nums">
      {known.map(([name, value]) => (
        <span key={name}>
          {name} {value}
        </span>
      ))}
      {word.tag && <span>{word.tag}</span>}
    </p>
  );
}
