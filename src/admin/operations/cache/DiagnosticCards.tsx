import type { ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

export type Metric = readonly [label: string, value: string | number];

export function MetricGrid({ metrics }: { metrics: readonly Metric[] }) {
  return (
    <dl className="grid grid-cols-2 gap-3 md:grid-cols-4">
      {metrics.map(([label, value]) => (
        <div key={label} className="rounded-lg border border-border bg-card p-3">
          <dt className="text-xs text-muted-foreground">{label}</dt>
          <dd className="mt-1 text-lg font-semibold break-words tabular-nums">{value}</dd>
        </div>
      ))}
    </dl>
  );
}

interface DiagnosticCardProps {
  title: string;
  description?: string;
  actions?: ReactNode;
  children: ReactNode;
}

export function DiagnosticCard({ children, ...head }: DiagnosticCardProps) {
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead {...head} />
        {children}
      </CardContent>
    </Card>
  );
}

export function FactList({ facts }: { facts: readonly Metric[] }) {
  return (
    <ul className="space-y-1 text-sm break-words tabular-nums">
      {facts.map(([label, value]) => (
        <li key={label}>{`${label}: ${value}`}</li>
      ))}
    </ul>
  );
}

export function JsonListCard({ title, items }: { title: string; items: readonly unknown[] }) {
  return (
    <DiagnosticCard title={title}>
      {items.length === 0 ? (
        <p className="text-sm text-muted-foreground">None</p>
      ) : (
        <pre className="max-h-72 overflow-auto rounded-lg bg-muted p-3 text-xs">
          {JSON.stringify(items, null, 2)}
        </pre>
      )}
    </DiagnosticCard>
  );
}
