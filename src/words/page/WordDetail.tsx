import { useQueryClient } from "@tanstack/react-query";
import { Suspense, useEffect, useState } from "react";
import { useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole, isAdministrator } from "@/session/roles";
import { Card } from "@/ui/Card";
import { Parts } from "@/ui/ErrorBoundary";
import { lazyPart } from "@/ui/lazyPart";
import { TabPanel } from "@/ui/Tabs";
import { useWordTabAccess, type WordTab } from "../access/useWordTabAccess";
import { WordTabs } from "../access/WordTabs";
import { isModuleKey } from "../api/feedback";
import type { WordV2 } from "../api/records";
import { asRecord } from "../api/wordDetails";
import { wordQuery } from "../api/wordService";
import { dropAwaitedSound } from "../audio/playSound";
import { AdvancedTab } from "../content/AdvancedTab";
import { WordDiscussionPanel } from "../discussion/WordDiscussionPanel";
import { ModuleToolbar } from "../feedback/ModuleToolbar";
import { WordHeader } from "./WordHeader";
import { WordSenseList } from "./WordSenseList";

const ModuleEditDialog = lazyPart(
  async () => (await import("../editor/ModuleEditDialog")).ModuleEditDialog,
);

/** The module that the page was opened to edit. */
function useModuleEntry(): string | null {
  const { user } = useAuth();
  const { editModule } = asRecord(useLocation().state);
  // History entries outlive a change of user.
  return isAdministrator(user) && isModuleKey(editModule) ? editModule : null;
}

export function WordDetail({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { user } = useAuth();
  const queryClient = useQueryClient();
  const access = useWordTabAccess(t("wordDetail.upsell.advancedLearning"));
  const [tab, setTab] = useState<WordTab>("meanings");
  const [editedModule, setEditedModule] = useState<string | null>(null);

  const entry = useModuleEntry();
  const [seenEntry, setSeenEntry] = useState<string | null>(null);
  if (entry !== seenEntry) {
    setSeenEntry(entry);
    if (entry) {
      setTab(entry === "senses" ? "meanings" : "advanced");
      setEditedModule(entry);
    }
  }

  useLearningActivity({
    activityType: "word_detail",
    sourceRef: word.id,
    enabled: tab !== "discussion",
  });

  useEffect(() => dropAwaitedSound, []);

  const isAdmin = hasAdminRole(user);
  const toolbar = { wordId: word.id, wordText: word.word ?? "", isAdmin };
  const keepScript = (audio_script: string) =>
    queryClient.setQueryData(
      wordQuery(word.id).queryKey,
      (cached) => cached && { ...cached, audio_script },
    );

  return (
    <Parts>
      <WordHeader word={word} isAdmin={isAdmin} />
      <WordTabs tab={tab} onTabChange={setTab} access={access}>
        <TabPanel value="meanings">
          <WordSenseList
            word={word}
            toolbar={
              <ModuleToolbar
                {...toolbar}
                module="核心含义"
                onEdit={() => setEditedModule("senses")}
              />
            }
          />
        </TabPanel>
        <TabPanel value="advanced">
          <AdvancedTab
            word={word}
            wordId={word.id}
            isAdmin={isAdmin}
            canUseAdvancedAudio={access.canUseAdvancedAudio}
            onScriptUpdate={keepScript}
            onEditModule={setEditedModule}
          />
        </TabPanel>
        <TabPanel value="discussion">
          {/* An opened composer comes to lie above the page's floating button. */}
          <Card className="gap-2 px-5 pb-2 md:px-8 md:pb-2 [&_form]:scroll-mb-[calc(var(--foot)+5rem)]">
            {access.canDiscuss ? (
              <>
                <WordDiscussionPanel {...toolbar} />
                <ModuleToolbar {...toolbar} module="讨论区" />
              </>
            ) : (
              <p className="py-10 text-center text-muted-foreground">
                {t("review.detail.discussionLocked")}
              </p>
            )}
          </Card>
        </TabPanel>
      </WordTabs>
      {editedModule && (
        <Suspense>
          <ModuleEditDialog
            key={editedModule}
            word={word}
            moduleKey={editedModule}
            onClose={() => setEditedModule(null)}
          />
        </Suspense>
      )}
    </Parts>
  );
}
