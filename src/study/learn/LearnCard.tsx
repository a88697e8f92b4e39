import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { getWordFrequencyBadge } from "@/words/api/frequency";
import { PronunciationButton } from "@/words/audio/PronunciationButton";
import { LearnSensePreview } from "./LearnSensePreview";

interface LearnCardProps {
  card: LearnQueueCard;
  /** A leaving card fades upwards and takes no presses. */
  isLeaving: boolean;
}

export function LearnCard({ card, isLeaving }: LearnCardProps) {
  const { locale } = useI18n();
  const frequency = getWordFrequencyBadge(card.bnc, card.frq, locale);
  const text = card.word ?? "";

  return (
    <Card
      className={cn(
        "relative flex-1 gap-0 px-5 transition-[opacity,translate,box-shadow] duration-300 md:px-8",
        "starting:translate-y-5 starting:opacity-0",
        isLeaving ? "pointer-events-none -translate-y-5 opacity-0" : "hover:shadow-md",
      )}
    >
      <div className="flex flex-1 flex-col items-center justify-center gap-4 py-5 text-center md:py-10">
        <h2
          className={cn(
            "max-w-full font-word leading-tight font-semibold tracking-tight wrap-anywhere md:text-6xl",
            // "recommendation" would lose its last letter to a second line.
            text.length > 11 ? "text-4xl" : "text-5xl",
          )}
        >
          {/* The link covers the whole card, so that a press anywhere opens the word. */}
          <Link
            to={`/words/${encodeURIComponent(card.id)}`}
            className="underline decoration-primary/30 decoration-2 underline-offset-8 after:absolute after:inset-0 after:rounded-2xl"
          >
            {text}
          </Link>
        </h2>
        <div className="flex flex-wrap items-center justify-center gap-x-2 gap-y-2">
          <span className="relative">
            <PronunciationButton wordText={text} wordId={card.id} word={card} />
          </span>
          {card.phonetic && <span className="text-muted-foreground">{card.phonetic}</span>}
          {frequency && (
            <Badge className={cn("ml-1", frequency.className)}>{frequency.label}</Badge>
          )}
        </div>
      </div>
      <div className="border-t border-border pt-5">
        <LearnSensePreview word={card} />
      </div>
    </Card>
  );
}
