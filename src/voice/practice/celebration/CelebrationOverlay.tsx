/*
 * Plays a sound for a reached tier and times the visuals by it. The effect starts anew when the
 * tier changes; the sound's metadata gives the length for which texts and flowers are planned, and
 * its end reports back to the parent. If the sound fails, a timer takes over both roles. The
 * closures share flags, so that late events and promises find the celebration already over and do
 * nothing.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { useI18n } from "@/i18n/I18nProvider";
import { throwFlowers } from "./confetti";
import { planFlyingTexts, type FlyingText } from "./flyingTexts";
import type { CelebrationTier } from "./milestones";

const CELEBRATION_SOUNDS = {
  95: "/assets/celebration-95.mp3",
  100: "/assets/celebration-100.mp3",
} as const;
const CELEBRATION_FALLBACK_MS = 3200;

interface CelebrationOverlayProps {
  tier: CelebrationTier | null;
  /** Called once when the celebration is over; then set `tier` to null, so that the next one can begin. */
  onDone: () => void;
}

/** A sound, flowers for as long as it plays and, for a perfect score, cheers across the screen. */
export function CelebrationOverlay({ tier, onDone }: CelebrationOverlayProps) {
  const { t } = useI18n();
  const [texts, setTexts] = useState<readonly FlyingText[]>([]);
  // Reads the latest `onDone` without being a dependency, so a parent that passes a new function
  // on each render does not restart the sound.
  const done = useEffectEvent(onDone);

  useEffect(() => {
    if (!tier) return undefined;
    const sound = new Audio(CELEBRATION_SOUNDS[tier]);
    sound.volume = 0.7;
    const isCalm = window.matchMedia("(prefers-reduced-motion: reduce)").matches;
    let isOver = false;
    let hasVisuals = false;
    let fallback: ReturnType<typeof setTimeout> | undefined;
    let stopFlowers = () => undefined as void;

    // Also the effect's cleanup, so it can run a second time after a normal finish; each step
    // bears repeating. It does not call `done`, since a removed or replaced celebration has
    // nothing to report.
    const end = () => {
      isOver = true;
      clearTimeout(fallback);
      sound.pause();
      stopFlowers();
      setTexts([]);
    };
    const finish = () => {
      if (isOver) return;
      end();
      done();
    };
    const showVisuals = (soundMs: number) => {
      if (hasVisuals || isOver) return;
      hasVisuals = true;
      // With reduced motion the sound still plays and still ends the celebration.
      if (isCalm) return;
      if (tier === 100) setTexts(planFlyingTexts(soundMs));
      throwFlowers(tier, soundMs, () => isOver).then(
        (stop) => {
          stopFlowers = stop;
        },
        // Without its code there are no flowers; the rest of the joy stays.
        () => undefined,
      );
    };
    const goOnWithoutSound = () => {
      // A broken sound can both fire "error" and reject `play`; the first one sets the timer.
      // Pausing in `end` may reject `play` as well, which `isOver` catches.
      if (fallback !== undefined || isOver) return;
      fallback = setTimeout(finish, CELEBRATION_FALLBACK_MS);
      showVisuals(CELEBRATION_FALLBACK_MS);
    };

    sound.addEventListener("loadedmetadata", () => {
      const { duration } = sound;
      // The duration is NaN while unknown and can be infinite for a stream; neither can be planned
      // with.
      if (Number.isFinite(duration) && duration > 0) showVisuals(duration * 1000);
    });
    sound.addEventListener("ended", finish);
    sound.addEventListener("error", goOnWithoutSound);
    sound.play().catch(goOnWithoutSound);
    return end;
  }, [tier]);

  if (texts.length === 0) return null;
  return createPortal(
    <div aria-hidden className="pointer-events-none fixed inset-0 z-70 overflow-hidden">
      {texts.map(({ key, top, delayMs, travelMs }) => (
        <span
          key={key}
          className="absolute left-full animate-fly-across text-2xl font-bold whitespace-nowrap text-primary md:text-4xl"
          style={{
            top: `${top}%`,
            animationDelay: `${delayMs}ms`,
            animationDuration: `${travelMs}ms`,
          }}
        >
          {t(key)}
        </span>
      ))}
    </div>,
    document.body,
  );
}
