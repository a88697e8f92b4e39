import { Badge } from "@/ui/Badge";
import type { WordV2 } from "../api/records";
import { asRecord, readMeanings, readWordDetails, type Meaning } from "../api/wordDetails";
import { Example } from "./Example";

/** The fullest of the lists that a record may carry; of equally long ones the more detailed. */
export function readCoreMeanings(word: WordV2): Meaning[] {
  const { meanings_full, meanings, meanings_card } = asRecord(word);
  const lists = [
    readMeanings(meanings_full),
    readMeanings(meanings),
    readMeanings(meanings_card),
    readWordDetails(word).meanings,
  ];
  return lists.toSorted((a, b) => b.length - a.length)[0] ?? [];
}

export function CoreMeanings({ meanings }: { meanings: Meaning[] }) {
  return (
    <ol className="divide-y divide-border">
      {meanings.map((meaning, index) => {
        const chinese = meaning.translation_zh || meaning.definition_zh;
        const english = meaning.explanation_en || meaning.definition_en;
        const percent = meaning.usage_percent ?? 0;
        return (
          <li key={index} className="py-5 first:pt-0 last:pb-0">
            <p className="flex items-center gap-2 text-sm text-muted-foreground tabular-nums">
              <span className="font-medium text-foreground">{index + 1}</span>
              {meaning.part_of_speech && <Badge>{meaning.part_of_speech}</Badge>}
              {percent > 0 && <span>= {percent}%</span>}
            </p>
            {chinese && <p className="mt-1.5 text-lg font-semibold">{chinese}</p>}
            {english && <p className="mt-0.5 text-muted-foreground">{english}</p>}
            {meaning.examples.map((example, place) => (
              <Example key={place} {...example} />
            ))}
          </li>
        );
      })}
    </ol>
  );
}
