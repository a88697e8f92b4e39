import { useQueryClient } from "@tanstack/react-query";
import { Volume2 } from "lucide-react";
import { toast } from "sonner";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import { PLAYBACK_FAILED_MESSAGE } from "./audioErrors";
import { playWordAudio } from "./audioService";
import type { PlayableWord } from "./audioVersions";
import { SoundButton } from "./SoundButton";

export interface PronunciationButtonProps {
  wordText: string;
  wordId: string;
  /** The whole record, when there is one: it may know its sound already. */
  word?: PlayableWord | null;
  className?: string;
}

export function PronunciationButton({
  wordText,
  wordId,
  word,
  className,
}: PronunciationButtonProps) {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const play = async () => {
    const result = await playWordAudio(word ?? { id: wordId, word: wordText }, {
      onError: () => toast.error(PLAYBACK_FAILED_MESSAGE),
    });
    // The word now has a sound that the record on screen does not know.
    if (result && !result.cached && wordId) {
      void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.word(wordId) });
    }
  };
  return (
    <SoundButton label={t("audio.playPronunciationTooltip")} onPress={play} className={className}>
      <Volume2 />
    </SoundButton>
  );
}
