import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { withData } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import type { WordV2 } from "../api/records";
import { groupWordSensesByPos } from "../api/senseGroups";
import { wordSensesQuery } from "../api/wordSenseService";
import { ContentNotice } from "../kit/ContentNotice";
import { SenseColumns } from "../senses/SenseColumns";

/** Shows what is stored. Only learning a word has its missing senses made: each costs an AI call. */
export function LearningSensesSection({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const query = useQuery(wordSensesQuery(word));
  return (
    <Loaded
      query={withData(query, query.data && groupWordSensesByPos(query.data, word))}
      waiting={
        // About as high as the senses of a common word, so that the cards below stay in place.
        <ContentNotice busy className="min-h-28">
          {t("dictionaryDetail.wordSense.loading")}
        </ContentNotice>
      }
      failed={t("dictionaryDetail.wordSense.loadFailed")}
      empty={<ContentNotice>{t("dictionaryDetail.wordSense.empty")}</ContentNotice>}
    >
      {(groups) => <SenseColumns groups={groups} />}
    </Loaded>
  );
}
