interface FactStripProps {
  /** Label and value. */
  facts: readonly (readonly [string, string | number])[];
}

/** What a step is about, in one row where there is room. */
export function FactStrip({ facts }: FactStripProps) {
  return (
    <dl className="grid grid-cols-2 gap-x-4 gap-y-3 rounded-xl border border-border bg-muted/40 px-4 py-3 text-sm sm:grid-cols-3 xl:flex xl:flex-wrap xl:gap-x-8">
      {facts.map(([label, value]) => (
        <div key={label} className="min-w-0">
          <dt className="text-xs text-muted-foreground">{label}</dt>
          <dd className="font-medium break-words tabular-nums">{value}</dd>
        </div>
      ))}
    </dl>
  );
}
