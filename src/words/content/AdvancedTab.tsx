import { useIsMutating, useQuery } from "@tanstack/react-query";
import { RefreshCw, Sparkles } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { FailedLoads } from "@/ui/Loaded";
import { advancedGenerationFailure, advancedGenerationWrite } from "../api/advancedGeneration";
import { advancedContentQuery } from "../api/advancedService";
import { MODULE_KEY_LABELS, type ModuleLabel } from "../api/feedback";
import type { WordV2 } from "../api/records";
import { AudioExplanationPlayer } from "../audio/AudioExplanationPlayer";
import { ModuleToolbar } from "../feedback/ModuleToolbar";
import { ContentNotice } from "../kit/ContentNotice";
import { ADVANCED_MODULES } from "./advancedModules";
import { ModulePanel } from "./ModulePanel";

export interface AdvancedTabProps {
  word: WordV2;
  wordId: string;
  isAdmin: boolean;
  canUseAdvancedAudio?: boolean;
  onScriptUpdate?: (script: string) => void;
  onEditModule?: (moduleKey: string) => void;
}

export function AdvancedTab({
  word,
  wordId,
  isAdmin,
  canUseAdvancedAudio = false,
  onScriptUpdate,
  onEditModule,
}: AdvancedTabProps) {
  const { t } = useI18n();
  const stored = useQuery(advancedContentQuery(wordId));
  const write = advancedGenerationWrite(word);
  const isGenerating = useIsMutating({ mutationKey: write.mutationKey }) > 0;
  const generation = useAction(write, {
    failed: (error) => advancedGenerationFailure(error, t("advanced.generateFailed")),
    log: "Advanced content generation failed:",
  });
  const content = stored.data?.advanced_content;

  if (stored.isPending) {
    return (
      <ContentNotice busy className="py-16">
        {t("advanced.loading")}
      </ContentNotice>
    );
  }
  // It may well have been written: only reading it has failed.
  if (stored.isLoadingError) return <FailedLoads queries={[stored]} />;
  if (!content) {
    return (
      <EmptyState
        icon={<Sparkles />}
        title={t("advanced.notGenerated")}
        action={
          <Button variant="outline" busy={isGenerating} onClick={() => generation.run("first")}>
            {t("advanced.generate")}
          </Button>
        }
      />
    );
  }

  const toolbar = (module: ModuleLabel, onEdit?: () => void) => (
    <ModuleToolbar
      wordId={wordId}
      wordText={word.word ?? ""}
      module={module}
      isAdmin={isAdmin}
      onEdit={onEdit}
    />
  );
  return (
    <div className="flex flex-col gap-4 md:gap-5">
      {isAdmin && (
        <Button
          variant="outline"
          size="sm"
          className="self-end"
          once
          busy={isGenerating}
          onClick={() => generation.run("another")}
        >
          <RefreshCw aria-hidden />
          {t("advanced.regenerate")}
        </Button>
      )}
      {ADVANCED_MODULES.filter(({ key, hasContent }) => hasContent(content[key])).map(
        ({ key, emoji, label, Content }) => (
          <ModulePanel
            key={key}
            emoji={emoji}
            title={t(MODULE_KEY_LABELS[key])}
            toolbar={toolbar(label, onEditModule && (() => onEditModule(key)))}
          >
            <Content
              value={content[key]}
              wordId={wordId}
              canUseAdvancedAudio={canUseAdvancedAudio}
            />
          </ModulePanel>
        ),
      )}
      <ModulePanel
        emoji="🎙"
        title={t("wordDetail.moduleNames.audioExplanation")}
        toolbar={toolbar("语音讲解")}
      >
        <AudioExplanationPlayer
          script={word.audio_script ?? ""}
          wordText={word.word ?? ""}
          wordId={wordId}
          isAdmin={isAdmin}
          onScriptUpdate={onScriptUpdate}
          canUseAdvancedAudio={canUseAdvancedAudio}
        />
      </ModulePanel>
    </div>
  );
}
