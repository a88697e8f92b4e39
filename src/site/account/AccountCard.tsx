import type { ComponentProps } from "react";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

export function AccountCard({
  children,
  ...head
}: ComponentProps<typeof SectionHead> & ComponentProps<typeof Card>) {
  return (
    <Card>
      <CardContent className="flex flex-col gap-4">
        <SectionHead {...head} />
        {children}
      </CardContent>
    </Card>
  );
}
