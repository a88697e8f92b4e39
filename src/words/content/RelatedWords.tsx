import { cn } from "@/ui/cn";
import { asText, type LooseRecord } from "../api/wordDetails";

const TONES = {
  success: "bg-success/8 [&_button]:text-success",
  destructive: "bg-destructive/6 [&_button]:text-destructive",
} as const;

interface RelatedWordsProps {
  words: LooseRecord[];
  tone: keyof typeof TONES;
  onOpen: (text: string) => void;
}

/** Words beside what sets them apart from the word of the page. */
export function RelatedWords({ words, tone, onOpen }: RelatedWordsProps) {
  return (
    <ul className="flex flex-col gap-3">
      {words.map((entry, index) => {
        const text = asText(entry.word);
        const chinese = asText(entry.difference_zh);
        return (
          <li key={index} className={cn("rounded-xl px-4 py-3", TONES[tone])}>
            <button
              type="button"
              onClick={() => onOpen(text)}
              className="touch-target font-word text-xl font-semibold underline decoration-current/30 underline-offset-4 hover:decoration-current"
            >
              {text}
            </button>
            <p>{asText(entry.difference_en)}</p>
            {chinese && <p className="text-sm text-muted-foreground">{chinese}</p>}
          </li>
        );
      })}
    </ul>
  );
}
