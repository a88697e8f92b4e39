import { AudioLines, Pause, PencilLine, Play, Square } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { getPromptNotConfiguredMessage } from "@/api/textTask";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { IconButton } from "../kit/IconButton";
import { ExplanationScriptEditor } from "./ExplanationScriptEditor";
import {
  EXPLANATION_TASK,
  generateExplanationScript,
  getCurrentScript,
  readStoredScript,
  storeExplanationScript,
  writeFirstScript,
} from "./explanationScripts";
import { PLAYER_LABELS } from "./playerLabels";
import { useExplanationSound } from "./useExplanationSound";

export interface AudioExplanationPlayerProps {
  /** The word's stored script, possibly empty. */
  script: string;
  wordText: string;
  wordId: string;
  isAdmin: boolean;
  /** Gets every script that the player stores. */
  onScriptUpdate?: (script: string) => void;
  canUseAdvancedAudio?: boolean;
}

/** Each word has a player of its own, or the next one would go on with the sound before it. */
export function AudioExplanationPlayer(props: AudioExplanationPlayerProps) {
  return <WordExplanationPlayer key={props.wordId} {...props} />;
}

function WordExplanationPlayer({
  script,
  wordText,
  wordId,
  isAdmin,
  onScriptUpdate,
  canUseAdvancedAudio = false,
}: AudioExplanationPlayerProps) {
  const { t, locale } = useI18n();
  const [isEditing, setIsEditing] = useState(false);

  const writeScript = async (): Promise<string | null> => {
    try {
      return await generateExplanationScript(wordText, wordId);
    } catch (error) {
      console.error("生成讲解文本失败:", error);
      toast.error(
        getPromptNotConfiguredMessage(error, EXPLANATION_TASK) ?? t("audio.generateScriptFailed"),
      );
      return null;
    }
  };
  const storeScript = async (text: string) => {
    await storeExplanationScript(wordId, script, text);
    onScriptUpdate?.(text);
  };
  const sound = useExplanationSound(wordId, async () => {
    const stored = getCurrentScript(wordId, script);
    if (stored.trim()) return stored;
    return writeFirstScript(wordId, async () => {
      // An editor's own text must not be written over.
      const found = await readStoredScript(wordId);
      if (found.trim()) {
        onScriptUpdate?.(found);
        return found;
      }
      const written = await writeScript();
      if (written) await storeScript(written);
      return written;
    });
  });

  if (isEditing) {
    return (
      <ExplanationScriptEditor
        wordId={wordId}
        initialScript={getCurrentScript(wordId, script)}
        onGenerate={writeScript}
        onSave={async (text) => {
          await storeScript(text);
          sound.reset();
        }}
        onClose={() => setIsEditing(false)}
      />
    );
  }

  const edit = () => {
    // The editor takes the place of the controls.
    sound.pause();
    setIsEditing(true);
  };
  const play = () => {
    if (canUseAdvancedAudio) sound.play();
    else toast.error(t("audio.paidOnlyExplanation"));
  };
  const labels = PLAYER_LABELS[locale];
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-2 rounded-xl bg-accent p-3 text-accent-foreground">
      <div className="min-w-40 flex-1">
        <p className="text-sm font-medium">{t("audio.explanationLabel")}</p>
        <p className="text-xs text-muted-foreground">
          {t(sound.isReady ? "audio.readyToPlay" : "audio.tapToPlay")}
        </p>
      </div>
      <div className="flex items-center gap-1">
        <Button
          size="icon"
          className="rounded-full"
          busy={sound.isBusy}
          aria-label={sound.isPlaying ? labels.pause : labels.play}
          onClick={sound.isPlaying ? sound.pause : play}
        >
          {sound.isPlaying ? <Pause /> : <Play />}
        </Button>
        <Button
          variant="ghost"
          size="icon"
          disabled={sound.isBusy}
          aria-label={labels.stop}
          onClick={sound.stop}
        >
          <Square />
        </Button>
        {isAdmin && (
          <>
            <IconButton label={t("audio.editScriptTooltip")} disabled={sound.isBusy} onClick={edit}>
              <PencilLine />
            </IconButton>
            <IconButton
              label={t("audio.regenerateAudioTooltip")}
              once
              disabled={sound.isBusy}
              onClick={sound.regenerate}
            >
              <AudioLines />
            </IconButton>
          </>
        )}
      </div>
    </div>
  );
}
