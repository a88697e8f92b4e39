import type { ReactNode } from "react";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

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
        <CardContent className="space-y-4 wrap-anywhere">
          <SectionHead
            titleId={`${id}-title`}
            icon={icon}
            title={title}
            description={description}
            actions={<Badge variant="outline">{source}</Badge>}
          />
          {children}
        </CardContent>
      </Card>
    </section>
  );
}
