/*
 * Lays out labelled values in two columns on wider screens; labels serve as React keys, which
 * works because an object's keys are unique.
 */
import type { ReactNode } from "react";

export function ProviderFacts({ facts }: { facts: Record<string, ReactNode> }) {
  return (
    <dl className="grid gap-3 text-sm sm:grid-cols-2">
      {Object.entries(facts).map(([label, value]) => (
        <div key={label} className="min-w-0">
          <dt className="text-xs text-muted-foreground">{label}</dt>
          <dd className="truncate">{value}</dd>
        </div>
      ))}
    </dl>
  );
}
