import { dayFromNow } from "../days";
import type { ProgressRecord } from "../records";
import { further, more, seedDates, wordId, wordRef } from "./words";

type Step = Pick<ProgressRecord, "status" | "interval_days"> & { dueIn: number | null };

const DUE: Step[] = Array.from({ length: 25 }, (_, index) => ({
  status: "reviewing",
  interval_days: 3,
  dueIn: index < 3 ? index - 3 : 0,
}));
const MASTERED: Step[] = Array.from({ length: 5 }, () => ({
  status: "mastered",
  interval_days: 120,
  dueIn: null,
}));
const LEARNING: Step[] = Array.from({ length: 4 }, () => ({
  status: "learning",
  interval_days: 0,
  dueIn: 1,
}));
const LATER: Step[] = [1, 2, 2, 4, 5, 7, 7, 12, 20, 33].map((dueIn) => ({
  status: "reviewing",
  interval_days: dueIn + 1,
  dueIn,
}));

/** 25 words due (3 of them overdue), then mastered ones, begun ones and some for later days. */
const steps = [...DUE, ...MASTERED, ...LEARNING, ...LATER];
// "light" has every kind of content, so the review shows it all on one of its first cards.
const words = ["light", ...[...further, ...more].map(({ word }) => word)].slice(0, steps.length);

export const seedProgress = (): ProgressRecord[] =>
  ["free", "paid", "premium", "demo"].flatMap((learner) =>
    steps.map(({ dueIn, ...step }, index) => {
      const word = words[index] ?? "";
      return {
        id: `progress_${learner}_${index + 1}`,
        ...seedDates,
        user_email: `${learner}@example.com`,
        word_id: wordId(word),
        word_ref: wordRef(word),
        ...step,
        due_date: dueIn === null ? null : dayFromNow(dueIn),
        last_reviewed_at: step.status === "learning" ? null : seedDates.updated_date,
      };
    }),
  );
