import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import type { WordV2 } from "../api/records";
import { groupDictionarySensesByPos } from "../api/senseGroups";
import { wordSensesQuery } from "../api/wordSenseService";
import { ContentNotice } from "../kit/ContentNotice";
import { SenseColumns } from "../senses/SenseColumns";

/** Shows what is stored. Only learning a word has its missing senses made: each costs an AI call. */
export function LearningSensesSection({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { data, isPending, isError, isFetching, refetch } = useQuery(wordSensesQuery(word));
  const groups = groupDictionarySensesByPos(data, word);

  if (groups.length > 0) return <SenseColumns groups={groups} />;
  if (isPending) {
    return <ContentNotice busy>{t("dictionaryDetail.wordSense.loading")}</ContentNotice>;
  }
  if (isError) {
    return (
      <ContentNotice busy={isFetching} onRetry={() => void refetch()}>
        {t("dictionaryDetail.wordSense.loadFailed")}
      </ContentNotice>
    );
  }
  return <ContentNotice>{t("dictionaryDetail.wordSense.empty")}</ContentNotice>;
}
