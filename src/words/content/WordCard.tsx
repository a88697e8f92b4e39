import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";
import { getUsFrequencyBand } from "../api/frequency";
import type { WordV2 } from "../api/records";
import { readWordDetails } from "../api/wordDetails";
import { PronunciationButton } from "../audio/PronunciationButton";
import { DifficultyBadge } from "../kit/DifficultyBadge";

export function WordCard({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  const { phonetic, difficulty, tags, usFrequencyRank } = readWordDetails(word);
  const band = getUsFrequencyBand(usFrequencyRank);

  return (
    <Card className="gap-4 px-5 md:px-6">
      <div className="flex items-start justify-between gap-4">
        <div className="min-w-0">
          <div className="flex items-center gap-2">
            <h2 className="min-w-0 font-word text-4xl font-semibold capitalize">{word.word}</h2>
            <PronunciationButton wordText={word.word ?? ""} wordId={word.id} word={word} />
          </div>
          {(phonetic || band) && (
            <p className="mt-1 flex flex-wrap items-center gap-x-3 gap-y-1.5">
              {phonetic && <span className="font-mono text-muted-foreground">{phonetic}</span>}
              {band && (
                <Badge variant="muted" className="tabular-nums">
                  #{usFrequencyRank?.toLocaleString()} · {t(`frequency.${band}`)}
                </Badge>
              )}
            </p>
          )}
        </div>
        {difficulty && <DifficultyBadge difficulty={difficulty} />}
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
