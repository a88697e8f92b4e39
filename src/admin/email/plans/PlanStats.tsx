/*
 * Shows the figures of the chosen plan and, below them, its latest runs. Totals and run times come
 * with the plan prop, while PlanRuns fetches the runs by a query of its own, so either part can be
 * newer than the other. Without a plan there is only a hint, and no runs are requested because
 * PlanRuns is not mounted.
 */
import { useQuery } from "@tanstack/react-query";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import { StatTile } from "@/ui/StatTile";
import { planRunsQuery } from "../api/adminEmail";
import type { EmailPlan } from "../api/readEmail";
import { BESIDE_COLUMN } from "../besideColumn";
import { EmailActionUnavailableAlert } from "../EmailActionUnavailableAlert";
import { EmailDeliveryStatusBadge } from "../EmailDeliveryStatusBadge";

/**
 * The spinner sits beside the title, so runs that are already known stay readable while they are
 * fetched again. A failure likewise adds an alert with a retry above the list instead of replacing
 * it.
 */
function PlanRuns({ plan }: { plan: EmailPlan }) {
  // The empty default also stands in while the first request runs or after it failed. That is why
  // the "no runs" text below waits until nothing is being fetched and there is no error.
  const { data: runs = [], isFetching, error, refetch } = useQuery(planRunsQuery(plan));
  return (
    <section className="space-y-3">
      <SectionHead title="最近 Plan Runs" actions={isFetching && <Spinner className="mt-1.5" />} />
      {error && (
        <EmailActionUnavailableAlert action="listPlanRuns" error={error} onRetry={refetch} />
      )}
      {runs.length === 0 && !isFetching && !error && (
        <p className="text-sm text-muted-foreground">暂无运行记录</p>
      )}
      <ul className="space-y-2">
        {runs.map(({ id, status, started, sent, failed }) => (
          <li key={id} className="rounded-lg border border-border bg-card p-3 text-sm">
            <p className="flex items-center justify-between gap-2">
              <span className="truncate font-mono text-xs">{id}</span>
              <EmailDeliveryStatusBadge status={status} />
            </p>
            <p className="mt-1 text-xs text-muted-foreground">
              {`${formatAdminLocaleTime(started)} · sent ${sent} · failed ${failed}`}
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

export function PlanStats({ plan }: { plan: EmailPlan | null }) {
  // The key ties PlanRuns to one plan: choosing another mounts a fresh instance instead of handing
  // the new plan to the old one. A plan without a template key shows a dash.
  return (
    <aside className={cn(BESIDE_COLUMN, "min-w-0 space-y-5")}>
      <section className="space-y-3">
        <SectionHead title="Plan 统计" />
        {plan ? (
          <>
            <div className="text-sm">
              <p className="font-medium wrap-anywhere">{plan.title}</p>
              <p className="text-muted-foreground">{`${plan.template_key || "—"} · ${plan.state}`}</p>
            </div>
            <ul className="grid grid-cols-2 gap-3">
              <StatTile label="Recipients" value={plan.stats.recipients} />
              <StatTile label="Queued" value={plan.stats.queued} />
              <StatTile label="Sent" value={plan.stats.sent} />
              <StatTile label="Failed" value={plan.stats.failed} />
            </ul>
            <p className="text-sm text-muted-foreground">
              {`Last run: ${formatAdminLocaleTime(plan.lastRun)}`}
              <br />
              {`Next run: ${formatAdminLocaleTime(plan.nextRun)}`}
            </p>
          </>
        ) : (
          <p className="text-sm text-muted-foreground">选择一个 Plan 查看统计和 Runs。</p>
        )}
      </section>
      {plan && <PlanRuns key={plan.identity} plan={plan} />}
    </aside>
  );
}
