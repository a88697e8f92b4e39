/*
 * Gives the report panels their common look: a card with a heading, an optional count and tone,
 * and a list that can be cut short. The two parts are independent; a caller puts the list among
 * the section's children.
 */
import type { ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";

interface SceneReportSectionProps {
  icon: ReactNode;
  title: string;
  /**
   * Left out, no count is drawn; 0 is drawn, because the check is for undefined.
   */
  count?: number;
  tone?: "danger" | "warning";
  children: ReactNode;
}

/**
 * The icon's colour is set from the card, through a header element that must enclose the svg.
 */
const TONES = {
  danger: "border-destructive/50 [&_header_svg]:text-destructive",
  warning: "border-warning/50 [&_header_svg]:text-warning",
};

export function SceneReportSection({
  icon,
  title,
  count,
  tone,
  children,
}: SceneReportSectionProps) {
  return (
    <Card className={cn(tone && TONES[tone])}>
      <CardContent className="space-y-3 text-sm wrap-anywhere">
        <SectionHead
          icon={icon}
          title={title}
          actions={
            count !== undefined && (
              <span className="mt-1 shrink-0 text-sm text-muted-foreground">{`共 ${count} 项`}</span>
            )
          }
        />
        {children}
      </CardContent>
    </Card>
  );
}

interface ShortListProps<Entry> {
  entries: readonly Entry[];
  /**
   * Passing the number of entries shows them all, and rest is then never called.
   */
  limit: number;
  render: (entry: Entry) => ReactNode;
  /** What the entries that are not shown are called. */
  rest: (count: number) => string;
  className?: string;
}

export function ShortList<Entry>({
  entries,
  limit,
  render,
  rest,
  className,
}: ShortListProps<Entry>) {
  // Zero or negative when everything fits; 34 entries with a limit of 30 leave 4.
  const more = entries.length - limit;
  return (
    <ul className={cn("space-y-1", className)}>
      {entries.slice(0, limit).map((entry, index) => (
        // A report is read anew as a whole, and its texts may repeat.
        <li key={index}>{render(entry)}</li>
      ))}
      {more > 0 && <li className="text-muted-foreground">{rest(more)}</li>}
    </ul>
  );
}
