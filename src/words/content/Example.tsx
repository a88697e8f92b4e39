/** A sentence over its translation. */
export function Example({ example_en, example_zh }: { example_en: string; example_zh: string }) {
  return (
    <div className="mt-3 border-l-2 border-border pl-3.5">
      {example_en && <p className="font-word text-lg italic">{example_en}</p>}
      {example_zh && <p className="text-sm text-muted-foreground">{example_zh}</p>}
    </div>
  );
}
