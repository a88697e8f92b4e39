import { useQuery } from "@tanstack/react-query";
import { isValid } from "date-fns";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { useI18n } from "@/i18n/I18nProvider";
import { readTime } from "@/i18n/readTime";
import type { MessageKey } from "@/i18n/translate";
import { tutorFeedbackQuery, type TutorSessionFeedback } from "../api/voiceBilling";

/**
 * Each name is used twice, as the field in `persona_ratings` and as the end of the column's
 * translation key, so the two have to agree. The order here is the order of the columns.
 */
const TUTOR_RATING_DIMENSIONS = [
  "teaching",
  "fun",
  "intelligence",
  "authenticity",
  "support",
] as const;

/** Nothing is no 0: the learner did not rate it. */
const ratingText = (rating: number | null | undefined) => {
  if (rating == null) return "—";
  // The plus sign sets positive ratings apart: 2 becomes "+2", while 0 and -1 stay "0" and "-1".
  return rating > 0 ? `+${rating}` : String(rating);
};

/**
 * Falls back in steps: no time gives a dash, and a text that cannot be read as a time is shown as
 * it came.
 */
function timeText(time: string | null | undefined, locale: string): string {
  if (!time) return "—";
  const date = readTime(time);
  // Has to come before formatting, because `Intl.DateTimeFormat` throws a RangeError on an invalid
  // date and would break the whole table.
  if (!isValid(date)) return time;
  // The locale shapes the date, but the zone is fixed to UTC, so administrators in different
  // places see the same time. `h23` counts hours from 00 to 23, so five past midnight is 00:05.
  const format = new Intl.DateTimeFormat(locale, {
    dateStyle: "short",
    timeStyle: "medium",
    hourCycle: "h23",
    timeZone: "UTC",
  });
  return `${format.format(date)} (UTC)`;
}

/**
 * Serves as the table's row key and as the content of the last column; each run may therefore
 * appear only once.
 */
const rowKey = ({ run_id }: TutorSessionFeedback) => run_id;

export function TutorSessionFeedbackTable() {
  const { t, locale } = useI18n();
  const { data, error } = useQuery(tutorFeedbackQuery());
  // The cast is needed because keys are put together at run time. The compiler does not check
  // them, so a new dimension or evaluation status needs its translation added by hand.
  const text = (key: string) => t(`admin.voiceSessionFeedback.${key}` as MessageKey);
  const columns: Column<TutorSessionFeedback>[] = [
    {
      title: text("columns.time"),
      className: "whitespace-nowrap",
      cell: ({ updated_at }) => timeText(updated_at, locale),
    },
    { title: text("columns.user"), cell: ({ user_email }) => user_email },
    {
      title: text("columns.persona"),
      // `||` also catches an empty name, which would leave the cell blank.
      cell: ({ persona_display_name }) => persona_display_name || text("personaUnknown"),
    },
    ...TUTOR_RATING_DIMENSIONS.map((dimension): Column<TutorSessionFeedback> => ({
      title: text(`columns.${dimension}`),
      align: "right",
      cell: ({ persona_ratings }) => ratingText(persona_ratings?.[dimension]),
    })),
    {
      title: text("columns.comment"),
      className: "min-w-52 whitespace-pre-wrap",
      cell: ({ feedback_comment }) => feedback_comment || "—",
    },
    {
      title: text("columns.evalStatus"),
      cell: ({ eval_status }) => (eval_status ? text(`evalStatus.${eval_status}`) : "—"),
    },
    { title: text("columns.runId"), className: "font-mono text-xs", cell: rowKey },
  ];
  // Data is checked before the error: if a later refetch fails, the query keeps the rows it had
  // and they stay visible.
  return (
    <SettingsCard title={text("title")} description={text("subtitle")}>
      {data ? (
        <DataTable columns={columns} rows={data} rowKey={rowKey} empty={text("empty")} />
      ) : (
        <p className="text-sm text-muted-foreground">{text(error ? "loadFailed" : "loading")}</p>
      )}
    </SettingsCard>
  );
}
