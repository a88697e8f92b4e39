import type { MessageKey } from "@/i18n/translate";
import type { ReviewRating } from "@/study/api/reviewSchedule";

/** The ratings in button order. */
export const REVIEW_RATING_OPTIONS = [
  { rating: 1, labelKey: "review.rating.forgot", tone: "[--tone:var(--destructive)]" },
  { rating: 2, labelKey: "review.rating.vague", tone: "[--tone:var(--warning)]" },
  { rating: 3, labelKey: "review.rating.almost", tone: "[--tone:var(--info)]" },
  { rating: 4, labelKey: "review.rating.easy", tone: "[--tone:var(--success)]" },
] as const satisfies readonly { rating: ReviewRating; labelKey: MessageKey; tone: string }[];
