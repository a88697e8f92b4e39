/*
 * Draws the reference text with what was heard: scored words, struck-out omissions, and chips for
 * substituted and inserted words. One alignment feeds all of it, including the remarks at the end.
 * A tap stores the index of a word, the matching segment is looked up from it on each render, and
 * its phonemes go to the panel below the text.
 */
import { Fragment, type ReactNode, useMemo, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { alignAssessmentWords, type TextSegment } from "./alignWords";
import { PhonemePanel } from "./PhonemePanel";
import { ReadingRemarks } from "./ReadingRemarks";
import { ScoredWord } from "./ScoredText";

interface WordBreakdownProps {
  referenceText: string;
  assessment: PronunciationAssessment;
}

/** The text as it was heard. A tap on a word shows its sounds. */
export function WordBreakdown({ referenceText, assessment }: WordBreakdownProps) {
  // The `wordIndex` of a segment, not its place in `segments`, which also counts spaces and
  // punctuation.
  const [openIndex, setOpenIndex] = useState<number | null>(null);
  const alignment = useMemo(
    () => alignAssessmentWords(referenceText, assessment),
    [referenceText, assessment],
  );
  const { segments, inserted } = alignment;
  // Null asks for the words said after the last one of the text. If "the big cat" is heard for
  // "the cat", "big" has `beforeWordIndex` 1 and its chip stands before "cat".
  const insertedBefore = (wordIndex: number | null) =>
    inserted
      .filter(({ beforeWordIndex }) => beforeWordIndex === wordIndex)
      .map(({ word }, index) => <InsertedWordChip key={index} word={word} />);
  // The null check matters while nothing is open: `openIndex` is null then, and so is the
  // `wordIndex` of each space, so the first space would count as open. In a text that is not
  // aligned no segment has an index, and nothing can be opened.
  const open = segments.find(({ wordIndex }) => wordIndex !== null && wordIndex === openIndex);

  // The panel has `openIndex` as its key, so another word gets a fresh panel and a guide opened
  // for the previous word does not carry over.
  return (
    <div className="flex flex-col gap-4">
      <p className="font-word text-2xl/11 text-balance [@media(max-height:45rem)]:text-xl/11">
        {segments.map((segment, index) => (
          <Fragment key={index}>
            {segment.wordIndex === null ? (
              segment.text
            ) : (
              <>
                {insertedBefore(segment.wordIndex)}
                <SpokenWord
                  segment={segment}
                  isOpen={segment === open}
                  onToggle={() => setOpenIndex(segment === open ? null : segment.wordIndex)}
                />
              </>
            )}
          </Fragment>
        ))}
        {inserted.length > 0 && " "}
        {insertedBefore(null)}
      </p>
      {open?.word && (
        <PhonemePanel key={openIndex} word={open.text} phonemes={open.word.phonemes} />
      )}
      <ReadingRemarks alignment={alignment} />
    </div>
  );
}

interface SpokenWordProps {
  segment: TextSegment;
  isOpen: boolean;
  onToggle: () => void;
}

/**
 * Picks one of four forms, and the order of the checks counts.
 */
function SpokenWord({ segment, isOpen, onToggle }: SpokenWordProps) {
  const { t } = useI18n();
  const { text, word, substitutedWith } = segment;
  // Has to come before the omission check: the expected word of a substitution is itself marked
  // "Omission" and would otherwise be struck out, without what was said for it.
  if (substitutedWith !== null) {
    return <SubstitutionChip expected={text} spoken={substitutedWith} />;
  }
  if (word?.error_type === "Omission") {
    return (
      <Labelled label={t("voice.result.omittedOne", { word: text })}>
        <s className="text-muted-foreground">{text}</s>
      </Labelled>
    );
  }
  const spoken = <ScoredWord segment={segment} bySyllable />;
  // Without phonemes there is nothing to open, so the word is plain text and not a button.
  if (!word?.phonemes?.length) return spoken;
  return (
    <button
      type="button"
      aria-label={t("voice.result.phonemeToggle", { word: text })}
      aria-expanded={isOpen}
      onClick={onToggle}
      className={cn("-mx-1 rounded-lg px-1 hover:bg-accent", isOpen && "bg-secondary")}
    >
      {spoken}
    </button>
  );
}

/**
 * The margin sets the chip apart from the word that follows, as no space is rendered between them.
 */
function InsertedWordChip({ word }: { word: string }) {
  const { t } = useI18n();
  return (
    <Labelled label={t("voice.result.insertedOne", { word })}>
      <span className="mr-1.5 rounded-full border border-red-600/70 px-2 py-0.5 text-lg text-red-700 dark:border-red-400/70 dark:text-red-400">
        +{word}
      </span>
    </Labelled>
  );
}

/**
 * `expected` is the word as the text spells it. The arrow and both words are hidden from screen
 * readers, which get the label as a sentence.
 */
function SubstitutionChip({ expected, spoken }: { expected: string; spoken: string }) {
  const { t } = useI18n();
  return (
    <Labelled label={t("voice.result.substituted", { expected, spoken })}>
      <span className="rounded-full border border-dashed border-amber-600/80 px-2 py-0.5 text-lg whitespace-nowrap dark:border-amber-400/80">
        <span className="text-amber-700 dark:text-amber-400">{expected}</span>
        {" → "}
        <span className="rounded-sm bg-red-600/12 px-1 text-red-700 dark:bg-red-400/15 dark:text-red-400">
          {spoken}
        </span>
      </span>
    </Labelled>
  );
}

/** Read out as a sentence, in place of signs. */
const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  <>
    <span className="sr-only">{label}</span>
    <span aria-hidden title={label}>
      {children}
    </span>
  </>
);
