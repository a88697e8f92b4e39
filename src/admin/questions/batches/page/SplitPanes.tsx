/*
 * Lays two panes side by side on wide screens and lets the user move the border between them.
 * Pointer and arrow keys both end in one resize step, which clamps the width, draws it and stores
 * it for the next visit. On narrow screens the panes stack and the divider is hidden.
 */
import { useRef, useState, type KeyboardEvent, type PointerEvent, type ReactNode } from "react";
import { readStorage, writeStorage } from "@/platform/storage";
import { cn } from "@/ui/cn";

const WIDTH_KEY = "quillmere_question_batch_left_panel_width";
const DEFAULT_WIDTH = "40vw";
/**
 * Repeated as 320px in the grid columns below; the two must change together, as must 533, which is
 * the 13px divider plus the 520px right pane.
 */
const LEAST_LEFT = 320;
/** What the right pane and the divider need. */
const LEAST_REST = 533;
const STEP = 24;

/**
 * The stored text ends up in a style, so anything but a plain px or vw number falls back to the
 * default.
 */
function storedWidth(): string {
  const width = readStorage("local", WIDTH_KEY) ?? "";
  return /^\d+(\.\d+)?(px|vw)$/.test(width) ? width : DEFAULT_WIDTH;
}

interface SplitPanesProps {
  left: ReactNode;
  right: ReactNode;
}

/** Two panes that scroll by themselves, with a divider to drag or to move by arrow keys. */
export function SplitPanes({ left, right }: SplitPanesProps) {
  const [width, setWidth] = useState(storedWidth);
  const [isDragging, setDragging] = useState(false);
  const panes = useRef<HTMLDivElement>(null);

  // With window and panes 1400 wide, most is min(840, 867) = 840: a wish for 900 gives 840px, one
  // for 100 gives 320px. The lower bound is applied last and wins when there is too little room.
  const resize = (wanted: number) => {
    const most = Math.min(window.innerWidth * 0.6, (panes.current?.clientWidth ?? 0) - LEAST_REST);
    const next = `${Math.round(Math.max(LEAST_LEFT, Math.min(most, wanted)))}px`;
    setWidth(next);
    writeStorage("local", WIDTH_KEY, next);
  };
  const toLeftEdge = (x: number) => x - (panes.current?.getBoundingClientRect().left ?? 0);

  // Moves also arrive while the pointer merely hovers, hence the check.
  const drag = ({ clientX }: PointerEvent) => {
    if (isDragging) resize(toLeftEdge(clientX));
  };
  // Starts from where the divider is drawn, not from the state, because the grid may have limited
  // the width.
  const move = (event: KeyboardEvent<HTMLElement>) => {
    const steps = { ArrowLeft: -STEP, ArrowRight: STEP }[event.key];
    if (steps === undefined) return;
    event.preventDefault();
    resize(toLeftEdge(event.currentTarget.getBoundingClientRect().left) + steps);
  };

  return (
    <div
      ref={panes}
      style={{ "--left": `min(${width}, 60vw)` } as object}
      className="grid gap-6 min-[1180px]:h-[calc(100dvh-6rem)] min-[1180px]:min-h-120 min-[1180px]:grid-cols-[minmax(320px,var(--left))_13px_minmax(520px,1fr)] min-[1180px]:gap-0"
    >
      <div className="min-w-0 min-[1180px]:overflow-y-auto min-[1180px]:pr-1">{left}</div>
      <div
        // oxlint-disable-next-line jsx-a11y/prefer-tag-over-role -- a rule cannot be moved
        role="separator"
        aria-label="左栏宽度"
        aria-orientation="vertical"
        aria-valuemin={LEAST_LEFT}
        aria-valuenow={Math.round(
          width.endsWith("px") ? parseFloat(width) : (window.innerWidth * parseFloat(width)) / 100,
        )}
        // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex -- it moves by arrow keys
        tabIndex={0}
        onPointerDown={(event) => {
          // Capture keeps the moves coming when the pointer leaves the thin divider; losing it
          // ends the drag.
          event.currentTarget.setPointerCapture(event.pointerId);
          setDragging(true);
        }}
        onPointerMove={drag}
        onLostPointerCapture={() => setDragging(false)}
        onKeyDown={move}
        className="group hidden cursor-col-resize touch-none justify-center rounded-sm select-none min-[1180px]:flex"
      >
        <span
          className={cn(
            "w-px transition-colors group-hover:bg-primary",
            isDragging ? "bg-primary" : "bg-border",
          )}
        />
      </div>
      <div className="flex min-w-0 flex-col min-[1180px]:overflow-y-auto min-[1180px]:pl-1">
        {right}
      </div>
    </div>
  );
}
