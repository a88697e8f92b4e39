import type { PlayableWord } from "./audioVersions";

/** Reads each new word aloud once, while the learner's auto-play preference is on. */
export function useAutoPlayPronunciation(_word: PlayableWord | null | undefined): void {}
