import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Page } from "@/ui/Page";
import { clearLearnSelection, readLearnSelection } from "./learnSelection";
import { LearnSession } from "./LearnSession";
import { LearnVocabularySelector } from "./LearnVocabularySelector";

export default function LearnPage() {
  const { t } = useI18n();
  const [selection, setSelection] = useState(readLearnSelection);
  const [prepared] = useState(() => new Set<string>());

  if (selection) {
    return (
      <LearnSession
        key={selection.vocabularyId}
        selection={selection}
        prepared={prepared}
        onLeave={() => {
          clearLearnSelection();
          setSelection(null);
        }}
      />
    );
  }
  return (
    <Page width="wide" title={t("learn.selector.title")} description={t("learn.selector.subtitle")}>
      <LearnVocabularySelector onChoose={setSelection} />
    </Page>
  );
}
