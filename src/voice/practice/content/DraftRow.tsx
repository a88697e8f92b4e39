/*
 * Provides the framed list and the folding row that drafts and subscenes are shown in. Each row
 * holds its own open state, so several can be unfolded at once and the parent need not know of it.
 */
import { ChevronDown } from "lucide-react";
import { Collapsible } from "radix-ui";
import { useState, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

export function DraftRows({ children }: { children: ReactNode }) {
  return (
    <ul className="animate-fade-in divide-y divide-border rounded-2xl border border-border bg-card px-4 py-1 shadow-sm">
      {children}
    </ul>
  );
}

/**
 * `title` and `action` stand beside the trigger, not inside it: a checkbox or a button placed
 * there can be pressed without folding the row.
 */
interface DraftRowProps {
  title: ReactNode;
  action?: ReactNode;
  /** Shown when the row is unfolded. */
  children: ReactNode;
}

export function DraftRow({ title, action, children }: DraftRowProps) {
  const { t } = useI18n();
  // Held here and passed to Radix, because the label has to change with it. The arrow needs no
  // state of its own: it turns by the `data-state` that the trigger puts on the button, which is
  // the `group`.
  const [open, setOpen] = useState(false);
  return (
    <li>
      <Collapsible.Root open={open} onOpenChange={setOpen}>
        <div className="flex min-h-12 items-center gap-2 py-1">
          <div className="min-w-0 flex-1">{title}</div>
          <Collapsible.Trigger asChild>
            <Button variant="ghost" size="sm" className="group -mr-1 px-2 text-muted-foreground">
              {t(open ? "common.collapse" : "common.expand")}
              <ChevronDown
                aria-hidden
                className="transition-transform duration-200 group-data-[state=open]:rotate-180"
              />
            </Button>
          </Collapsible.Trigger>
          {action}
        </div>
        <Collapsible.Content className="overflow-hidden data-[state=closed]:animate-fold data-[state=open]:animate-unfold">
          <div className="pb-3">{children}</div>
        </Collapsible.Content>
      </Collapsible.Root>
    </li>
  );
}
