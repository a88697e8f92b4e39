/*
 * Lets the learner rate the role on five scales, add a comment and send both as feedback on one
 * run. Every edit replaces a single draft object, and submitting hands over that very object.
 * Comparing it with the one last saved tells whether the thanks may still be shown.
 */
import { useRef, useState } from "react";
import { withDeadline } from "@/api/deadline";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { Slider } from "@/ui/Slider";
import { Textarea } from "@/ui/Textarea";
import { VOICE_SESSIONS_KEY } from "../api/sessionHistory";
import type { PersonaRatings, SessionReport, SubmitSessionFeedback } from "../api/sessionReport";
import { feedbackKey } from "./sessionReportQuery";

/**
 * The order of the sliders. `satisfies` makes the compiler refuse a name that is not a rating
 * field.
 */
const RATING_DIMENSIONS = [
  "teaching",
  "fun",
  "intelligence",
  "authenticity",
  "support",
] as const satisfies readonly (keyof PersonaRatings)[];

const COMMENT_MAX_LENGTH = 1000;

/** Those of an earlier visit. */
const ratedIn = ({ persona_ratings }: SessionReport): PersonaRatings =>
  Object.fromEntries(
    Object.entries(persona_ratings ?? {}).filter(([, rating]) => typeof rating === "number"),
  );

/**
 * 3 becomes "+3", while 0 and -2 stay "0" and "-2".
 */
const signed = (value: number) => (value > 0 ? `+${value}` : String(value));

interface Draft {
  ratings: PersonaRatings;
  comment: string;
}

/**
 * Sends all ratings and the comment under a deadline. A comment of nothing but spaces is sent as
 * null.
 */
const feedbackWrite = (runToken: string, submitFeedback: SubmitSessionFeedback) => ({
  ...write(
    // Sent once more it does no harm: it is always the whole of it.
    ({ ratings, comment }: Draft) =>
      withDeadline(submitFeedback(runToken, ratings, comment.trim() || null)),
    () => [VOICE_SESSIONS_KEY],
  ),
  mutationKey: feedbackKey(runToken),
});

interface PersonaRatingProps {
  runToken: string;
  report: SessionReport;
  submitFeedback: SubmitSessionFeedback;
}

/** What the learner thinks of the role. Only what was touched is rated: no rating is not a zero. */
export function PersonaRating({ runToken, report, submitFeedback }: PersonaRatingProps) {
  const { t } = useI18n();
  // Filled from the report on the first render only, so a report that is loaded again does not
  // overwrite what the learner is editing.
  const [draft, setDraft] = useState<Draft>(() => ({
    ratings: ratedIn(report),
    comment: report.feedback_comment ?? "",
  }));
  /** What has been changed since, even while it was being sent, is not saved. */
  const [saved, setSaved] = useState<Draft | null>(null);
  const { ratings, comment } = draft;
  // Holds the draft from before the latest press on a slider. It is a ref because changing it need
  // not draw anything.
  const beforeTouch = useRef(draft);
  const feedback = useAction(feedbackWrite(runToken, submitFeedback), {
    failed: () => t("voice.tutor.report.submitFailed"),
    inline: true,
    // `sent` is the draft given to `run`, which may no longer be the current one when the reply
    // arrives.
    onDone: (_, sent) => setSaved(sent),
  });
  // Compares objects, not their contents. If draft A is sent and edited into B meanwhile, `saved`
  // becomes A and nothing is reported as saved. Editing a value back to what it was makes a new
  // object too.
  const isSaved = saved === draft && !feedback.busy && !feedback.problem;

  const edit = (changes: Partial<Draft>) => {
    // Always a new object, which is what `isSaved` relies on. An old error no longer fits the
    // changed draft, so it goes as well.
    setDraft({ ...draft, ...changes });
    feedback.forgetProblem();
  };
  // Counts the keys, not the values, so a rating of 0 is enough to submit.
  const isRated = Object.keys(ratings).length > 0;

  return (
    <form
      className="space-y-4"
      onSubmit={(event) => {
        // Otherwise the browser would submit the form itself and reload the page.
        event.preventDefault();
        feedback.run(draft);
      }}
    >
      <SectionHead
        title={t("voice.tutor.report.rateTitle")}
        description={t("voice.tutor.report.rateHint")}
      />
      <div>
        {RATING_DIMENSIONS.map((dimension) => {
          // Null means untouched. The slider then stands at 0 like one rated 0, and only the dash
          // beside it shows the difference.
          const rating = ratings[dimension] ?? null;
          const label = t(`voice.tutor.report.dim.${dimension}`);
          return (
            <div key={dimension} className="grid grid-cols-[6.5rem_1fr_2rem] items-center gap-3">
              <span className="text-sm">{label}</span>
              <Slider
                aria-label={label}
                min={-5}
                max={5}
                filled={false}
                value={rating ?? 0}
                onValueChange={(value) => edit({ ratings: { ...ratings, [dimension]: value } })}
                onPointerDown={() => {
                  // Must come before the edit below. When the browser cancels the press, for
                  // instance because the finger turns out to scroll, this draft is put back, and a
                  // rating that the press created disappears again.
                  beforeTouch.current = draft;
                  // It stands at 0 already: who presses there means it.
                  if (rating === null) edit({ ratings: { ...ratings, [dimension]: 0 } });
                }}
                onPointerCancel={() => setDraft(beforeTouch.current)}
              />
              <span
                className={cn(
                  "text-right tabular-nums",
                  rating === null ? "text-muted-foreground" : "font-semibold",
                )}
              >
                {rating === null ? "—" : signed(rating)}
              </span>
            </div>
          );
        })}
      </div>
      <Textarea
        rows={2}
        maxLength={COMMENT_MAX_LENGTH}
        aria-label={t("voice.tutor.report.commentPlaceholder")}
        placeholder={t("voice.tutor.report.commentPlaceholder")}
        value={comment}
        onChange={(event) => edit({ comment: event.target.value })}
      />
      <div className="flex min-h-11 items-center justify-end gap-3">
        {feedback.problem && (
          <p role="alert" className="text-sm text-destructive">
            {feedback.problem}
          </p>
        )}
        <output className="text-sm text-success">
          {isSaved && t("voice.tutor.report.submitted")}
        </output>
        <Button
          type="submit"
          variant="secondary"
          busy={feedback.busy}
          disabled={!isRated && !comment.trim()}
        >
          {t(feedback.busy ? "voice.tutor.report.submitting" : "voice.tutor.report.submit")}
        </Button>
      </div>
    </form>
  );
}
