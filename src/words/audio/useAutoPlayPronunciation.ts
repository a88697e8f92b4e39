import { useEffect, useRef } from "react";
import { useAutoPlayAudio } from "@/session/autoPlay";
import { playWordAudio } from "./audioService";
import type { PlayableWord } from "./audioVersions";

/** Reads each new word aloud once, while the learner's auto-play preference is on. */
export function useAutoPlayPronunciation(word: PlayableWord | null | undefined): void {
  const isOn = useAutoPlayAudio();
  const lastPlayedId = useRef<string | null>(null);

  useEffect(() => {
    if (!isOn || !word?.id || word.id === lastPlayedId.current) return;
    lastPlayedId.current = word.id;
    void playWordAudio(word);
  }, [isOn, word]);
}
