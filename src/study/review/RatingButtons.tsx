import { type MouseEvent, useRef } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ReviewRating } from "@/study/api/reviewSchedule";
import { cn } from "@/ui/cn";
import { DOUBLE_PRESS_MS, ignoreDoublePress } from "@/ui/doublePress";
import { REVIEW_RATING_OPTIONS } from "./ratingOptions";

/**
 * Who knows the words at a glance rates again within this time, also when a press between was taken
 * for half of a double one. Who presses everything twice takes longer, and must rate no word unseen.
 */
const RATES_AT_SPEED_MS = 2 * DOUBLE_PRESS_MS;

/**
 * In reach of the thumb that holds the phone, also where the card is longer than the screen. With
 * large text or on a low screen they would lie over the word.
 */
export function RatingButtons({ onRate }: { onRate: (rating: ReviewRating) => void }) {
  const { t } = useI18n();
  const last = useRef({ timeStamp: -Infinity, isAtSpeed: false });

  const rate = (rating: ReviewRating, press: MouseEvent) => {
    const passed = press.timeStamp - last.current.timeStamp;
    const isAtSpeed = passed <= RATES_AT_SPEED_MS;
    // By keyboard, a double press has no place by which the guard below would know it.
    if (press.detail === 0 && passed <= DOUBLE_PRESS_MS && !last.current.isAtSpeed) return;
    // After a longer look, a double press is one rating; at speed, each press on a button counts.
    ignoreDoublePress(press, DOUBLE_PRESS_MS, isAtSpeed ? press.currentTarget : undefined);
    last.current = { timeStamp: press.timeStamp, isAtSpeed };
    onRate(rating);
  };

  return (
    <div
      className={cn(
        // On a low screen, or with large text, they would cover the word.
        "relative bottom-0 [@media(min-height:38rem)]:sticky [@media(min-height:38rem)]:bottom-[calc(var(--foot)+0.25rem)] md:[@media(min-height:38rem)]:bottom-(--foot)",
        "grid grid-cols-2 gap-2.5 rounded-b-3xl bg-card p-3 md:gap-3 md:p-5",
        "before:absolute before:inset-x-0 before:bottom-full before:h-5 before:bg-linear-to-t before:from-card",
      )}
    >
      {REVIEW_RATING_OPTIONS.map(({ rating, labelKey, tone }) => (
        <button
          key={rating}
          type="button"
          onClick={(press) => rate(rating, press)}
          className={cn(
            "flex h-16 items-center [@media(max-height:720px)]:h-14 justify-center rounded-2xl border border-(--tone)/25 px-3 text-lg font-semibold text-(--tone) select-none",
            "bg-[color-mix(in_oklab,var(--tone)_9%,var(--card))] transition-[background-color,scale] duration-150",
            "hover:bg-[color-mix(in_oklab,var(--tone)_16%,var(--card))] active:scale-[0.97]",
            tone,
          )}
        >
          {t(labelKey)}
        </button>
      ))}
    </div>
  );
}
