import { useMemo, useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipCapabilities } from "@/session/capabilities";
import { hasAdminRole } from "@/session/roles";
import { useUpsell } from "@/session/useUpsell";
import { Button } from "@/ui/Button";
import { Sheet } from "@/ui/Sheet";
import { TabPanel, Tabs } from "@/ui/Tabs";
import type { WordV2 } from "@/words/api/records";
import { groupSensesByPos } from "@/words/api/senseGroups";
import { AdvancedTab } from "@/words/content/AdvancedTab";
import { WordDetailContent } from "@/words/content/WordDetailContent";
import { WordDiscussionPanel } from "@/words/discussion/WordDiscussionPanel";
import { useWordSenses } from "@/words/senses/useWordSenses";
import { MissedSensePicker } from "./MissedSensePicker";
import { readMissedSenses, toggleSense } from "./missedSenses";
import type { MissedSenses } from "./reviewItem";

type SheetTab = "meanings" | "advanced" | "discussion";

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
  const capabilities = useMembershipCapabilities();
  const { showUpsell, upsellDialog } = useUpsell();
  const [chosenTab, setChosenTab] = useState<SheetTab | null>(null);
  const [markedIds, setMarkedIds] = useState<readonly string[]>([]);
  const wordSenses = useWordSenses(word);
  const groups = useMemo(
    () => groupSensesByPos(wordSenses.senses, word),
    [wordSenses.senses, word],
  );

  const canAdvanced = capabilities.can("can_access_advanced_tab");
  const canDiscuss = isAdmin || capabilities.can("can_access_discussion");
  const canUseAdvancedAudio = capabilities.can("can_use_advanced_audio");
  // The capabilities may arrive after the sheet has opened.
  const tab = chosenTab ?? (canAdvanced ? defaultTab : "meanings");

  const chooseTab = (next: SheetTab) => {
    if (next === "advanced" && !canAdvanced) {
      showUpsell(t("review.detail.advancedLocked"));
    } else if (next === "discussion" && !canDiscuss) {
      if (capabilities.isSuccess) {
        showUpsell(t("review.detail.discussionLocked"));
      } else if (capabilities.isError) {
        toast.error(t("review.detail.permissionLoadFailed"), {
          action: { label: t("common.retry"), onClick: () => void capabilities.refetch() },
        });
      } else {
        toast(t("review.detail.checkingPermission"));
      }
    } else {
      setChosenTab(next);
    }
  };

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
          onClick={() => onNext(readMissedSenses(groups, markedIds))}
        >
          {t("review.detail.nextWord")}
        </Button>
      }
    >
      <Tabs
        value={tab}
        onValueChange={chooseTab}
        items={[
          { value: "meanings", label: t("wordDetail.tabs.meanings") },
          { value: "advanced", label: t("wordDetail.tabs.advanced") },
          { value: "discussion", label: t("wordDetail.tabs.discussion") },
        ]}
      >
        <TabPanel value="meanings">
          <WordDetailContent word={word} canUseAdvancedAudio={canUseAdvancedAudio}>
            <MissedSensePicker
              groups={groups}
              isLoading={
                wordSenses.isProvisional && (wordSenses.isLoading || wordSenses.isGenerating)
              }
              selectable={showMeaningPicker}
              markedIds={markedIds}
              onToggle={(id) => setMarkedIds((ids) => toggleSense(ids, id))}
            />
          </WordDetailContent>
        </TabPanel>
        <TabPanel value="advanced">
          <AdvancedTab
            word={word}
            wordId={word.id}
            isAdmin={false}
            canUseAdvancedAudio={canUseAdvancedAudio}
          />
        </TabPanel>
        <TabPanel value="discussion">
          <WordDiscussionPanel wordId={word.id} wordText={word.word ?? ""} isAdmin={isAdmin} />
        </TabPanel>
      </Tabs>
      {upsellDialog}
    </Sheet>
  );
}
