/*
 * Compares estimated with actual billing cost, and charged points with the points due at a factor
 * of 1. One query feeds both tables and the coverage note, and the button fetches it again. The
 * figures arrive ready made: this code joins, formats and marks them but does not work out ratios
 * or differences. Both tables share the key and sample columns and the same row key.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { formatUsd4 } from "@/admin/kit/microUsd";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { reconciliationQuery, type AccuracyRow, type RevenueRow } from "../api/modelCapabilities";

/**
 * An amount that is missing shows a dash, so it cannot be taken for a cost of zero, which still
 * goes through formatUsd4.
 */
const money = (microUsd: number | null | undefined) =>
  microUsd == null ? "—" : formatUsd4(microUsd);

/** Farther off than this, an estimate deserves a look. */
const TOLERANCE = 0.25;

/**
 * Spread behind a title in both tables. It asks of a row nothing but a key, so it fits accuracy
 * and revenue rows alike.
 */
const key = { className: "font-mono text-xs", cell: (row: { key: string }) => row.key };
const samples = {
  title: "样本",
  align: "right" as const,
  cell: (row: { samples?: number | null }) => row.samples,
};

const ACCURACY_COLUMNS: readonly Column<AccuracyRow>[] = [
  { title: "口径", ...key },
  samples,
  { title: "预估", align: "right", cell: ({ estimated_microusd }) => money(estimated_microusd) },
  { title: "实际", align: "right", cell: ({ actual_microusd }) => money(actual_microusd) },
  {
    title: "比值",
    align: "right",
    // A ratio of 1.3 is 0.3 away from 1 and turns bold; 0.8 is 0.2 away and stays plain, as does
    // exactly 1.25, since the comparison is strict. Too high and too low are treated alike. A
    // ratio of 0 was measured, so it shows as ×0 and not as 未测.
    cell: ({ ratio }) => {
      if (ratio == null) return "未测";
      const isOff = Math.abs(ratio - 1) > TOLERANCE;
      return <span className={isOff ? "font-bold text-warning" : ""}>{`×${ratio}`}</span>;
    },
  },
];

/**
 * A row without a multiplier reads ×1, the factor that changes nothing, and one without extra
 * points reads +0.
 */
const REVENUE_COLUMNS: readonly Column<RevenueRow>[] = [
  { title: "Provider / Model", ...key },
  { title: "系数", align: "right", cell: ({ multiplier }) => `×${multiplier ?? 1}` },
  samples,
  { title: "实扣", align: "right", cell: ({ charged_points }) => charged_points },
  { title: "系数为1", align: "right", cell: ({ points_at_k1 }) => points_at_k1 },
  {
    title: "多收",
    align: "right",
    cell: ({ extra_points }) => <strong className="text-success">{`+${extra_points ?? 0}`}</strong>,
  },
];

const rowKey = (row: { key: string }) => row.key;

export function BillingReconciliationPanel() {
  // React Query keeps the last data when a refetch fails, so the error line can stand above
  // figures from an earlier fetch.
  const { data, error, isFetching, refetch } = useQuery(reconciliationQuery());
  const fidelity = data?.fidelity;
  // Absent coverage hides the note altogether, while a missing count inside it reads 0.
  const coverage = fidelity?.coverage;
  // Per-turn rows come first, then per-minute rows. Both share one table keyed by key, so a key
  // must not occur in both lists. The list is an array even before the reply, which is why the
  // tables get "data && …": undefined means not loaded, an empty array means there are no records.
  const accuracy = [...(fidelity?.per_turn ?? []), ...(fidelity?.per_minute ?? [])];
  const revenue = data?.multiplier_revenue ?? [];
  return (
    <section className="space-y-4">
      <SectionHead
        title="预估 vs 实际对账"
        actions={
          <Button variant="outline" size="sm" busy={isFetching} onClick={() => void refetch()}>
            {isFetching ? "正在统计…" : "刷新"}
          </Button>
        }
      />
      {error && (
        <p role="alert" className="text-sm text-destructive">
          {errorFirst("统计失败")(error)}
        </p>
      )}
      <SectionHead
        title="① 预估准确度（实际成本 ÷ 预估成本，不含计价系数）"
        description="偏离 1.0 只可能来自预估假设失真、用量归一化或价格取错行——计价系数在两侧都不参与，调价不会影响这个数。"
      />
      <DataTable
        columns={ACCURACY_COLUMNS}
        rows={data && accuracy}
        rowKey={rowKey}
        empty="还没有带预估快照的已结算记录。"
      />
      {coverage && (
        <div className="space-y-1 text-sm text-muted-foreground">
          <p>
            {`覆盖率：${coverage.with_estimate ?? 0} / ${coverage.settled_operations ?? 0} 条已结算记录带预估快照。 缺少的 ${coverage.without_estimate ?? 0} 条包含两类：本功能上线前的历史记录，以及成本在预留时就已确定的环节 （识别、合成、发音评测——它们不做预测，本就没有可比对象）。`}
          </p>
          <p>
            带快照的只有两处会真正预测的环节：外教模式的对话模型（按提示长度预估、结算时按真实用量重算）与实时管线的每分钟预留。
          </p>
        </div>
      )}
      <SectionHead title="② 计价系数收益（实扣点数 − 系数为 1 时应扣点数）" />
      <DataTable
        columns={REVENUE_COLUMNS}
        rows={data && revenue}
        rowKey={rowKey}
        empty="目前没有任何价格行设了计价系数。"
      />
    </section>
  );
}
