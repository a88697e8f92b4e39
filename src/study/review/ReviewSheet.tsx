import { memo, useState } from "react";
import type { ReviewItem } from "./reviewItem";
import type { SheetRating } from "./reviewRound";
import type { ReviewSession } from "./reviewSession";
import { ReviewWordDetailSheet } from "./ReviewWordDetailSheet";

interface ReviewSheetProps {
  session: ReviewSession;
  /** What the sheet is open for; null while it is closed. */
  subject: { item: ReviewItem; rating: SheetRating } | null;
}

/** Keeps the last word in the sheet while it slides away, and begins anew each time it opens. */
export const ReviewSheet = memo(function ReviewSheet({ session, subject }: ReviewSheetProps) {
  const [shown, setShown] = useState({ subject, last: subject, openings: 0 });
  if (shown.subject !== subject) {
    setShown({
      subject,
      last: subject ?? shown.last,
      openings: subject ? shown.openings + 1 : shown.openings,
    });
  }
  if (!shown.last) return null;
  const { item, rating } = shown.last;
  return (
    <ReviewWordDetailSheet
      key={shown.openings}
      open={subject !== null}
      word={item.word}
      defaultTab={rating === 3 ? "advanced" : "meanings"}
      showMeaningPicker={rating !== 1}
      onNext={(missed) => session.confirmRating(item.word_ref, missed)}
      onClose={session.closeSheet}
    />
  );
});
