import { asText, type LooseRecord } from "../api/wordDetails";
import { Example } from "./Example";

export function CommonPhrases({ phrases }: { phrases: LooseRecord[] }) {
  return (
    <ul className="flex flex-col gap-6">
      {phrases.map((entry, index) => {
        const chinese = asText(entry.meaning_zh);
        const example = asText(entry.example_en);
        return (
          <li key={index}>
            <p className="font-word text-xl font-semibold">{asText(entry.phrase)}</p>
            <p className="text-muted-foreground">
              {asText(entry.meaning_en)}
              {chinese && <span className="text-foreground"> / {chinese}</span>}
            </p>
            {example && <Example example_en={example} example_zh={asText(entry.example_zh)} />}
          </li>
        );
      })}
    </ul>
  );
}
