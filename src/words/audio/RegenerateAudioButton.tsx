import { useQueryClient } from "@tanstack/react-query";
import { AudioLines } from "lucide-react";
import { toast } from "sonner";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import { playWordAudio } from "./audioService";
import type { PlayableWord } from "./audioVersions";
import { SoundButton } from "./SoundButton";

export interface RegenerateAudioButtonProps {
  word: PlayableWord;
  wordId: string;
}

/** For administrators. */
export function RegenerateAudioButton({ word, wordId }: RegenerateAudioButtonProps) {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const regenerate = async () => {
    const result = await playWordAudio(word, { forceRegenerate: true });
    if (!result) return;
    void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.word(wordId) });
    toast.success(t("wordDetail.regenerateAudioSuccessToast"));
  };
  return (
    <SoundButton label={t("wordDetail.regenerateAudio")} once onPress={regenerate}>
      <AudioLines />
    </SoundButton>
  );
}
