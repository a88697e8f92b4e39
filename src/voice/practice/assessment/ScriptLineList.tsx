import { memo, type ReactNode, useEffect, useRef } from "react";
import { cn } from "@/ui/cn";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { AssessedText } from "./AssessedText";

/** One line of a text that is read aloud. */
export interface ScriptLine {
  id: string;
  primary: string;
  /** The translation. */
  secondary?: string | null;
  /** What is to be read, where it is not what stands there. */
  spokenText?: string | null;
  speaker?: string | null;
  assessment?: PronunciationAssessment | null;
}

interface ScriptLineListProps {
  lines: readonly ScriptLine[];
  currentId: string | null;
  /** Without it the lines cannot be chosen. */
  onSelect?: (line: ScriptLine) => void;
  footer?: ReactNode;
  /** It is the learner's turn to read the current line, which brings it back to the middle. */
  isTurn?: boolean;
  /** Brings the footer into sight, in place of the current line. */
  showsFooter?: boolean;
  /** Hidden while the learner says it from memory. */
  maskedId?: string | null;
  showSecondary?: boolean;
}

/**
 * The lines of a reading, the current one in the middle. It scrolls by itself: give it a column of
 * limited height.
 */
export function ScriptLineList({
  lines,
  currentId,
  onSelect,
  footer,
  isTurn = false,
  showsFooter = false,
  maskedId = null,
  showSecondary = false,
}: ScriptLineListProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const currentLine = useRef<HTMLLIElement>(null);
  const end = useRef<HTMLDivElement>(null);
  const isLeftAlone = useRef(false);
  const leaveAlone = () => {
    isLeftAlone.current = true;
  };
  const currentIndex = lines.findIndex(({ id }) => id === currentId);

  // Also when something below the list comes or goes, unless the reader has scrolled on since.
  useEffect(() => {
    isLeftAlone.current = false;
    const show = () => {
      if (isLeftAlone.current) return;
      centre(scroller.current, showsFooter ? end.current : currentLine.current);
    };
    const sizes = new ResizeObserver(show);
    if (scroller.current) sizes.observe(scroller.current);
    return () => sizes.disconnect();
  }, [currentId, isTurn, showsFooter]);

  return (
    <div
      ref={scroller}
      onWheel={leaveAlone}
      onTouchMove={leaveAlone}
      className="relative min-h-0 flex-1 overflow-y-auto overscroll-contain scroll-smooth [mask-image:linear-gradient(transparent,#000_1.25rem,#000_calc(100%-1.25rem),transparent)]"
    >
      <ol className={cn("flex flex-col gap-2 pt-[30vh]", footer ? "pb-[10vh]" : "pb-[30vh]")}>
        {lines.map((line, index) => (
          <li key={line.id} ref={index === currentIndex ? currentLine : undefined}>
            <Line
              line={line}
              distance={currentIndex < 0 ? Infinity : Math.abs(index - currentIndex)}
              isMasked={line.id === maskedId}
              showSecondary={showSecondary}
              onSelect={onSelect}
            />
          </li>
        ))}
      </ol>
      {/* Clear of the edges, where the lines fade. */}
      <div ref={end} className={cn(Boolean(footer) && "py-5")}>
        {footer}
      </div>
    </div>
  );
}

/** Only within its own list: `scrollIntoView` would move the page as well. */
function centre(scroller: HTMLElement | null, target: HTMLElement | null): void {
  if (!scroller || !target) return;
  scroller.scrollTo({
    top: target.offsetTop - Math.max(0, scroller.clientHeight - target.offsetHeight) / 2,
  });
}

interface LineProps {
  line: ScriptLine;
  /** From the current line. */
  distance: number;
  isMasked: boolean;
  showSecondary: boolean;
  onSelect?: (line: ScriptLine) => void;
}

const Line = memo(({ line, distance, isMasked, showSecondary, onSelect }: LineProps) => {
  const { primary, secondary, speaker, assessment } = line;
  const spoken = line.spokenText?.trim();
  const isSpokenOtherwise = Boolean(spoken) && spoken !== primary;
  return (
    <button
      type="button"
      disabled={!onSelect}
      aria-current={distance === 0 || undefined}
      onClick={() => onSelect?.(line)}
      className={cn(
        "block min-h-11 w-full rounded-2xl px-4 py-2.5 text-left transition-[opacity,scale] duration-200",
        distance === 0 && "bg-card shadow-sm",
        distance === 1 && "scale-97 opacity-70",
        distance > 1 && "scale-97 opacity-40",
      )}
    >
      {speaker && <span className="block text-xs text-muted-foreground">{speaker}</span>}
      <span
        aria-hidden={isMasked || undefined}
        className={cn("block transition-[filter]", isMasked && "blur-sm select-none")}
      >
        <span
          className={cn(
            "block font-word",
            distance === 0 ? "text-2xl/9 [@media(max-height:45rem)]:text-xl/7" : "text-lg/7",
          )}
        >
          {isSpokenOtherwise ? primary : <AssessedText text={primary} assessment={assessment} />}
        </span>
        {isSpokenOtherwise && spoken && (
          <span className="block text-base">
            <AssessedText text={spoken} assessment={assessment} />
          </span>
        )}
        {showSecondary && secondary && (
          <span className="mt-0.5 block text-sm text-muted-foreground">{secondary}</span>
        )}
      </span>
    </button>
  );
});
Line.displayName = "Line";
