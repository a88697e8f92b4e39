import { ArrowDown } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { useDragScroll } from "./useDragScroll";
import { useFollowNewest } from "./useFollowNewest";

interface ChatScrollAreaProps {
  /** Changes with each new post. */
  contentSignal: unknown;
  /** Changes when the newest post is to be shown even to a reader who has scrolled up. */
  followEpoch?: number | undefined;
  children: ReactNode;
}

/**
 * The scrolled part of a chat, for a flex column of a fixed height. The first posts stand at its lower
 * edge, near the thumb, and on wide screens in its middle.
 */
export function ChatScrollArea({ contentSignal, followEpoch, children }: ChatScrollAreaProps) {
  const { t } = useI18n();
  const { isBehind, catchUp, area, content, ...watch } = useFollowNewest(
    contentSignal,
    followEpoch,
  );
  const { isDragging, handlers } = useDragScroll();
  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      <div
        ref={area}
        role="log"
        // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex -- the arrow keys scroll it
        tabIndex={0}
        {...watch}
        {...handlers}
        className={cn(
          "relative -mx-4 flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain px-4 -outline-offset-2",
          "[scrollbar-width:none] [&::-webkit-scrollbar]:hidden",
          isDragging ? "cursor-grabbing select-none" : "cursor-grab",
        )}
      >
        <div ref={content} className="mt-auto flex flex-col gap-3 py-3 md:my-auto">
          {children}
        </div>
      </div>
      <div className="pointer-events-none absolute -inset-x-4 top-0 h-4 bg-linear-to-b from-background to-transparent" />
      {isBehind && (
        <Button
          variant="outline"
          size="sm"
          className="absolute bottom-3 left-1/2 -translate-x-1/2 animate-fade-in rounded-full shadow-md"
          onClick={catchUp}
        >
          <ArrowDown aria-hidden />
          {t("voice.scrollToLatest")}
        </Button>
      )}
    </div>
  );
}
