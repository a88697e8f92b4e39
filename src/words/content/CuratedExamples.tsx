import { Badge } from "@/ui/Badge";
import { asList, asText } from "../api/wordDetails";
import { ExampleAudioButton } from "../audio/ExampleAudioButton";

interface CuratedExamplesProps {
  value: unknown;
  wordId: string;
  canUseAdvancedAudio: boolean;
}

export function CuratedExamples({ value, wordId, canUseAdvancedAudio }: CuratedExamplesProps) {
  return (
    <ol className="flex flex-col gap-6">
      {asList(value).map((example, index) => {
        const sentence = asText(example.example_en);
        const note = asText(example.note_zh);
        const source = asText(example.source);
        return (
          <li key={index} className="flex gap-3">
            <span className="shrink-0 pt-1 text-sm text-muted-foreground tabular-nums">
              #{index + 1}
            </span>
            <div className="min-w-0">
              <p className="font-word text-lg italic">
                {sentence}{" "}
                <ExampleAudioButton
                  text={sentence}
                  wordId={wordId}
                  canUseAdvancedAudio={canUseAdvancedAudio}
                />
              </p>
              <p>{asText(example.example_zh)}</p>
              {(note || source) && (
                <p className="mt-1.5 flex flex-wrap items-center gap-2 text-sm text-muted-foreground">
                  {note}
                  {source && <Badge variant="muted">{source}</Badge>}
                </p>
              )}
            </div>
          </li>
        );
      })}
    </ol>
  );
}
