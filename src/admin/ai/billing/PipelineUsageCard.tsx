/*
 * Puts two tables side by side: what the provider calls cost, and the points that users were
 * charged. The card turns each source's rows into plain display strings and works out the totals
 * from the raw numbers, and `UsageTable` only lays them out. Two further sums decide whether
 * warnings about uncharged shadow calls and operations awaiting review appear below.
 */
import { formatUsd4 } from "@/admin/kit/microUsd";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { Table, TableBody, TableCell, TableRow } from "@/ui/Table";
import type { ChargedStat, PipelineStat } from "../api/voiceBilling";
import { formatPoints, operationLabel, pipelineRowLabel } from "./billingTexts";

/**
 * Amounts arrive already formatted, so the table cannot add them up and the caller has to supply
 * `total`. `label` is also the React key, so labels within one table must differ.
 */
interface UsageTableProps {
  title: string;
  rows: readonly { label: string; count: string; amount: string }[];
  total: string;
  empty: string;
}

/**
 * The closing row has two roles: with rows it shows 合计 and the total, without any it shows the
 * `empty` text and leaves the amount cell blank.
 */
function UsageTable({ title, rows, total, empty }: UsageTableProps) {
  return (
    <section className="min-w-0 space-y-2">
      <h3 className="text-sm font-medium">{title}</h3>
      <Table>
        <TableBody>
          {rows.map(({ label, count, amount }) => (
            <TableRow key={label}>
              <TableCell>{label}</TableCell>
              <TableCell className="text-right">{count}</TableCell>
              <TableCell className="text-right">{amount}</TableCell>
            </TableRow>
          ))}
          <TableRow className="font-semibold">
            <TableCell colSpan={2}>{rows.length > 0 ? "合计" : empty}</TableCell>
            <TableCell className="text-right">{rows.length > 0 && total}</TableCell>
          </TableRow>
        </TableBody>
      </Table>
    </section>
  );
}

/**
 * A missing value counts as 0, so 3, null and 4 give 7, and an empty list gives 0. The comma in
 * `<Row,>` is needed in a TSX file, where a bare `<Row>` would be read as an element.
 */
const sum = <Row,>(rows: readonly Row[], pick: (row: Row) => number | null | undefined) =>
  rows.reduce((total, row) => total + (pick(row) ?? 0), 0);

/**
 * The two lists are grouped differently, one by service and voice mode and the other by operation
 * type, so their rows do not pair up.
 */
interface PipelineUsageCardProps {
  pipeline: readonly PipelineStat[];
  charged: readonly ChargedStat[];
}

export function PipelineUsageCard({ pipeline, charged }: PipelineUsageCardProps) {
  // Summed over all rows, because the note below gives one figure for the whole pipeline and is
  // hidden at 0.
  const shadowCalls = sum(pipeline, (row) => row.uncharged_shadow_calls);
  const inReview = sum(charged, (row) => row.manual_review_operations);
  // Both totals are formatted after adding the raw amounts, so they do not build up rounding from
  // the formatted rows.
  return (
    <SettingsCard
      title="全管线用量与扣点"
      description="覆盖发音评估、VTT、RTV/RTI 与内容生成的累计数据（已排除容量探针的基准调用）。"
    >
      <div className="grid items-start gap-6 xl:grid-cols-2">
        <UsageTable
          title="供应商成本（我们付出去的）"
          rows={pipeline.map((row) => ({
            label: pipelineRowLabel(row.service_type, row.voice_mode),
            count: `${row.calls ?? 0} 次`,
            amount: formatUsd4(row.provider_cost_microusd),
          }))}
          total={formatUsd4(sum(pipeline, (row) => row.provider_cost_microusd))}
          empty="暂无调用记录"
        />
        <UsageTable
          title="实扣点数（用户被扣的，仅已结算）"
          rows={charged.map((row) => ({
            label: operationLabel(row.operation_type),
            count: `${row.settled_operations ?? 0} 笔`,
            amount: formatPoints(row.charged_points),
          }))}
          total={formatPoints(sum(charged, (row) => row.charged_points))}
          empty="暂无扣费记录"
        />
      </div>
      <div className="space-y-1 text-xs text-muted-foreground">
        <p>
          · 范音 / 篇章 /
          情景合成只记扣点、不写用量表，因此左侧供应商成本天然不含这一块，两侧不可直接相减。
        </p>
        {shadowCalls > 0 && (
          <p className="text-warning">
            {`· 有 ${shadowCalls} 次调用记为影子用量（未计费），例如 VTT 开场白语音。`}
          </p>
        )}
        {inReview > 0 && (
          <p className="text-warning">
            {`· 有 ${inReview} 笔操作停在待人工复核，供应商可能已计费但用户未扣点。`}
          </p>
        )}
      </div>
    </SettingsCard>
  );
}
