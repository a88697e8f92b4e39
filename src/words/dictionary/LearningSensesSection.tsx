import { useI18n } from "@/i18n/I18nProvider";
import type { WordSense, WordV2 } from "../api/records";
import { groupDictionarySensesByPos } from "../api/senseGroups";
import { useWordSenses } from "../senses/useWordSenses";
import { SenseColumns } from "./SenseColumns";
import { SourceNotice } from "./SourceNotice";

/** This card stands for what is stored; the next one has the dictionary's text. */
const noProvisionalSenses = (): WordSense[] => [];

export function LearningSensesSection({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { senses, isLoading, isGenerating, isError, refetch } = useWordSenses(
    word,
    noProvisionalSenses,
  );
  const groups = groupDictionarySensesByPos(senses, word);

  if (groups.length > 0) return <SenseColumns groups={groups} />;
  if (isLoading) return <SourceNotice busy>{t("dictionaryDetail.wordSense.loading")}</SourceNotice>;
  if (isError) {
    return (
      <SourceNotice onRetry={refetch}>{t("dictionaryDetail.wordSense.loadFailed")}</SourceNotice>
    );
  }
  return <SourceNotice busy={isGenerating}>{t("dictionaryDetail.wordSense.empty")}</SourceNotice>;
}
