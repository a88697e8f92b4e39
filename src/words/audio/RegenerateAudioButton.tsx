import type { PlayableWord } from "./audioVersions";

export interface RegenerateAudioButtonProps {
  word: PlayableWord;
  wordId: string;
}

export function RegenerateAudioButton(_props: RegenerateAudioButtonProps) {
  return null;
}
