import { Volume2 } from "lucide-react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { PLAYBACK_FAILED_MESSAGE, textAudioErrorMessage } from "./audioErrors";
import { playTextAudio } from "./audioService";
import { SoundButton } from "./SoundButton";

export interface ExampleAudioButtonProps {
  /** The sentence to read aloud. */
  text: string;
  wordId: string;
  canUseAdvancedAudio?: boolean;
}

export function ExampleAudioButton({
  text,
  wordId,
  canUseAdvancedAudio = false,
}: ExampleAudioButtonProps) {
  const { t } = useI18n();
  const play = async () => {
    if (!text || !wordId) return;
    if (!canUseAdvancedAudio) {
      toast.error(t("audio.paidOnlyExample"));
      return;
    }
    try {
      await playTextAudio({
        text,
        type: "example",
        metadata: { wordId },
        onError: () => toast.error(PLAYBACK_FAILED_MESSAGE),
      });
    } catch (error) {
      console.error("Example audio playback failed:", error);
      toast.error(textAudioErrorMessage(error, "语音暂时无法生成"));
    }
  };
  return (
    <SoundButton
      label={t("audio.playExampleTooltip")}
      onPress={play}
      className="touch-target size-7 align-middle md:size-7"
    >
      <Volume2 />
    </SoundButton>
  );
}
