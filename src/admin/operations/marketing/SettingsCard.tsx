import type { ReactNode } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

interface SettingsCardProps {
  title: string;
  description?: string;
  children: ReactNode;
}

export function SettingsCard({ title, description, children }: SettingsCardProps) {
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead title={title} description={description} />
        {children}
      </CardContent>
    </Card>
  );
}
