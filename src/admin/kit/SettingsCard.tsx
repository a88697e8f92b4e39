import type { ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

interface SettingsCardProps {
  title: ReactNode;
  description?: ReactNode;
  actions?: ReactNode;
  children: ReactNode;
}

export function SettingsCard({ title, description, actions, children }: SettingsCardProps) {
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead title={title} description={description} actions={actions} />
        {children}
      </CardContent>
    </Card>
  );
}
