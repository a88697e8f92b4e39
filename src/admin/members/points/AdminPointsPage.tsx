/*
 * Builds the admin overview of points: feature switches, tables of totals, expiries, holders and
 * sources, and two maintenance buttons. Flags and statistics come from separate queries, so a
 * failure of one is shown without hiding the other. A sweep is answered with a message, while a
 * reconciliation also leaves its report in the page's state, from which the alert above the tables
 * is drawn. The column lists sit at module level, each typed by the list of the overview it shows.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { TogglePill } from "@/admin/kit/TogglePill";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { FailedLoads, Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import {
  expirySweepWrite,
  featureFlagsQuery,
  featureFlagWrite,
  formatPoints,
  pointsOverviewQuery,
  reconcileWrite,
  type PointsOverview,
  type ReconcileReport,
} from "../api/points";
import { growthFlagLabel } from "./pointLabels";

/**
 * Takes the type of one element from a list of the overview, so a column that reads a field its
 * list does not have fails to compile.
 */
type Row<List extends keyof PointsOverview> = PointsOverview[List][number];

/**
 * Right-aligned column whose value goes through formatPoints, counts of users and batches
 * included. The comma in the type parameter is needed in a TSX file, where a bare one would be
 * read as a tag.
 */
const figure = <T,>(title: string, value: (row: T) => unknown, className?: string): Column<T> => ({
  title,
  align: "right",
  cell: (row) => formatPoints(value(row)),
  className,
});
const code = "font-mono text-xs";

const TOTALS: readonly Column<Row<"totals">>[] = [
  { title: "积分类型", cell: (row) => row.point_type_code, className: code },
  figure("累计发放", (row) => row.total_granted),
  figure("今日发放", (row) => row.granted_today),
  figure("当前流通", (row) => row.circulating, "font-semibold"),
  figure("待确认", (row) => row.pending),
  figure("已消费", (row) => row.consumed),
  figure("已过期", (row) => row.expired, "text-muted-foreground"),
  figure("已撤销", (row) => row.reversed, "text-muted-foreground"),
];
const EXPIRING: readonly Column<Row<"expiring_soon">>[] = [
  { title: "积分类型", cell: (row) => row.point_type_code, className: code },
  figure("数量", (row) => row.amount),
  figure("涉及用户", (row) => row.users),
];
const HOLDERS: readonly Column<Row<"top_holders">>[] = [
  { title: "用户", cell: (row) => row.user_email },
  { title: "类型", cell: (row) => row.point_type_code, className: code },
  figure("持有", (row) => row.held),
];
const SOURCES: readonly Column<Row<"by_source">>[] = [
  { title: "来源", cell: (row) => <Badge variant="outline">{row.source_type}</Badge> },
  { title: "积分类型", cell: (row) => row.point_type_code, className: code },
  figure("批次数", (row) => row.grants),
  figure("总量", (row) => row.total),
];

/**
 * Serves totals and expiring rows alike, and relies on each of those lists having one row per
 * type.
 */
const typeKey = (row: { point_type_code: string }) => row.point_type_code;
/**
 * One user can hold several types, so the e-mail alone could repeat as a key; both parts together
 * tell the rows apart.
 */
const holderKey = (row: Row<"top_holders">) => `${row.user_email} ${row.point_type_code}`;
const sourceKey = (row: Row<"by_source">) => `${row.source_type} ${row.point_type_code}`;

