import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { getSenseFrequencyRank } from "../api/frequency";
import type { WordSense } from "../api/records";
import { SENSE_FREQUENCY_LEVELS } from "../api/senseRows";
import { SENSE_RANK_CLASSES } from "../senses/SenseChip";

/** Tells what the colours of the shown senses mean. */
export function SenseLevelLegend({ senses }: { senses: readonly WordSense[] }) {
  const { t } = useI18n();
  const ranks = new Set(senses.map(getSenseFrequencyRank));
  return (
    <ul className="flex flex-wrap gap-x-3.5 gap-y-1 text-xs text-muted-foreground">
      {SENSE_FREQUENCY_LEVELS.filter((rank) => ranks.has(rank)).map((rank) => (
        <li key={rank} className="flex items-center gap-1.5">
          <span
            aria-hidden
            className={cn("size-2.5 rounded-full border", SENSE_RANK_CLASSES[rank])}
          />
          {t(`senseEditor.level${rank}`)}
        </li>
      ))}
    </ul>
  );
}
