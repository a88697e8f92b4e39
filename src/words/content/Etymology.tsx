import { asList, asRecord, asText, type LooseRecord } from "../api/wordDetails";

interface EtymologyProps {
  /** The whole story as one text, or its beginning. */
  origin: string;
  parts: LooseRecord[];
  essence: string;
}

export function readEtymology(value: unknown): EtymologyProps | null {
  const { origin_zh, parts, essence_zh } = asRecord(value);
  const origin = asText(value) || asText(origin_zh);
  return origin ? { origin, parts: asList(parts), essence: asText(essence_zh) } : null;
}

export function Etymology({ origin, parts, essence }: EtymologyProps) {
  return (
    <div className="flex flex-col gap-4">
      <p className="rounded-xl bg-muted px-4 py-3">{origin}</p>
      {parts.length > 0 && (
        <ul className="flex flex-wrap gap-2">
          {parts.map((part, index) => {
            const meaning = asText(part.meaning_zh);
            return (
              <li key={index} className="rounded-lg border border-border px-3 py-1.5">
                <span className="font-word text-lg font-semibold">{asText(part.part)}</span>
                {meaning && <span className="text-sm text-muted-foreground">（{meaning}）</span>}
              </li>
            );
          })}
        </ul>
      )}
      {essence && <p className="font-medium">👉 {essence}</p>}
    </div>
  );
}
