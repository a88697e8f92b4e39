import type { PointerEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { formatPlaybackTime } from "./formatPlaybackTime";
import type { Span } from "./loop";

const EDGES = [
  ["startSeconds", "voice.loopStart"],
  ["endSeconds", "voice.loopEnd"],
] as const;

interface LoopRegionHandlesProps {
  region: Span;
  windowSeconds: number;
  duration: number;
  onDrag: (edge: keyof Span, event: PointerEvent) => void;
}

/** The looped stretch over the waveform, whose left edge is at `--from` seconds. */
export function LoopRegionHandles(props: LoopRegionHandlesProps) {
  const { region, windowSeconds, duration, onDrag } = props;
  const { t } = useI18n();
  const placeOf = (seconds: number) => `calc((${seconds} - var(--from)) / ${windowSeconds} * 100%)`;
  const length = region.endSeconds - region.startSeconds;

  return (
    <>
      <span
        aria-hidden
        className="pointer-events-none absolute inset-y-0 bg-primary/12"
        style={{ left: placeOf(region.startSeconds), width: `${(length / windowSeconds) * 100}%` }}
      />
      {EDGES.map(([edge, label]) => (
        <span
          key={edge}
          title={`${t(label)} · ${formatPlaybackTime(region[edge])} / ${formatPlaybackTime(duration)}`}
          onPointerDown={(event) => event.currentTarget.setPointerCapture(event.pointerId)}
          onPointerMove={(event) => {
            if (event.currentTarget.hasPointerCapture(event.pointerId)) onDrag(edge, event);
          }}
          onPointerUp={(event) => event.stopPropagation()}
          // Chrome gives a finger's press to the nearest thing that looks different when pressed. Without
          // a look of its own, an edge would lose it to the checkbox beside it.
          className="absolute inset-y-0 flex w-3 -translate-x-1/2 cursor-ew-resize touch-none justify-center before:absolute before:inset-y-0 before:-inset-x-2 after:w-0.5 after:bg-primary active:bg-primary/20"
          style={{ left: placeOf(region[edge]) }}
        />
      ))}
    </>
  );
}
