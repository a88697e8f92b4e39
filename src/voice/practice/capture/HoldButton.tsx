/*
 * Draws the button that is held down to record, and passes the hold on to the take. The hold
 * handlers call press, release and abort of the take, and its state comes back to choose colours,
 * texts and whether the ring is visible. The loudness goes another way: it is written straight to
 * the ring's style as a CSS variable, so blocks of sound cause no render. The take belongs to the
 * caller, and the button keeps only the reference to its ring.
 */
import { Mic } from "lucide-react";
import { type RefObject, useEffect, useRef } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import type { PcmRecorder } from "./pcmRecorder";
import type { HeldTake } from "./useHeldTake";
import { useHold } from "./useHold";

interface HoldButtonProps {
  take: HeldTake;
  disabled?: boolean;
}

/** Hold to speak. Hollow until the microphone is on, then filled, with a ring that follows the voice. */
export function HoldButton({ take, disabled }: HoldButtonProps) {
  const { t } = useI18n();
  const { state, press, release, abort, onEnergy } = take;
  // The end of a hold has two ways out: a completed one releases the take, a broken one aborts it.
  const hold = useHold({ onStart: press, onComplete: release, onAbort: abort });
  const ring = useRef<HTMLSpanElement>(null);
  useLevel(ring, onEnergy);
  // True from the press on, also while the microphone is still starting, so the text asks for the
  // release before any sound is recorded.
  const isHeld = state !== "idle";

  return (
    <button
      type="button"
      {...hold}
      onContextMenu={(event) => event.preventDefault()}
      disabled={disabled}
      className="group inline-flex touch-none flex-col items-center gap-3 rounded-2xl px-2 pt-2 select-none [-webkit-touch-callout:none] disabled:opacity-50"
    >
      <span className="relative grid size-18 place-items-center">
        <span
          ref={ring}
          aria-hidden
          className={cn(
            "absolute inset-0 [transform:scale(calc(1+var(--level,0)*0.4))] rounded-full bg-destructive/25 transition-transform duration-75",
            state !== "recording" && "invisible",
          )}
        />
        <span
          className={cn(
            "relative grid size-full place-items-center rounded-full border-2 shadow-md transition-[scale,background-color] duration-150 [&>svg]:size-8",
            state === "idle" && "border-primary bg-primary text-primary-foreground",
            state === "starting" && "scale-105 border-destructive bg-card text-destructive",
            state === "recording" &&
              "scale-105 border-destructive bg-destructive text-destructive-foreground",
          )}
        >
          <Mic aria-hidden className={cn(isHeld && "animate-pulse")} />
        </span>
      </span>
      {/* Both texts take their room, so that nothing moves under the finger. */}
      <span className="grid text-sm font-medium *:[grid-area:1/1]">
        <span className={cn(isHeld && "invisible")}>{t("voice.holdToRecord")}</span>
        <span className={cn("text-destructive", !isHeld && "invisible")}>
          {t("voice.releaseToSubmit")}
        </span>
      </span>
    </button>
  );
}

/** An ordinary voice close to a phone. */
const LOUD = 0.15;

/** Shows the loudness as `--level`, from 0 to 1: once a frame, and without a render. */
function useLevel(target: RefObject<HTMLElement | null>, onEnergy: PcmRecorder["onEnergy"]) {
  useEffect(() => {
    // 0 means that no frame is asked for, which works because the browser's frame numbers are
    // never 0.
    let frame = 0;
    let loudest = 0;
    const show = () => {
      // A loudness of 0.06 gives 0.06 / 0.15 = 0.40, and everything from 0.15 up gives 1.00. The
      // ring may be gone by the time the frame comes, hence the optional access.
      target.current?.style.setProperty("--level", Math.min(1, loudest / LOUD).toFixed(2));
      // Both start anew with each frame: without the first no further frame would be asked for,
      // and without the second the ring would never shrink again.
      frame = 0;
      loudest = 0;
    };
    const stop = onEnergy(({ rms }) => {
      // Several blocks can arrive between two frames. The loudest is kept, so a short peak is not
      // lost to a quieter block after it.
      loudest = Math.max(loudest, rms);
      frame ||= requestAnimationFrame(show);
    });
    // The blocks are stopped first, so that none can ask for a new frame after the last one was
    // cancelled.
    return () => {
      stop();
      cancelAnimationFrame(frame);
    };
  }, [target, onEnergy]);
}
