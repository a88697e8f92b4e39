/*
 * Lays out the blocks of the features page: a section with words beside a picture and optional
 * content below, and a small titled card.
 */
import type { ReactNode } from "react";

interface FeatureSectionProps {
  /** What the page's table of contents leads to. */
  id: string;
  title: string;
  picture: ReactNode;
  /** Below the words and the picture, as wide as both. */
  more?: ReactNode;
  children: ReactNode;
}

/**
 * From md on, even sections put the picture first, so the sides alternate. The count covers
 * sibling section elements, so a section added in between flips those after it.
 */
export function FeatureSection({ id, title, picture, more, children }: FeatureSectionProps) {
  return (
    <section id={id} className="group scroll-mt-20 pt-16 md:pt-24">
      <div className="grid items-center gap-x-16 gap-y-8 md:grid-cols-2">
        <div>
          <h2 className="font-title text-3xl font-semibold">{title}</h2>
          <div className="mt-4 max-w-prose space-y-3 text-lg text-muted-foreground">{children}</div>
        </div>
        <div className="flex justify-center md:group-nth-of-type-[2n]:order-first">{picture}</div>
      </div>
      {more}
    </section>
  );
}

/**
 * Children land inside a paragraph, so pass text and inline elements, not blocks such as div or p.
 */
export function FeatureCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="rounded-2xl border border-border bg-card p-5 md:p-6">
      <h3 className="text-lg font-semibold">{title}</h3>
      <p className="mt-2 text-muted-foreground">{children}</p>
    </div>
  );
}
