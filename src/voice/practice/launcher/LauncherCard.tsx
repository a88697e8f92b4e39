/*
 * Lays out a card with a picture, a title and optional details, all opened by one button. The
 * button holds just the title, and its after: layer stretches over the card, which must stay
 * relative for that layer to fill it.
 */
import type { ReactNode } from "react";
import { Card } from "@/ui/Card";

interface LauncherCardProps {
  picture: ReactNode;
  title: string;
  /** Beside the title. */
  mark?: ReactNode;
  text?: string | null | undefined;
  onOpen: () => void;
  /**
   * Plain content here lies beneath the stretched layer, so pressing it opens the card too.
   */
  children?: ReactNode;
}

/** A way to speak: the whole card opens it. */
export function LauncherCard({ picture, title, mark, text, onOpen, children }: LauncherCardProps) {
  return (
    <Card className="relative flex-row items-center gap-4 px-4 py-4 transition-colors hover:bg-accent md:px-5 md:py-5">
      {picture}
      <div className="min-w-0 flex-1">
        <h2 className="flex items-center gap-1.5 font-semibold">
          <button
            type="button"
            onClick={onOpen}
            className="truncate text-left after:absolute after:inset-0 after:rounded-2xl"
          >
            {title}
          </button>
          {mark}
        </h2>
        {text && <p className="mt-0.5 truncate text-sm text-muted-foreground">{text}</p>}
        {children && <div className="mt-2 flex flex-wrap items-center gap-2">{children}</div>}
      </div>
    </Card>
  );
}
