import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Card } from "@/ui/Card";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import type { WordV2 } from "../api/records";
import { groupWordSensesByPos } from "../api/senseGroups";
import { ContentNotice } from "../kit/ContentNotice";
import { SenseColumns } from "../senses/SenseColumns";
import { useWordSenses, type WordSensesState } from "../senses/useWordSenses";
import { SenseLevelLegend } from "./SenseLevelLegend";

interface WordSenseListProps {
  word: WordV2;
  toolbar: ReactNode;
}

/** The word's core meanings; until there are stored ones, what the dictionary knows. */
export function WordSenseList({ word, toolbar }: WordSenseListProps) {
  const { t } = useI18n();
  const state = useWordSenses(word);
  const { senses, isProvisional, isLoading } = state;
  // Provisional meanings that give way a moment later would only flicker.
  const groups = isProvisional && isLoading ? [] : groupWordSensesByPos(senses, word);

  return (
    <Card className="relative px-5 md:px-8">
      <h2 className="sr-only">{t("wordDetail.tabs.meanings")}</h2>
      {groups.length > 0 ? <SenseColumns groups={groups} /> : <NoSenses state={state} />}
      {!isProvisional && groups.length > 0 && (
        <SenseLevelLegend senses={groups.flatMap((group) => group.senses)} />
      )}
      {/* At the top: the foot of this card is where phones have the page's floating button. */}
      <div className="absolute top-2 right-5 md:right-8">{toolbar}</div>
    </Card>
  );
}

function NoSenses({ state }: { state: WordSensesState }) {
  const { t } = useI18n();
  if (state.isError) {
    return (
      // Clear of the toolbar in the corner.
      <LoadErrorNotice className="mt-8" busy={state.isFetching} onRetry={state.refetch}>
        {t("dictionaryDetail.wordSense.loadFailed")}
      </LoadErrorNotice>
    );
  }
  const isBusy = state.isLoading || state.isGenerating;
  return (
    <ContentNotice className="py-8" busy={isBusy}>
      {t(isBusy ? "wordDetail.senses.loadingMeanings" : "wordDetail.senses.empty")}
    </ContentNotice>
  );
}
