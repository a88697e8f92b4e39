/*
 * Draws the moving waveform of a player and turns presses on it into seeks and drags of the loop's
 * edges. React renders when `state` changes; a change of `time` calls `draw` directly, which sets
 * `--from` and repaints the canvas. The loop's handles are placed by CSS from that property, so
 * they move with the picture. `timeAt` goes the other way, from a pointer's place to a time in the
 * recording.
 */
import { useEffect, useRef, useSyncExternalStore, type PointerEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useMediaQuery } from "@/platform/useMediaQuery";
import { Checkbox } from "@/ui/Checkbox";
import { Spinner } from "@/ui/Spinner";
import { drawWaveform, PLAYHEAD_POSITION, windowStart } from "./drawWaveform";
import { LoopRegionHandles } from "./LoopRegionHandles";
import type { ReferencePlayer } from "./referencePlayer";

const WAVEFORM_WINDOW_SECONDS = 8;
const NARROW_WAVEFORM_WINDOW_SECONDS = 5;

/** The recording runs past a playhead that stands still; a press goes to another place in it. */
export function Waveform({ player }: { player: ReferencePlayer }) {
  const { t } = useI18n();
  const isNarrow = useMediaQuery("(max-width: 640px)");
  const windowSeconds = isNarrow ? NARROW_WAVEFORM_WINDOW_SECONDS : WAVEFORM_WINDOW_SECONDS;
  const { status, isSlow, loop } = useSyncExternalStore(player.state.subscribe, player.state.get);
  const box = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);

  useEffect(() => {
    const draw = () => {
      if (!canvas.current || !box.current) return;
      const time = player.time.get();
      // What lies on the waveform moves with it, and no component renders for that.
      box.current.style.setProperty("--from", String(windowStart(time, windowSeconds)));
      // Works out its left edge with the same `windowStart` as `--from` above, so bars and handles
      // are rounded alike and do not drift apart.
      drawWaveform(canvas.current, { ...player.state.get(), time, windowSeconds });
    };
    draw();
    const stops = [player.time.subscribe(draw), player.state.subscribe(draw)];
    const sizes = new ResizeObserver(draw);
    if (canvas.current) sizes.observe(canvas.current);
    // A switch of the theme changes the colours.
    const themes = new MutationObserver(draw);
    themes.observe(document.documentElement, { attributeFilter: ["class"] });
    // Runs also when the screen becomes narrow or wide. A `draw` left subscribed would go on
    // painting with the former number of seconds.
    return () => {
      for (const stop of stops) stop();
      sizes.disconnect();
      themes.disconnect();
    };
  }, [player, windowSeconds]);

  // With 8 seconds over 400 pixels and playback at 10, the left edge is at 5.06, so a press 100
  // pixels from it means 7.06. The result can lie before the beginning or past the end; `seek` and
  // the loop's "adjust" limit it.
  const timeAt = ({ clientX }: PointerEvent) => {
    const { left = 0, width = 1 } = box.current?.getBoundingClientRect() ?? {};
    return (
      windowStart(player.time.get(), windowSeconds) + ((clientX - left) / width) * windowSeconds
    );
  };

  // A release anywhere inside bubbles up to this box and seeks. The handles and the checkbox stop
  // theirs, or each drag or tick would move playback, too.
  return (
    <div
      ref={box}
      onPointerUp={(event) => player.seek(timeAt(event))}
      className="relative h-20 touch-pan-y [@media(max-height:40rem)]:h-12 overflow-hidden rounded-xl bg-muted/60"
    >
      <canvas ref={canvas} aria-hidden className="size-full" />
      {status === "idle" && (
        <span
          aria-hidden
          className="absolute inset-x-4 top-1/2 -mt-px border-t-2 border-dotted border-muted-foreground/35"
        />
      )}
      {status === "loading" && (
        <span className="absolute inset-0 flex items-center justify-center">
          <Spinner className="size-5 text-muted-foreground" />
        </span>
      )}
      {loop.region && (
        <LoopRegionHandles
          region={loop.region}
          windowSeconds={windowSeconds}
          duration={player.state.get().duration}
          onDrag={(edge, event) => player.dragEdge(edge, timeAt(event))}
        />
      )}
      <span
        aria-hidden
        className="pointer-events-none absolute inset-y-0 w-0.5 -translate-x-1/2 rounded-full bg-primary"
        style={{ left: PLAYHEAD_POSITION }}
      />
      <span
        className="absolute right-1.5 bottom-1.5 rounded-lg bg-card/85 px-2"
        onPointerUp={(event) => event.stopPropagation()}
      >
        <Checkbox label={t("voice.slowShort")} checked={isSlow} onCheckedChange={player.setSlow} />
      </span>
    </div>
  );
}
