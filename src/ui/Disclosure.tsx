import { ChevronDown } from "lucide-react";
import { Collapsible } from "radix-ui";
import type { ReactNode } from "react";
import { cn } from "./cn";

interface DisclosureProps {
  title: ReactNode;
  className?: string;
  children: ReactNode;
}

/** A title that shows and hides what is below it. */
export function Disclosure({ title, className, children }: DisclosureProps) {
  return (
    <Collapsible.Root className={cn("min-w-0", className)}>
      <Collapsible.Trigger className="group flex min-h-11 w-full items-center justify-between gap-3 rounded-md py-2 text-left font-medium">
        <span className="min-w-0 flex-1">{title}</span>
        <ChevronDown
          aria-hidden
          className="size-4.5 shrink-0 text-muted-foreground transition-transform duration-200 group-data-[state=open]:rotate-180"
        />
      </Collapsible.Trigger>
      <Collapsible.Content className="overflow-hidden data-[state=closed]:animate-fold data-[state=open]:animate-unfold">
        <div className="pt-1 pb-3">{children}</div>
      </Collapsible.Content>
    </Collapsible.Root>
  );
}
