import type { MessageKey } from "@/i18n/translate";

const PHONEME_GUIDE_MAX_ACCURACY = 75;

const GUIDED_SOUNDS = ["s", "z", "k", "g", "t", "d", "p", "b", "f", "v"] as const;

/** How to form a sound that went wrong; null for one that went well, or needs no words. */
export function phonemeGuide(
  phoneme: string,
  accuracy: number,
): { title: MessageKey; description: MessageKey } | null {
  const sound = GUIDED_SOUNDS.find((guided) => guided === phoneme);
  if (!sound || accuracy >= PHONEME_GUIDE_MAX_ACCURACY) return null;
  return {
    title: `voice.phonemeGuide.${sound}.title`,
    description: `voice.phonemeGuide.${sound}.description`,
  };
}
