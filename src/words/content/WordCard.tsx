import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { getUsFrequencyBand } from "../api/frequency";
import type { WordV2 } from "../api/records";
import { readWordDetails } from "../api/wordDetails";
import { PronunciationButton } from "../audio/PronunciationButton";
import { DifficultyBadge } from "../kit/DifficultyBadge";

/** As large as a phone can show the word in one line, beside its sound. */
function phoneSize({ length }: string): string {
  if (length > 14) return "text-2xl";
  return length > 10 ? "text-3xl" : "text-4xl";
}

export function WordCard({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const text = word.word ?? "";
  const { phonetic, difficulty, tags, usFrequencyRank } = readWordDetails(word);
  const band = getUsFrequencyBand(usFrequencyRank);

  return (
    <Card className="gap-4 px-5 md:px-6">
      <div>
        <div className="flex items-center gap-2">
          <h2
            className={cn(
              "min-w-0 font-word font-semibold capitalize md:text-4xl",
              phoneSize(text),
            )}
          >
            {text}
          </h2>
          <PronunciationButton wordText={text} wordId={word.id} word={word} />
        </div>
        {(phonetic || band || difficulty) && (
          <p className="mt-1 flex flex-wrap items-center gap-x-3 gap-y-1.5">
            {phonetic && <span className="font-mono text-muted-foreground">{phonetic}</span>}
            {band && (
              <Badge variant="muted" className="tabular-nums">
                #{usFrequencyRank?.toLocaleString()} · {t(`frequency.${band}`)}
              </Badge>
            )}
            {difficulty && (
              <span className="md:ml-auto">
                <DifficultyBadge difficulty={difficulty} />
              </span>
            )}
          </p>
        )}
      </div>
      {tags.length > 0 && (
        <ul className="flex flex-wrap gap-2 border-t border-border pt-4">
          {tags.map((tag) => (
            <li key={tag}>
              <Badge>{tag}</Badge>
            </li>
          ))}
        </ul>
      )}
    </Card>
  );
}
