import { ArrowRight, Plus, Sprout } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { DashboardStats } from "@/study/api/reviewSchedule";
import { Button } from "@/ui/Button";
import { Skeleton } from "@/ui/Skeleton";
import { Landscape } from "./Landscape";

interface DashboardGreetingProps {
  stats: Partial<DashboardStats> | undefined;
  isLoading: boolean;
  /** Null while there is no wordbook to add to. */
  onAddWords: (() => void) | null;
}

/** Says what to do next: due words first, then new ones, then a new vocabulary. */
export function DashboardGreeting({ stats, isLoading, onAddWords }: DashboardGreetingProps) {
  const { t } = useI18n();
  return (
    <section className="relative isolate -mx-4 overflow-hidden px-4 pt-safe-30 pb-3 md:mx-0 md:rounded-2xl md:border md:border-border md:bg-card md:p-10 md:shadow-sm">
      <Landscape />
      <h1 className="font-title text-2xl font-semibold md:text-3xl">{t("dashboard.welcome")}</h1>
      {stats && <Plan stats={stats} onAddWords={onAddWords} />}
      {isLoading && (
        <div className="animate-late-in">
          <Skeleton className="mt-3 w-56" />
          <div className="mt-6 flex flex-col gap-3 sm:flex-row">
            <Skeleton className="h-13 rounded-xl sm:w-48" />
            <Skeleton className="h-13 rounded-xl sm:w-44" />
          </div>
        </div>
      )}
    </section>
  );
}

interface PlanProps {
  stats: Partial<DashboardStats>;
  onAddWords: (() => void) | null;
}

function Plan({ stats, onAddWords }: PlanProps) {
  const { t, tn } = useI18n();
  const due = stats.due_today_count ?? 0;
  const waiting = stats.waiting_count ?? 0;
  const total = stats.total_words_in_plan ?? 0;

  const summary = [tn("dashboard.summary.wordsInLibrary", total)];
  const steps: { path: string; label: string }[] = [];
  if (due > 0) {
    summary.push(tn("dashboard.summary.dueForReview", due));
    steps.push({ path: "/review", label: tn("dashboard.actions.reviewWords", due) });
  }
  if (waiting > 0) steps.push({ path: "/learn", label: t("dashboard.actions.learnNewWords") });
  if (steps.length === 0) steps.push({ path: "/library", label: t("learn.selector.title") });

  return (
    <>
      <p className="mt-1.5 text-sm text-muted-foreground md:text-base">{summary.join(" · ")}</p>
      {total === 0 && (
        <div className="mt-5 max-w-md">
          <h2 className="flex items-center gap-2 text-lg font-semibold">
            <Sprout aria-hidden className="size-5 text-success" />
            {t("dashboard.empty.title")}
          </h2>
          <p className="mt-1 text-muted-foreground">{t("dashboard.empty.description")}</p>
        </div>
      )}
      <div className="mt-5 flex flex-col gap-3 sm:flex-row">
        {steps.map(({ path, label }, index) => (
          <Button key={path} asChild size="lg" variant={index === 0 ? "default" : "outline"}>
            <Link to={path}>
              {label}
              {index === 0 && <ArrowRight aria-hidden />}
            </Link>
          </Button>
        ))}
        {total === 0 && (
          <Button size="lg" variant="outline" disabled={!onAddWords} onClick={() => onAddWords?.()}>
            <Plus aria-hidden />
            {t("dashboard.empty.addWords")}
          </Button>
        )}
      </div>
    </>
  );
}