export default function AdminPointsPage() {
  // Empty until a reconciliation has finished. Each finished one replaces it whole, so a run
  // without mismatches also takes down the alert of the run before.
  const [report, setReport] = useState<Partial<ReconcileReport>>({});
  const mismatches = report.mismatches ?? [];
  const sweep = useAction(expirySweepWrite, {
    done: ({ users, grants_expired }) =>
      `过期扫描完成：${users ?? 0} 个用户，${grants_expired ?? 0} 个批次过期`,
    failed: messageFirst("扫描失败"),
  });
  const reconcile = useAction(reconcileWrite, {
    // With mismatches this gives null in place of the success text, and onDone speaks instead: 3
    // of them lead to null here and to an error naming 3 there. The two tests must stay opposite,
    // or a run would be called both passed and failed.
    done: (found) =>
      found.mismatches?.length ? null : `对账通过：${found.checked ?? 0} 条记录全部一致`,
    failed: messageFirst("对账失败"),
    onDone: (found) => {
      setReport(found);
      const count = found.mismatches?.length;
      if (count) void say("error", `发现 ${count} 条不一致，请人工核查`);
    },
  });

  // The overview query is called inside the JSX, which works because that spot is reached on every
  // render; behind a condition or in a callback it would break the order of hooks.
  return (
    <Page
      width="full"
      title="积分概览"
      description="积分发放、流通、消费与过期统计；功能开关与维护操作。"
      actions={
        <>
          <Button variant="outline" busy={sweep.busy} onClick={() => sweep.run()}>
            执行过期扫描
          </Button>
          <Button variant="outline" busy={reconcile.busy} onClick={() => reconcile.run()}>
            余额对账
          </Button>
        </>
      }
    >
      <div className="space-y-6">
        <FeatureFlags />
        {mismatches.length > 0 && (
          <Alert variant="destructive" title="余额缓存与账本不一致（仅报告，不自动修正）：">
            <div className="max-h-80 overflow-y-auto">
              {mismatches.map((row) => (
                <p key={`${row.user_email} ${row.point_type_code}`} className="font-mono text-xs">
                  {`${row.user_email} / ${row.point_type_code}：可用 缓存 ${row.available_cached ?? "—"} ≠ 实际 ${row.available_truth ?? "—"}；待确认 缓存 ${row.pending_cached ?? "—"} ≠ 实际 ${row.pending_truth ?? "—"}`}
                </p>
              ))}
            </div>
          </Alert>
        )}
        <Loaded query={useQuery(pointsOverviewQuery())} failed={messageFirst("加载失败")}>
          {(overview) => <Statistics overview={overview} />}
        </Loaded>
      </div>
    </Page>
  );
}

/**
 * Only a flag whose enabled is exactly true shows as on. Each pill sends its own flag_code with
 * the wanted state, and flags already loaded stay listed beside a load failure.
 */
function FeatureFlags() {
  const flags = useQuery(featureFlagsQuery());
  return (
    <section className="space-y-3">
      <SectionHead title="功能开关" />
      <FailedLoads queries={[flags]}>加载失败</FailedLoads>
      <div className="flex min-h-8 flex-wrap gap-2">
        {flags.data?.map(({ flag_code, enabled }) => {
          const label = growthFlagLabel(flag_code);
          return (
            <TogglePill
              key={flag_code}
              label="功能开关"
              value={enabled === true}
              yes={`${label}：已启用`}
              no={`${label}：已停用`}
              failed={messageFirst("切换失败")}
              write={featureFlagWrite}
              input={(on) => ({ flag_code, enabled: on })}
            />
          );
        })}
      </div>
    </section>
  );
}

function Statistics({ overview }: { overview: Partial<PointsOverview> }) {
  // Lists left out of the answer become empty ones, so their tables show the empty text.
  const { totals = [], expiring_soon = [], top_holders = [], by_source = [] } = overview;
  return (
    <>
      <section className="space-y-3">
        <SectionHead title="按积分类型统计" />
        <DataTable columns={TOTALS} rows={totals} rowKey={typeKey} empty="还没有任何积分发放" />
      </section>
      <div className="grid gap-6 lg:grid-cols-2">
        <section className="min-w-0 space-y-3">
          <SectionHead title="14 天内即将过期" />
          <DataTable columns={EXPIRING} rows={expiring_soon} rowKey={typeKey} empty="无" />
        </section>
        <section className="min-w-0 space-y-3">
          <SectionHead title="持有量 Top 10" />
          <DataTable columns={HOLDERS} rows={top_holders} rowKey={holderKey} empty="无" />
        </section>
      </div>
      <section className="space-y-3">
        <SectionHead title="按来源统计" />
        <DataTable columns={SOURCES} rows={by_source} rowKey={sourceKey} empty="无" />
      </section>
    </>
  );
}
