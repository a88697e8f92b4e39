/*
 * Draws the learner's words as a bar split by frequency level, with a legend below. Both come from
 * one list of segments, so their order, colours and counts agree.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import {
  FREQUENCY_LEVEL_ORDER,
  getFrequencyLevelClass,
  getFrequencyLevelLabel,
} from "@/words/api/frequency";
import type { SessionReport } from "../api/sessionReport";

/**
 * Taken from the report's own type, so it follows any change there; it may be missing.
 */
type Buckets = NonNullable<NonNullable<SessionReport["stats"]>["learner"]>["frequency_buckets"];

/** How common the learner's words were. */
export function FrequencyBar({ buckets }: { buckets: Buckets }) {
  const { t, locale } = useI18n();
  // "unranked" goes last and falls back to its own label and colour. Levels without words are left
  // out.
  const segments = [...FREQUENCY_LEVEL_ORDER, "unranked" as const]
    .map((level) => ({
      level,
      count: buckets?.[level] ?? 0,
      label: getFrequencyLevelLabel(level, locale) ?? t("voice.tutor.report.freqUnranked"),
      color: getFrequencyLevelClass(level) ?? "bg-muted text-muted-foreground",
    }))
    .filter(({ count }) => count > 0);
  // Without any words the heading goes too.
  if (segments.length === 0) return null;

  // Widths follow the counts: 30 and 10 words take about three quarters and one quarter, though a
  // minimum width keeps small counts readable. The bar is hidden from screen readers, which get
  // the counts from the legend.
  return (
    <div className="space-y-2">
      <h3 className="text-sm font-medium">{t("voice.tutor.report.freqTitle")}</h3>
      <div aria-hidden className="flex gap-0.5 overflow-hidden rounded-lg text-xs font-semibold">
        {segments.map(({ level, count, label, color }) => (
          <span
            key={level}
            title={`${label} × ${count}`}
            style={{ flex: `${count} 1 0` }}
            className={cn("min-w-5 py-2 text-center tabular-nums", color)}
          >
            {count}
          </span>
        ))}
      </div>
      {/* Fingers find no tooltips. */}
      <ul className="flex flex-wrap gap-x-4 gap-y-1 text-xs text-muted-foreground">
        {segments.map(({ level, count, label, color }) => (
          <li key={level} className="flex items-center gap-1.5">
            <span aria-hidden className={cn("size-2.5 rounded-xs ring-1 ring-current/30", color)} />
            {label}
            <span className="sr-only">{` × ${count}`}</span>
          </li>
        ))}
      </ul>
    </div>
  );
}
