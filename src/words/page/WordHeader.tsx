import { Suspense } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { lazyExtra } from "@/ui/lazyPart";
import { getWordFrequencyBadge } from "../api/frequency";
import type { WordV2 } from "../api/records";
import { readWordDetails } from "../api/wordDetails";
import { PronunciationButton } from "../audio/PronunciationButton";
import { RegenerateAudioButton } from "../audio/RegenerateAudioButton";
import { ModuleToolbar } from "../feedback/ModuleToolbar";
import { WordActions } from "../header/WordActions";
import { DifficultyBadge } from "../kit/DifficultyBadge";
import { RegenerateSensesButton } from "./RegenerateSensesButton";

const VocabularyMembershipDialog = lazyExtra(
  async () => (await import("../header/VocabularyMembershipDialog")).VocabularyMembershipDialog,
);

/** As large as a phone can show the word in one line. */
function phoneSize({ length }: string): string {
  if (length > 15) return "text-3xl";
  return length > 11 ? "text-4xl" : "text-5xl";
}

interface WordHeaderProps {
  word: WordV2;
  isAdmin: boolean;
}

export function WordHeader({ word, isAdmin }: WordHeaderProps) {
  const { locale } = useI18n();
  const text = word.word ?? "";
  const { phonetic, difficulty, tags } = readWordDetails(word);
  const frequency = getWordFrequencyBadge(word.bnc, word.frq, locale);

  return (
    <Card className="gap-0 overflow-hidden pt-6 pb-0 md:pt-8 md:pb-0">
      <div className="flex flex-wrap items-end justify-between gap-x-6 gap-y-4 px-5 pb-5 md:px-8 md:pb-6">
        <div className="min-w-0">
          <h1
            lang="en"
            className={cn(
              "font-word leading-tight font-semibold wrap-anywhere md:text-6xl",
              phoneSize(text),
            )}
          >
            {text}
          </h1>
          <div className="mt-2 flex items-center gap-3">
            <PronunciationButton
              wordText={text}
              wordId={word.id}
              word={word}
              className="bg-secondary text-secondary-foreground"
            />
            {phonetic && (
              <span className="font-mono text-lg text-muted-foreground">{phonetic}</span>
            )}
          </div>
          {(frequency || difficulty || tags.length > 0) && (
            <ul className="mt-4 flex flex-wrap gap-1.5">
              {frequency && (
                <li>
                  <Badge className={frequency.className}>{frequency.label}</Badge>
                </li>
              )}
              {difficulty && (
                <li>
                  <DifficultyBadge difficulty={difficulty} />
                </li>
              )}
              {tags.map((tag) => (
                <li key={tag}>
                  <Badge variant="muted">{tag}</Badge>
                </li>
              ))}
            </ul>
          )}
        </div>
        {isAdmin && <RegenerateSensesButton wordId={word.id} />}
      </div>
      <div className="flex items-center gap-1 border-t border-border px-5 py-1.5 *:first:-ml-2 md:px-8">
        <WordActions word={word} />
        {isAdmin && (
          <>
            <RegenerateAudioButton word={word} wordId={word.id} />
            <Suspense fallback={<span className="size-11 md:size-10" />}>
              <VocabularyMembershipDialog wordId={word.id} wordText={text} />
            </Suspense>
          </>
        )}
        <div className="ml-auto">
          <ModuleToolbar wordId={word.id} wordText={text} module="单词卡" isAdmin={isAdmin} />
        </div>
      </div>
    </Card>
  );
}
