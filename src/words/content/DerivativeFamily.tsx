import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { asList, asRecord, asText, type LooseRecord } from "../api/wordDetails";

interface Derivatives {
  root: LooseRecord;
  words: LooseRecord[];
  inflections: LooseRecord[];
  cognates: LooseRecord[];
}

export function readDerivatives(value: unknown): Derivatives | null {
  const { root, derivative_words, inflections, cognates } = asRecord(value);
  const family = {
    root: asRecord(root),
    words: asList(derivative_words),
    inflections: asList(inflections),
    cognates: asList(cognates),
  };
  const hasEntries = [family.words, family.inflections, family.cognates].some(
    (entries) => entries.length > 0,
  );
  return asText(family.root.form) || hasEntries ? family : null;
}

interface Chip {
  text: string;
  note: string;
  meaning?: string;
}

interface ChipGroupProps {
  label: string;
  chips: Chip[];
  /** With it each chip leads to the word on it. */
  onOpen?: (text: string) => void;
}

const CHIP = "inline-flex flex-wrap items-baseline gap-x-1.5 rounded-lg bg-muted px-3 py-1.5";

function ChipGroup({ label, chips, onOpen }: ChipGroupProps) {
  if (chips.length === 0) return null;
  return (
    <div>
      <h3 className="mb-2 text-sm font-medium text-muted-foreground">{label}</h3>
      <ul className="flex flex-wrap gap-2">
        {chips.map(({ text, note, meaning }, index) => {
          const content = (
            <>
              <span className="font-word text-lg font-semibold">{text}</span>
              {note && <span className="text-sm text-muted-foreground">({note})</span>}
              {meaning && <span className="text-sm">· {meaning}</span>}
            </>
          );
          return (
            <li key={index} className="max-w-full">
              {onOpen ? (
                <button
                  type="button"
                  className={cn(CHIP, "touch-target text-left transition-colors hover:bg-accent")}
                  onClick={() => onOpen(text)}
                >
                  {content}
                </button>
              ) : (
                <span className={CHIP}>{content}</span>
              )}
            </li>
          );
        })}
      </ul>
    </div>
  );
}

export function DerivativeFamily({
  root,
  words,
  inflections,
  cognates,
  onOpen,
}: Derivatives & { onOpen: (text: string) => void }) {
  const { t } = useI18n();
  const form = asText(root.form);
  const meanings = [root.meaning_en, root.meaning_zh].map(asText).filter(Boolean);
  return (
    <div className="flex flex-col gap-5">
      {form && (
        <div className="rounded-xl bg-[color-mix(in_oklab,var(--accent-line)_8%,var(--card))] px-4 py-3">
          <h3 className="text-sm font-medium text-muted-foreground">
            {t("wordDetailContent.labels.root")}
          </h3>
          <p className="font-word text-xl font-semibold">{form}</p>
          {meanings.map((meaning) => (
            <p key={meaning}>{meaning}</p>
          ))}
        </div>
      )}
      <ChipGroup
        label={t("wordDetailContent.labels.derivatives")}
        chips={words.map(({ word, part_of_speech, meaning_zh }) => ({
          text: asText(word),
          note: asText(part_of_speech),
          meaning: asText(meaning_zh),
        }))}
        onOpen={onOpen}
      />
      <ChipGroup
        label={t("wordDetailContent.labels.inflections")}
        chips={inflections.map(({ form: text, label }) => ({
          text: asText(text),
          note: asText(label),
        }))}
      />
      <ChipGroup
        label={t("wordDetailContent.labels.cognates")}
        chips={cognates.map(({ word, language, meaning_en }) => ({
          text: asText(word),
          note: asText(language),
          meaning: asText(meaning_en),
        }))}
      />
    </div>
  );
}
