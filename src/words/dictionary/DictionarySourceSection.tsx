import type { ReactNode } from "react";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";

interface DictionarySourceSectionProps {
  /** The anchor that links jump to. */
  id: string;
  icon: ReactNode;
  source: string;
  title: string;
  description: string;
  children: ReactNode;
}

/** The card of one source of word data. */
export function DictionarySourceSection(props: DictionarySourceSectionProps) {
  const { id, icon, source, title, description, children } = props;
  return (
    <section id={id} aria-labelledby={`${id}-title`} className="scroll-mt-4 md:scroll-mt-20">
      <Card>
        <header className="flex items-start gap-3.5 px-5 md:px-6">
          <span
            aria-hidden
            className="flex size-10 shrink-0 items-center justify-center rounded-xl bg-muted text-muted-foreground [&_svg]:size-5"
          >
            {icon}
          </span>
          <div className="min-w-0">
            <div className="flex flex-wrap items-center gap-x-2.5 gap-y-1">
              <h2 id={`${id}-title`} className="text-lg font-semibold">
                {title}
              </h2>
              <Badge variant="outline">{source}</Badge>
            </div>
            <p className="text-sm text-muted-foreground">{description}</p>
          </div>
        </header>
        <div className="px-5 wrap-anywhere md:px-6">{children}</div>
      </Card>
    </section>
  );
}
