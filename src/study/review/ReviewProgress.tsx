import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { dueReviewQueueQuery, type DueReviewQueue } from "@/study/api/reviewSchedule";
import { Progress } from "@/ui/Progress";

const toCount = (value: unknown) => Math.max(0, Number(value) || 0);

const readCounts = (queue: Partial<DueReviewQueue>) => ({
  done: toCount(queue.reviewed_today_count),
  due: toCount(queue.active_due_count),
});

/** The day's progress as the backend counts it; it moves with each accepted save. */
export function ReviewProgress({ email }: { email: string }) {
  const { t, tn } = useI18n();
  const { data } = useQuery({ ...dueReviewQueueQuery(email), select: readCounts });
  const { done = 0, due = 0 } = data ?? {};
  const total = done + due;
  return (
    <header className="flex flex-col gap-2">
      <div className="flex items-end gap-3">
        <h1 className="font-title text-2xl leading-none font-semibold">{t("review.title")}</h1>
        <p className="text-sm leading-none text-muted-foreground">{tn("review.dueToday", due)}</p>
        <p className="ml-auto text-sm leading-none font-medium tabular-nums">
          {done} / {total}
        </p>
      </div>
      <Progress
        value={total > 0 ? (done / total) * 100 : 0}
        aria-label={t("review.title")}
        className="[&>*]:transition-none"
      />
    </header>
  );
}
