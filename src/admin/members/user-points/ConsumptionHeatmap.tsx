/*
 * Draws daily consumption as a calendar of buttons, one column per week and one cell per day. The
 * days are arranged into weeks first, and the colour scale is then derived from those same weeks.
 * The selected day is owned by the parent, and a press only reports the new choice through
 * onSelect.
 */
import { useMemo } from "react";
import { cn } from "@/ui/cn";
import { formatPoints, type UserPointsSummary } from "../api/points";
import { buildConsumptionHeatmap, heatmapLevels } from "./consumptionHeatmap";

/**
 * One label for each of the seven rows, starting with Sunday; blank ones keep their row's height.
 * Since blanks repeat, the index serves as key.
 */
const HEATMAP_WEEKDAY_LABELS = ["日", "", "", "三", "", "五", ""];
/**
 * The level of a cell is an index into this list, from 0 to 4, and the legend prints it in the
 * same order from few to many. Adding a tone means changing the levels too.
 */
const HEATMAP_LEVEL_TONES = [
  "bg-muted",
  "bg-primary/15",
  "bg-primary/35",
  "bg-primary/60",
  "bg-primary/85",
];

interface ConsumptionHeatmapProps {
  days: UserPointsSummary["dailyConsumption"];
  selected: string | null;
  onSelect: (day: string | null) => void;
}

/** The points used on each of the last 90 days. Another press on the same day lets it go. */
export function ConsumptionHeatmap({ days, selected, onSelect }: ConsumptionHeatmapProps) {
  // Rebuilt only when the array itself changes, so the caller should pass the same one between
  // renders.
  const weeks = useMemo(() => buildConsumptionHeatmap(days), [days]);
  const levelOf = heatmapLevels(weeks);
  return (
    <div className="w-fit max-w-full rounded-xl border border-border bg-card p-4">
      <div className="flex gap-1 overflow-x-auto p-1">
        <div aria-hidden className="grid grid-rows-7 gap-1 pr-1 text-xs text-muted-foreground">
          {HEATMAP_WEEKDAY_LABELS.map((label, weekday) => (
            <span key={weekday} className="h-4 leading-4">
              {label}
            </span>
          ))}
        </div>
        {weeks.map((week) => (
          <div key={week[0]?.date} className="flex flex-col gap-1">
            {week.map(({ date, consumed }) => {
              // The button has no content, so this text is both its tooltip and its accessible
              // name.
              const text = `${date}（UTC）：消耗 ${formatPoints(consumed)} 点`;
              return (
                <button
                  key={date}
                  type="button"
                  title={text}
                  aria-label={text}
                  aria-pressed={date === selected}
                  onClick={() => onSelect(date === selected ? null : date)}
                  className={cn(
                    "size-4 rounded-xs",
                    HEATMAP_LEVEL_TONES[levelOf(consumed)],
                    date === selected && "ring-2 ring-ring",
                  )}
                />
              );
            })}
          </div>
        ))}
      </div>
      <p className="mt-2 flex items-center justify-end gap-1 text-xs text-muted-foreground">
        少
        {HEATMAP_LEVEL_TONES.map((tone) => (
          <span key={tone} aria-hidden className={cn("size-3 rounded-xs", tone)} />
        ))}
        多
      </p>
    </div>
  );
}
