import { useEffect, useId, useRef, useState, type ReactNode } from "react";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";

interface OpenedPanelProps {
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** What a row opens above its table. It comes into sight, and closing it leads back to the row. */
export function OpenedPanel({ title, onClose, children }: OpenedPanelProps) {
  const titleId = useId();
  const panel = useRef<HTMLElement>(null);
  // While rendering: afterwards a field of the panel may have the focus.
  const [opener] = useState(() => document.activeElement);

  useEffect(() => {
    const opened = panel.current;
    if (!opened?.contains(document.activeElement)) opened?.focus({ preventScroll: true });
    opened?.scrollIntoView({ block: "start" });
    return () => {
      if (opener instanceof HTMLElement && opener.isConnected) opener.focus();
    };
  }, [opener]);

  return (
    <section
      ref={panel}
      tabIndex={-1}
      aria-labelledby={titleId}
      className="mb-4 scroll-mt-20 outline-none"
    >
      <Card className="py-4 md:py-4">
        <CardContent className="space-y-4">
          <SectionHead
            title={title}
            titleId={titleId}
            className="items-center"
            actions={
              <Button variant="ghost" size="sm" onClick={onClose}>
                关闭
              </Button>
            }
          />
          {children}
        </CardContent>
      </Card>
    </section>
  );
}
