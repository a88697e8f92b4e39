import { useId, type ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

interface SettingsCardProps {
  title: ReactNode;
  description?: ReactNode;
  actions?: ReactNode;
  children: ReactNode;
}

/** A titled part of a console's page. */
export function SettingsCard({ title, description, actions, children }: SettingsCardProps) {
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
