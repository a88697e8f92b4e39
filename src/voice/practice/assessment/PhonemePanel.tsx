/*
 * Lists the sounds of one word with their scores and opens at most one guide below them. The list
 * is built anew from the props on each render; the only state is the index of the sound whose
 * guide is open.
 */
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import type { AssessedWord } from "../api/pronunciationAssessment";
import { phonemeGuide } from "./phonemeGuides";
import { formatScore, isScore, scoreColorClass } from "./scores";

interface PhonemePanelProps {
  word: string;
  phonemes: AssessedWord["phonemes"];
}

/** What opens does so below the text, where there may be no room left. */
const showWhole = (opened: HTMLElement | null) =>
  opened?.scrollIntoView({ block: "nearest", behavior: "smooth" });

/** The sounds of one word, with help for those that went wrong. */
export function PhonemePanel({ word, phonemes }: PhonemePanelProps) {
  const { t } = useI18n();
  // An index into `sounds`, not a symbol, since the same sound can occur twice in a word.
  const [openIndex, setOpenIndex] = useState<number | null>(null);
  // A sound without a score gets no guide and therefore no button.
  const sounds = (phonemes ?? []).map(({ phoneme, accuracy }) => ({
    symbol: phoneme ?? "",
    accuracy,
    guide: isScore(accuracy) ? phonemeGuide(phoneme ?? "", accuracy) : null,
  }));
  // One scored sound is enough to show the panel; the others stay in the list in their places.
  if (!sounds.some(({ accuracy }) => isScore(accuracy))) return null;
  // The optional access covers an index that is past the end after the sounds have changed.
  const guide = openIndex === null ? null : sounds[openIndex]?.guide;

  // `showWhole` is defined outside the component, so React calls it when an element appears or
  // goes (then with null), not on each render. The guide has `openIndex` as its key for this
  // reason: going from sound 1 to sound 3 makes a new element, which fades in and is scrolled to
  // again.
  return (
    <section ref={showWhole} className="animate-fade-in rounded-2xl bg-muted/70 p-4">
      <h3 className="text-sm font-medium">{t("voice.result.phonemeHeading", { word })}</h3>
      <ul className="mt-3 flex flex-wrap gap-2">
        {sounds.map((sound, index) => (
          <li
            key={index}
            className="flex min-w-15 flex-col items-center rounded-xl border border-border bg-card px-2 pt-2 pb-1.5"
          >
            <span className={cn("text-lg/6 font-semibold", scoreColorClass(sound.accuracy))}>
              /{sound.symbol}/
            </span>
            <span className="text-xs text-muted-foreground tabular-nums">
              {formatScore(sound.accuracy)}
            </span>
            {sound.guide && (
              <button
                type="button"
                aria-expanded={openIndex === index}
                onClick={() => setOpenIndex(openIndex === index ? null : index)}
                className="touch-target mt-0.5 text-xs font-medium text-primary underline-offset-4 hover:underline aria-expanded:underline"
              >
                {t("voice.result.guideToggle")}
              </button>
            )}
          </li>
        ))}
      </ul>
      {guide && (
        <div key={openIndex} ref={showWhole} className="mt-3 animate-fade-in text-sm">
          <h4 className="font-medium">{t(guide.title)}</h4>
          <p className="mt-0.5 text-muted-foreground">{t(guide.description)}</p>
        </div>
      )}
    </section>
  );
}
