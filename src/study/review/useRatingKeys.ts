import { useEffect } from "react";
import type { ReviewRating } from "@/study/api/reviewSchedule";
import { REVIEW_RATING_OPTIONS } from "./ratingOptions";

/** Where digits write, lead to an entry, or are not meant for the word behind an open dialog. */
const OWN_KEYS = "input, textarea, select, [role=menu], [role$=dialog][data-state=open]";

const hasOwnKeys = (target: EventTarget | null) =>
  target instanceof Element && target.closest(OWN_KEYS) !== null;

/** The keys 1 to 4 rate like the buttons. A key held down counts once. */
export function useRatingKeys(onRate: (rating: ReviewRating) => void): void {
  useEffect(() => {
    const rateByKey = (event: KeyboardEvent) => {
      const option = REVIEW_RATING_OPTIONS.find(({ rating }) => String(rating) === event.key);
      if (!option || event.repeat || event.ctrlKey || event.metaKey || event.altKey) return;
      if (!hasOwnKeys(event.target)) onRate(option.rating);
    };
    window.addEventListener("keydown", rateByKey);
    return () => window.removeEventListener("keydown", rateByKey);
  }, [onRate]);
}
