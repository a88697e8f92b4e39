import { useMemo, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole } from "@/session/roles";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { Sheet } from "@/ui/Sheet";
import { TabPanel } from "@/ui/Tabs";
import { useWordTabAccess, type WordTab } from "@/words/access/useWordTabAccess";
import { WordTabs } from "@/words/access/WordTabs";
import type { WordV2 } from "@/words/api/records";
import { groupSensesByPos } from "@/words/api/senseGroups";
import { AdvancedTab } from "@/words/content/AdvancedTab";
import { WordDetailContent } from "@/words/content/WordDetailContent";
import { WordDiscussionPanel } from "@/words/discussion/WordDiscussionPanel";
import { useWordSenses } from "@/words/senses/useWordSenses";
import { MissedSensePicker } from "./MissedSensePicker";
import { readMissedSenses, toggleSense } from "./missedSenses";
import type { MissedSenses } from "./reviewItem";

/** For a membership that ends while its tab is open. */
const Locked = ({ children }: { children: string }) => (
  <p className="py-10 text-center text-muted-foreground">{children}</p>
);

interface ReviewWordDetailSheetProps {
  open: boolean;
  word: WordV2;
  defaultTab: "meanings" | "advanced";
  /** Whether senses can be marked as not mastered. */
  showMeaningPicker: boolean;
  onNext: (missed: MissedSenses) => void;
  onClose: () => void;
}

export function ReviewWordDetailSheet(props: ReviewWordDetailSheetProps) {
  const { open, word, defaultTab, showMeaningPicker, onNext, onClose } = props;
  const { t } = useI18n();
  const isAdmin = hasAdminRole(useAuth().user);
  const access = useWordTabAccess(t("review.detail.advancedLocked"));
  const [chosenTab, setChosenTab] = useState<WordTab | null>(null);
  const [markedIds, setMarkedIds] = useState<readonly string[]>([]);
  const { senses, isProvisional, isLoading, isGenerating } = useWordSenses(word);
  const latest = useMemo(() => groupSensesByPos(senses, word), [senses, word]);
  // What was marked stays, though stored senses take the place of provisional ones meanwhile.
  const [markedGroups, setMarkedGroups] = useState<typeof latest | null>(null);
  const groups = markedGroups ?? latest;
  // What the learner may see can arrive after the sheet has opened.
  const tab = chosenTab ?? (access.canAdvanced ? defaultTab : "meanings");
  const { canUseAdvancedAudio } = access;

  return (
    <Sheet
      tall
      open={open}
      onOpenChange={(isOpen) => !isOpen && onClose()}
      title={<span className="font-word text-2xl leading-tight">{word.word}</span>}
      footer={
        <Button
          size="lg"
          className="w-full"
          onClick={singly(() => onNext(readMissedSenses(groups, markedIds)), IMPATIENT_PRESS_MS)}
        >
          {t("review.detail.nextWord")}
        </Button>
      }
    >
      <WordTabs tab={tab} onTabChange={setChosenTab} access={access}>
        <TabPanel value="meanings">
          <WordDetailContent word={word} canUseAdvancedAudio={canUseAdvancedAudio}>
            <MissedSensePicker
              groups={groups}
              isLoading={isProvisional && (isLoading || isGenerating)}
              selectable={showMeaningPicker}
              markedIds={markedIds}
              onToggle={(id) => {
                setMarkedGroups(groups);
                setMarkedIds((ids) => toggleSense(ids, id));
              }}
            />
          </WordDetailContent>
        </TabPanel>
        <TabPanel value="advanced">
          {access.canAdvanced ? (
            <AdvancedTab
              word={word}
              wordId={word.id}
              isAdmin={false}
              canUseAdvancedAudio={canUseAdvancedAudio}
            />
          ) : (
            <Locked>{t("review.detail.advancedLocked")}</Locked>
          )}
        </TabPanel>
        <TabPanel value="discussion">
          {access.canDiscuss ? (
            <WordDiscussionPanel wordId={word.id} wordText={word.word ?? ""} isAdmin={isAdmin} />
          ) : (
            <Locked>{t("review.detail.discussionLocked")}</Locked>
          )}
        </TabPanel>
      </WordTabs>
    </Sheet>
  );
}
