import { ArrowLeft, GraduationCap } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card } from "@/ui/Card";
import { getWordFrequencyBadge } from "../api/frequency";
import type { WordV2 } from "../api/records";
import { PronunciationButton } from "../audio/PronunciationButton";
import { WordActions } from "../header/WordActions";
import { posShares } from "./posShares";

export function DictionaryWordHeader({ word }: { word: WordV2 }) {
  const { t, locale } = useI18n();
  const frequency = getWordFrequencyBadge(word.bnc, word.frq, locale);

  return (
    <Card className="gap-1 pt-3 md:gap-2 md:pt-4">
      <div className="px-3 md:px-4">
        <Button asChild variant="ghost" size="sm" className="text-muted-foreground">
          <Link to="/dictionary" state="last search">
            <ArrowLeft aria-hidden />
            {t("dictionaryDetail.backToDictionary")}
          </Link>
        </Button>
      </div>
      <div className="flex flex-wrap items-end justify-between gap-x-6 gap-y-4 px-5 md:px-6">
        <div className="min-w-0">
          <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
            <h1 className="min-w-0 font-word text-4xl font-semibold">{word.word}</h1>
            <div className="-ml-2.5 flex items-center gap-1">
              <PronunciationButton wordText={word.word ?? ""} wordId={word.id} word={word} />
              <WordActions word={word} />
            </div>
          </div>
          <div className="mt-2 flex flex-wrap items-center gap-x-3 gap-y-1.5 text-sm text-muted-foreground">
            {word.phonetic && <span className="font-mono text-base">{word.phonetic}</span>}
            {frequency && <Badge className={frequency.className}>{frequency.label}</Badge>}
            {word.pos && <span>{posShares(word.pos)}</span>}
          </div>
        </div>
        <Button asChild variant="outline" className="w-full sm:w-auto">
          <Link to={`/words/${encodeURIComponent(word.id)}`}>
            <GraduationCap aria-hidden />
            {t("dictionaryDetail.viewLearningDetail")}
          </Link>
        </Button>
      </div>
    </Card>
  );
}
