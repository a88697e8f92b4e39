import { useI18n } from "@/i18n/I18nProvider";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { buildPreviewSenses } from "@/words/api/provisionalSenses";
import { groupWordSensesByPos } from "@/words/api/senseGroups";
import { SenseGroupList } from "@/words/senses/SenseGroupList";
import { useWordSenses } from "@/words/senses/useWordSenses";

/** The word's meanings; those of the dictionary as long as its own senses tell none. */
export function LearnSensePreview({ word }: { word: LearnQueueCard }) {
  const { t } = useI18n();
  const { senses } = useWordSenses(word, buildPreviewSenses);
  const own = groupWordSensesByPos(senses, word);
  const groups = own.length > 0 ? own : groupWordSensesByPos(buildPreviewSenses(word), word);

  if (groups.length === 0) {
    return <p className="text-sm text-muted-foreground italic">{t("learn.noMeaningsYet")}</p>;
  }
  return <SenseGroupList groups={groups} />;
}
