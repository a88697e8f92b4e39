import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { Progress } from "@/ui/Progress";
import { Tooltip } from "@/ui/Tooltip";
import type { LearnProgress } from "./learnQueue";

interface FigureProps {
  value: number;
  label: string;
  explanation: string;
  /** The colour of its share in the bar. */
  mark: string;
}

function Figure({ value, label, explanation, mark }: FigureProps) {
  return (
    <Tooltip content={explanation}>
      <button
        type="button"
        className="flex min-w-0 items-baseline gap-1.5 rounded-md text-left text-sm text-muted-foreground"
      >
        <span aria-hidden className={cn("size-2 shrink-0 self-center rounded-full", mark)} />
        <span className="truncate">{label}</span>
        <span className="font-semibold text-foreground tabular-nums">{value}</span>
      </button>
    </Tooltip>
  );
}

export function LearnProgressPanel({ progress }: { progress: LearnProgress }) {
  const { t } = useI18n();
  const { total, mastered, learning, waiting, remaining } = progress;
  const share = (count: number) => (total > 0 ? (count / total) * 100 : 0);

  return (
    <section className="flex flex-col gap-2">
      <div className="flex justify-between gap-4 text-sm text-muted-foreground tabular-nums">
        <span>
          {t("learn.totalWords")} <b className="font-semibold text-foreground">{total}</b>
        </span>
        <span>
          {t("learn.remaining")} <b className="font-semibold text-foreground">{remaining}</b>
        </span>
      </div>
      <Progress
        value={share(mastered)}
        secondValue={share(learning)}
        tone="success"
        aria-label={t("dashboard.stats.mastered")}
      />
      <div className="flex justify-between gap-3">
        <Figure
          value={waiting}
          label={t("learn.status.waiting")}
          explanation={t("learn.status.waitingTooltip")}
          mark="bg-foreground/15"
        />
        <Figure
          value={learning}
          label={t("dashboard.progress.learning")}
          explanation={t("learn.status.learningTooltip")}
          mark="bg-success/40"
        />
        <Figure
          value={mastered}
          label={t("dashboard.stats.mastered")}
          explanation={t("learn.status.masteredTooltip")}
          mark="bg-success"
        />
      </div>
    </section>
  );
}
