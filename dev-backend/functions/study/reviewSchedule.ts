import { dayFromNow } from "../../days";
import { fields, list, number, text, texts } from "../../readers";
import type { ProgressRecord, WordRecord } from "../../records";
import type { World } from "../../world";
import { byAction, type Context, type FunctionTable } from "../types";

const LAST_DAY = 365;

/**
 * The saved ratings are the records of the entity "ReviewResult": `user_email`, `review_run_id`,
 * `word_ref`, `word_id`, `rating` and `missed_sense_ids`. The marked senses are those of
 * "UserWordSenseProgress": `user_email`, `word_id`, `sense_id` and `missed_count`.
 */
const results = (world: World) => world.records("ReviewResult");

export const reviewScheduleFunctions: FunctionTable = {
  reviewScheduleService: byAction({
    getActiveDueQueue: (payload, context) => {
      const email = context.requireUser().email;
      const due = dueRows(context, email);
      const excluded = new Set(texts(payload.exclude_word_refs));
      const rows = due
        .filter((row) => !excluded.has(row.word_ref))
        .slice(0, number(payload.limit, due.length));
      const overdue = due.filter((row) => isOverdue(row, context)).length;
      return {
        items: rows.map((row) => ({
          word_ref: row.word_ref,
          bucket: isOverdue(row, context) ? "overdue" : "today",
        })),
        cards: payload.include_words === true ? rows.flatMap((row) => card(context, row)) : [],
        active_due_word_refs: rows.map((row) => row.word_ref),
        active_due_count: due.length,
        overdue_count: overdue,
        today_count: due.length - overdue,
        reviewed_today_count: reviewedToday(context, email),
      };
    },

    submitReviewResult: (payload, context) => {
      const email = context.requireUser().email;
      const result = {
        user_email: email,
        review_run_id: text(payload.review_run_id),
        word_ref: text(payload.word_ref),
      };
      // Before the test whether it is due: a repeated result finds its word scheduled already.
      if (results(context.world).find(result)) return { already_applied: true };
      const row = dueRows(context, email).find(({ word_ref }) => word_ref === result.word_ref);
      if (!row) return { stale: true };

      const rating = number(payload.rating);
      const interval = nextInterval(rating, row.interval_days);
      context.world.records("UserWordProgress").update(row.id, {
        status: "reviewing",
        interval_days: interval,
        due_date: context.today(interval),
        last_reviewed_at: context.now().toISOString(),
      });
      results(context.world).create({
        ...result,
        word_id: row.word_id,
        rating,
        missed_sense_ids: texts(payload.missed_sense_ids),
      });
      return {
        schedule_delta: {
          date_count_deltas: [
            { day_offset: 0, delta: -1 },
            { day_offset: interval, delta: 1 },
          ],
          active_due_count_delta: -1,
        },
      };
    },

    getScheduleProbe: (payload, context) => {
      const rows = scheduledRows(context, context.requireUser().email);
      const days = Array.from({ length: number(payload.window_days, 30) }, (_, day_offset) => {
        const date = context.today(day_offset);
        const count = rows.filter((row) =>
          day_offset === 0 ? isDue(row, context) : row.due_date === date,
        ).length;
        return { day_offset, count, date, label: date.slice(5) };
      });
      return {
        date_counts: days.filter(({ count }) => count > 0),
        active_due_count: days[0]?.count ?? 0,
      };
    },

    getDashboardStats: (_payload, context) => {
      const { world } = context;
      const email = context.requireUser().email;
      const progress = world.records("UserWordProgress").filter({ user_email: email });
      const begun = progress.filter((row) => row.status !== "new");
      const planned = new Set([
        ...world
          .records("VocabularyList")
          .filter({ created_by: email })
          .flatMap((vocabulary) => vocabulary.word_ids),
        ...progress.map((row) => row.word_id),
      ]);
      return {
        due_today_count: dueRows(context, email).length,
        mastered_count: begun.filter((row) => row.status === "mastered").length,
        waiting_count: planned.size - begun.length,
        total_words_in_plan: planned.size,
      };
    },
  }),

  reviewProgressService: byAction({
    saveMissedWordSenses: (payload, { world, requireUser }) => {
      const user_email = requireUser().email;
      const word_id = text(fields(payload.word).id);
      const rows = world.records("UserWordSenseProgress");
      const known = list(payload.senses).map((sense) => text(fields(sense).id));
      const senseIds = texts(payload.selectedSenseIds).filter((id) => known.includes(id));
      let updated = 0;
      for (const sense_id of senseIds) {
        const row = rows.find({ user_email, word_id, sense_id });
        const missed_count = number(row?.missed_count) + 1;
        if (row) rows.update(row.id, { missed_count });
        else rows.create({ user_email, word_id, sense_id, missed_count });
        updated += row ? 1 : 0;
      }
      return { created: senseIds.length - updated, updated };
    },
  }),
};

const scheduledRows = ({ world }: Context, email: string): ProgressRecord[] =>
  world
    .records("UserWordProgress")
    .filter({ user_email: email, status: { $in: ["learning", "reviewing"] } });

const isDue = (row: ProgressRecord, { today }: Context) =>
  row.due_date !== null && row.due_date <= today();

const isOverdue = (row: ProgressRecord, { today }: Context) =>
  row.due_date !== null && row.due_date < today();

/** The longest overdue first. */
const dueRows = (context: Context, email: string): ProgressRecord[] =>
  scheduledRows(context, email)
    .filter((row) => isDue(row, context))
    .toSorted((a, b) => (a.due_date ?? "").localeCompare(b.due_date ?? ""));

function reviewedToday({ world }: Context, email: string): number {
  const midnight = new Date(`${dayFromNow()}T00:00:00`).toISOString();
  return results(world)
    .filter({ user_email: email })
    .filter((result) => result.created_date >= midnight).length;
}

/** The word as review cards carry it: its details stand at the top level. */
function card({ world }: Context, row: ProgressRecord): WordRecord[] {
  const word = world.records("WordV2").get(row.word_id);
  if (!word) return [];
  const { detail_content, advanced_content: _advanced, ...rest } = word;
  return [{ ...detail_content, ...rest, ref: row.word_ref }];
}

function nextInterval(rating: number, interval: number): number {
  const factor = [0, 0, 1, 1.6, 2.5][rating] ?? 1;
  return Math.min(Math.max(1, Math.round(Math.max(interval, 1) * factor)), LAST_DAY);
}
