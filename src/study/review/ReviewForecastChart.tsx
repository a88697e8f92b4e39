import { useQuery } from "@tanstack/react-query";
import { startOfToday } from "date-fns";
import { memo } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { scheduleProbeQuery } from "@/study/api/reviewSchedule";
import { cn } from "@/ui/cn";
import { buildForecast, type ForecastDay } from "./forecast";

const TONES: Record<ForecastDay["tone"], string> = {
  today: "bg-primary",
  busy: "bg-destructive/70",
  quiet: "bg-primary/35",
};

/** How many words fall due on each of the coming days, today first. */
export const ReviewForecastChart = memo(function ReviewForecastChart({
  days = 30,
}: {
  days?: number;
}) {
  const { t, tn } = useI18n();
  const email = useAuth().user?.email ?? "";
  const { data } = useQuery({ ...scheduleProbeQuery(email), enabled: Boolean(email) });
  const forecast = buildForecast(data, days, startOfToday());
  const title = t("review.forecast.title", { days });
  const labelEvery = days <= 7 ? 1 : Math.floor(days / 8) + 1;
  // Words are counted whole, so an odd peak has no line at its half.
  const lines = forecast.peak % 2 === 0 ? [1, 0.5, 0] : [1, 0];

  return (
    <section className="rounded-2xl border border-border bg-card px-4 pt-3 pb-2.5 shadow-sm">
      <h2 className="text-sm font-medium text-muted-foreground">{title}</h2>
      <div className="mt-2 flex h-30 gap-2 [@media(max-height:720px)]:h-18 text-[0.6875rem] leading-none text-muted-foreground tabular-nums">
        <div aria-hidden className="relative mb-5 w-5 shrink-0 text-right">
          {lines.map((share) => (
            <span
              key={share}
              className="absolute right-0 translate-y-1/2"
              style={{ bottom: `${share * 100}%` }}
            >
              {share * forecast.peak}
            </span>
          ))}
        </div>
        <ul aria-label={title} className="flex min-w-0 flex-1">
          {forecast.days.map(({ offset, count, label, tone }) => {
            const name = offset === 0 ? t("review.forecast.today") : label;
            return (
              <li key={offset} className="group relative flex min-w-0 flex-1 flex-col">
                <span className="flex flex-1 items-end justify-center border-b border-border px-[12%]">
                  <span
                    aria-hidden
                    className={cn("w-full max-w-9 rounded-t-sm", TONES[tone])}
                    style={{ height: `${(count / forecast.peak) * 100}%` }}
                  />
                </span>
                <span className="flex h-5 items-end justify-center whitespace-nowrap">
                  {offset % labelEvery === 0 && <span aria-hidden>{name}</span>}
                </span>
                <span
                  className={cn(
                    "pointer-events-none absolute bottom-full z-10 mb-1 flex flex-col gap-1 rounded-lg border border-border bg-popover px-2.5 py-2 text-xs leading-tight whitespace-nowrap text-popover-foreground opacity-0 shadow-md transition-opacity group-hover:opacity-100",
                    offset < forecast.days.length / 2 ? "left-0" : "right-0",
                  )}
                >
                  <span className="font-medium">{name}</span>
                  <span>
                    {t("review.forecast.dueLabel")}: {/* What is not known is no 0. */}
                    {data ? tn("review.forecast.dueCount", count) : "—"}
                  </span>
                </span>
              </li>
            );
          })}
        </ul>
      </div>
    </section>
  );
});
