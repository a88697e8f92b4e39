/**
 * A short Chinese text that turns to the next line at its punctuation, or where a "|" stands, in
 * phrases that stay whole.
 */
export function Phrases({ children }: { children: string }) {
  const phrases = children.match(/[^，。；：？！|]+[，。；：？！]*/g) ?? [children];
  return phrases.map((phrase) => (
    <span key={phrase} className="inline-block">
      {phrase}
    </span>
  ));
}
