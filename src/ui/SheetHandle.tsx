import { useRef, type PointerEvent } from "react";

const CLOSING_DISTANCE = 90;

/** The grip at the upper edge of a sheet: pulled down far enough, it closes the sheet. */
export function SheetHandle({ onClose }: { onClose: () => void }) {
  const pull = useRef<{ panel: HTMLElement; startY: number; distance: number } | null>(null);

  const start = (event: PointerEvent<HTMLElement>) => {
    const panel = event.currentTarget.parentElement;
    if (!panel) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    panel.style.transitionDuration = "0s";
    pull.current = { panel, startY: event.clientY, distance: 0 };
  };
  const move = (event: PointerEvent) => {
    if (!pull.current) return;
    pull.current.distance = Math.max(event.clientY - pull.current.startY, 0);
    pull.current.panel.style.translate = `0 ${pull.current.distance}px`;
  };
  const end = (mayClose: boolean) => {
    if (!pull.current) return;
    const { panel, distance } = pull.current;
    pull.current = null;
    panel.style.transitionDuration = "";
    if (mayClose && distance > CLOSING_DISTANCE) onClose();
    requestAnimationFrame(() => {
      // Where the sheet does leave, it goes on from where it was let go.
      if (panel.dataset.state === "open") panel.style.translate = "";
    });
  };

  return (
    <div
      aria-hidden
      className="absolute inset-x-0 top-0 flex h-7 cursor-grab touch-none justify-center pt-2 md:hidden"
      onPointerDown={start}
      onPointerMove={move}
      onPointerUp={() => end(true)}
      onPointerCancel={() => end(false)}
    >
      <div className="h-1 w-10 rounded-full bg-input" />
    </div>
  );
}
