import { ArrowRight } from "lucide-react";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { DashboardStats } from "@/study/api/reviewSchedule";
import { Button } from "@/ui/Button";
import { Skeleton } from "@/ui/Skeleton";
import { Landscape } from "./Landscape";

interface DashboardGreetingProps {
  stats: Partial<DashboardStats> | undefined;
  isLoading: boolean;
}

/** Says what to do next: due words first, then new ones, then a new vocabulary. */
export function DashboardGreeting({ stats, isLoading }: DashboardGreetingProps) {
  const { t } = useI18n();
  return (
    <section className="relative isolate -mx-4 overflow-hidden px-4 pt-safe-30 pb-3 md:mx-0 md:rounded-2xl md:border md:border-border md:bg-card md:p-10 md:shadow-sm">
      <Landscape />
      <h1 className="font-title text-2xl font-semibold md:text-3xl">{t("dashboard.welcome")}</h1>
      {stats && <Plan stats={stats} />}
      {isLoading && (
        <div className="animate-late-in">
          <Skeleton className="mt-3 w-56" />
          <Skeleton className="mt-7 h-13 rounded-xl sm:w-56" />
        </div>
      )}
    </section>
  );
}

function Plan({ stats }: { stats: Partial<DashboardStats> }) {
  const { t, tn } = useI18n();
  const due = stats.due_today_count ?? 0;
  const waiting = stats.waiting_count ?? 0;
  const summary = [
    tn("dashboard.summary.wordsInLibrary", stats.total_words_in_plan ?? 0),
    ...(due > 0 ? [tn("dashboard.summary.dueForReview", due)] : []),
  ];
  const steps: { path: string; label: ReactNode }[] = [
    ...(due > 0 ? [{ path: "/review", label: tn("dashboard.actions.reviewWords", due) }] : []),
    ...(waiting > 0 ? [{ path: "/learn", label: t("dashboard.actions.learnNewWords") }] : []),
  ];
  if (steps.length === 0) steps.push({ path: "/library", label: t("learn.selector.title") });

  return (
    <>
      <p className="mt-1.5 text-sm text-muted-foreground md:text-base">{summary.join(" · ")}</p>
      <div className="mt-5 flex flex-col gap-3 sm:flex-row">
        {steps.map(({ path, label }, index) => (
          <Button key={path} asChild size="lg" variant={index === 0 ? "default" : "outline"}>
            <Link to={path}>
              {label}
              {index === 0 && <ArrowRight aria-hidden />}
            </Link>
          </Button>
        ))}
      </div>
    </>
  );
}
