import { useEffect, useRef } from "react";
import { useAutoPlayAudio } from "@/session/autoPlay";
import { playWordAudio } from "./audioService";
import type { PlayableWord } from "./audioVersions";
import { dropAwaitedSound } from "./playSound";

/** Reads each new word aloud once, while the learner's auto-play preference is on. */
export function useAutoPlayPronunciation(word: PlayableWord | null | undefined): void {
  const isOn = useAutoPlayAudio();
  const lastId = useRef<string | null>(null);

  useEffect(() => {
    if (!word?.id || word.id === lastId.current) return;
    lastId.current = word.id;
    if (isOn) void playWordAudio(word);
    // Heard now, the word before would pass for this one.
    else dropAwaitedSound();
  }, [isOn, word]);
}
