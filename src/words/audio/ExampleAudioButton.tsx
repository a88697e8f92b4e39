export interface ExampleAudioButtonProps {
  /** The sentence to read aloud. */
  text: string;
  wordId: string;
  canUseAdvancedAudio?: boolean;
}

export function ExampleAudioButton(_props: ExampleAudioButtonProps) {
  return null;
}
