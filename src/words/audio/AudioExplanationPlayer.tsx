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

export function AudioExplanationPlayer(_props: AudioExplanationPlayerProps) {
  return null;
}
