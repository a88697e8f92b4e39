import { cn } from "@/ui/cn";
import type { TextSegment } from "./alignWords";
import { isScore, scoreColorClass } from "./scores";

/** From here on down the word is underlined as well, for those who do not see it in the colour. */
const WEAK = 60;

const scoreClass = (score: number | null | undefined) =>
  cn(
    scoreColorClass(score),
    isScore(score) && score < WEAK && "underline decoration-2 underline-offset-4",
  );

/** A word in the colour of its score, syllable by syllable where `bySyllable` says so. */
export function ScoredWord({
  segment,
  bySyllable = false,
}: {
  segment: TextSegment;
  bySyllable?: boolean;
}) {
  const { text, word, syllables } = segment;
  if (!bySyllable || syllables.length === 0) {
    return <span className={scoreClass(word?.accuracy)}>{text}</span>;
  }
  return syllables.map((syllable, index) => (
    <span key={index} className={scoreClass(syllable.score)}>
      {syllable.text}
    </span>
  ));
}
