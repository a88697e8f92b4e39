import { Volume2 } from "lucide-react";
import { memo, useState } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { ReviewRating } from "@/study/api/reviewSchedule";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { readWordDetails } from "@/words/api/wordDetails";
import { playWordAudio } from "@/words/audio/audioService";
import { useAutoPlayPronunciation } from "@/words/audio/useAutoPlayPronunciation";
import { RatingButtons } from "./RatingButtons";
import type { ReviewItem } from "./reviewItem";

/** In the digit grouping of the browser's own language. */
const rankFormat = new Intl.NumberFormat();

const WordFace = memo(function WordFace({ item: { word } }: { item: ReviewItem }) {
  const { t } = useI18n();
  const { phonetic, usFrequencyRank } = readWordDetails(word);
  const text = word.word ?? "";
  return (
    <div className="flex h-full flex-col items-center justify-center gap-3 px-5 py-6 text-center [@media(max-height:720px)]:py-3">
      <h2
        className={cn(
          "max-w-full font-word leading-tight font-semibold wrap-anywhere",
          text.length > 14 ? "text-3xl md:text-4xl" : "text-5xl md:text-6xl",
        )}
      >
        <Link
          to={`/words/${encodeURIComponent(word.id)}`}
          className="rounded-lg decoration-2 underline-offset-8 hover:underline"
        >
          {text}
        </Link>
      </h2>
      <p className="flex flex-wrap items-baseline justify-center gap-x-4 text-muted-foreground empty:hidden">
        {phonetic && <span className="text-lg">{phonetic}</span>}
        {usFrequencyRank !== null && (
          <span className="text-sm tabular-nums">
            {t("review.frequencyRank")} {rankFormat.format(usFrequencyRank)}
          </span>
        )}
      </p>
      <Button variant="secondary" onClick={() => void playWordAudio(word)}>
        <Volume2 aria-hidden />
        {t("review.audio.listen")}
      </Button>
    </div>
  );
});

interface ReviewWordCardProps {
  item: ReviewItem;
  onRate: (rating: ReviewRating) => void;
}

/** Only the face changes with the word: the buttons stay under the thumb and keep the focus. */
export function ReviewWordCard({ item, onRate }: ReviewWordCardProps) {
  const [faces, setFaces] = useState<{ current: ReviewItem; leaving?: ReviewItem }>({
    current: item,
  });
  if (faces.current !== item) setFaces({ current: item, leaving: faces.current });
  useAutoPlayPronunciation(item.word);

  const shown = faces.leaving ? [faces.leaving, item] : [item];
  return (
    <section className="flex flex-1 flex-col rounded-3xl border border-border bg-card shadow-md">
      <div className="grid flex-1 overflow-hidden rounded-t-3xl">
        {shown.map((face) => {
          const leaves = face !== item;
          return (
            <div
              key={face.word_ref}
              data-word-face
              inert={leaves}
              onTransitionEnd={() => leaves && setFaces({ current: item })}
              className={cn(
                "col-start-1 row-start-1 min-w-0 transition-[opacity,translate] ease-out",
                leaves
                  ? "pointer-events-none -translate-x-6 opacity-0 duration-100"
                  : "duration-150 starting:translate-x-5 starting:opacity-60",
              )}
            >
              <WordFace item={face} />
            </div>
          );
        })}
      </div>
      <RatingButtons onRate={onRate} />
    </section>
  );
}
