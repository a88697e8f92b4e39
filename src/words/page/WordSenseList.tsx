import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Card } from "@/ui/Card";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Spinner } from "@/ui/Spinner";
import type { WordV2 } from "../api/records";
import { groupWordSensesByPos } from "../api/senseGroups";
import { SenseGroupList } from "../senses/SenseGroupList";
import { useWordSenses, type WordSensesState } from "../senses/useWordSenses";
import { SenseLevelLegend } from "./SenseLevelLegend";

interface WordSenseListProps {
  word: WordV2;
  /** Stands at the foot, beside the meaning of the colours. */
  toolbar: ReactNode;
}

/** The word's core meanings; until there are stored ones, what the dictionary knows. */
export function WordSenseList({ word, toolbar }: WordSenseListProps) {
  const state = useWordSenses(word);
  const { senses, isProvisional, isLoading } = state;
  // Provisional meanings that give way a moment later would only flicker.
  const groups = isProvisional && isLoading ? [] : groupWordSensesByPos(senses, word);

  return (
    <Card className="px-5 pb-2 md:px-8 md:pb-2">
      {groups.length > 0 ? (
        <SenseGroupList groups={groups} className="grid gap-x-8 gap-y-6 space-y-0 sm:grid-cols-2" />
      ) : (
        <NoSenses state={state} />
      )}
      <div className="flex items-center justify-between gap-4">
        {!isProvisional && <SenseLevelLegend senses={senses} />}
        <div className="ml-auto">{toolbar}</div>
      </div>
    </Card>
  );
}

function NoSenses({ state }: { state: WordSensesState }) {
  const { t } = useI18n();
  if (state.isError) {
    return (
      <LoadErrorNotice onRetry={state.refetch}>
        {t("dictionaryDetail.wordSense.loadFailed")}
      </LoadErrorNotice>
    );
  }
  const isBusy = state.isLoading || state.isGenerating;
  return (
    <p className="flex items-center justify-center gap-2 py-8 text-muted-foreground">
      {isBusy && <Spinner />}
      {t(isBusy ? "wordDetail.senses.loadingMeanings" : "wordDetail.senses.empty")}
    </p>
  );
}
