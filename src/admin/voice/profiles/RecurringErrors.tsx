/*
 * Shows a learner's error patterns as a table under a heading, or a line of text when there are
 * none. The columns are built during render, because titles, category names and dates follow the
 * reader's language.
 */
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { SectionHead } from "@/ui/SectionHead";
import type { ErrorPattern } from "../api/learnerProfiles";
import { formatProfileTimestamp } from "./formatProfileTimestamp";

const rowKey = ({ id }: ErrorPattern) => id;

export function RecurringErrors({ patterns }: { patterns: readonly ErrorPattern[] }) {
  const { t, locale } = useI18n();
  const columns: Column<ErrorPattern>[] = [
    { title: t("adminLearnerProfiles.pattern"), cell: ({ pattern }) => pattern },
    {
      title: t("adminLearnerProfiles.category"),
      // A null or missing category is passed on as an empty suffix, so composedKey gets a string
      // in either case.
      cell: ({ category }) => t(composedKey("adminLearnerProfiles.category.", category ?? "")),
    },
    {
      title: t("adminLearnerProfiles.occurrenceCount"),
      align: "right",
      cell: ({ occurrenceCount }) => occurrenceCount,
    },
    {
      title: t("adminLearnerProfiles.firstSeen"),
      // A missing time shows as a dash and text that is no valid time is shown unchanged. A bare
      // 2024-03-05 is read as local midnight, so it stays the 5th in every time zone.
      cell: ({ firstSeenOn }) => formatProfileTimestamp(firstSeenOn, locale),
    },
    {
      title: t("adminLearnerProfiles.lastSeen"),
      cell: ({ lastSeenOn }) => formatProfileTimestamp(lastSeenOn, locale),
    },
  ];
  return (
    <section className="space-y-3">
      <SectionHead
        title={t("adminLearnerProfiles.recurringErrorsTitle")}
        description={t("adminLearnerProfiles.recurringErrorsHint")}
      />
      {patterns.length > 0 ? (
        <DataTable columns={columns} rows={patterns} rowKey={rowKey} />
      ) : (
        <p className="text-sm text-muted-foreground">
          {t("adminLearnerProfiles.noRecurringErrors")}
        </p>
      )}
    </section>
  );
}
