import type { PlayableWord } from "./audioVersions";

export interface PronunciationButtonProps {
  wordText: string;
  wordId: string;
  /** The whole record, when there is one: it may know its sound already. */
  word?: PlayableWord | null;
}

export function PronunciationButton(_props: PronunciationButtonProps) {
  return null;
}
