/*
 * Frames a part of a step as a card with a heading, optional actions and content, and offers a
 * bulleted list for notes.
 */
import { useId, type ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

interface PanelProps {
  title: string;
  description?: string;
  actions?: ReactNode;
  children: ReactNode;
}

/** A titled card of a step. */
export function Panel({ title, description, actions, children }: PanelProps) {
  // Ties the section to its heading for assistive technology; a generated id keeps several panels
  // on one page from clashing.
  const titleId = useId();
  return (
    <section aria-labelledby={titleId} className="grid min-w-0">
      <Card>
        <CardContent className="space-y-4">
          <SectionHead
            titleId={titleId}
            title={title}
            description={description}
            actions={actions}
          />
          {children}
        </CardContent>
      </Card>
    </section>
  );
}

/**
 * Each line is its own React key, so repeated lines would collide.
 */
export function Notes({ lines }: { lines: readonly string[] }) {
  return (
    <ul className="list-disc space-y-1.5 pl-4 text-sm text-muted-foreground">
      {lines.map((line) => (
        <li key={line}>{line}</li>
      ))}
    </ul>
  );
}
