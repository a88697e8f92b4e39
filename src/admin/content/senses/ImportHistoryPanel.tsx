/*
 * Shows WordSense import runs as a read-only table filled by one query. Columns and formatters at
 * module level turn a run into cells and put a fallback where a value is missing.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { readTime } from "@/i18n/readTime";
import { Badge } from "@/ui/Badge";
import { importHistoryQuery, type WordSenseImportRun } from "../api/importRuns";

/**
 * A status not listed here gets the muted look but keeps its raw text.
 */
const STATUS_LOOKS: Readonly<Record<string, "success" | "warning" | "destructive" | "info">> = {
  completed: "success",
  partial: "warning",
  failed: "destructive",
  running: "info",
};

/**
 * h23 writes midnight as 00, and with no time zone given the browser's own applies.
 */
const minute = new Intl.DateTimeFormat("zh-CN", {
  month: "2-digit",
  day: "2-digit",
  hour: "2-digit",
  minute: "2-digit",
  hourCycle: "h23",
});

/**
 * A run without an end shows its creation time. An unreadable time gives a dash, since format
 * throws a RangeError on an invalid date.
 */
function formatEnd({ finished_at, created_date }: WordSenseImportRun): string {
  const time = readTime(finished_at || created_date);
  return Number.isNaN(time.getTime()) ? "-" : minute.format(time);
}

/**
 * 850 gives "850ms" and 1500 gives "2s"; 0 counts as missing and gives "-".
 */
function formatElapsed(ms: number | null | undefined): string {
  if (!ms) return "-";
  return ms < 1000 ? `${ms}ms` : `${Math.round(ms / 1000)}s`;
}

const COLUMNS: readonly Column<WordSenseImportRun>[] = [
  { title: "时间", cell: formatEnd, className: "whitespace-nowrap" },
  { title: "词库", cell: ({ vocabulary_name }) => vocabulary_name || "-", className: "min-w-24" },
  {
    title: "模式",
    cell: ({ import_mode }) => (import_mode === "fill_missing" ? "只填缺失" : import_mode || "-"),
    className: "whitespace-nowrap",
  },
  { title: "数据范围", cell: ({ range_type }) => range_type || "-" },
  { title: "词性", cell: ({ pos_filter }) => pos_filter || "all" },
  {
    title: "导入",
    cell: ({ imported_count }) => imported_count ?? 0,
    align: "right",
    className: "text-success",
  },
  { title: "跳过", cell: ({ skipped_count }) => skipped_count ?? 0, align: "right" },
  {
    title: "失败",
    cell: ({ failed_count }) => failed_count ?? 0,
    align: "right",
    className: "text-destructive",
  },
  {
    title: "状态",
    cell: ({ status }) => (
      <Badge variant={STATUS_LOOKS[status ?? ""] ?? "muted"}>{status || "-"}</Badge>
    ),
  },
  { title: "耗时", cell: ({ elapsed_ms }) => formatElapsed(elapsed_ms), align: "right" },
];

const rowKey = ({ id, import_run_id }: WordSenseImportRun) => id || import_run_id || "";

export function ImportHistoryPanel() {
  // The error is not read here: a failed first read leaves runs empty and isPending false, so the
  // second empty text has to cover both an empty history and a failure.
  const { data: runs = [], isPending } = useQuery(importHistoryQuery());
  return (
    <SettingsCard title="导入历史（最近 10 条）">
      <DataTable
        columns={COLUMNS}
        rows={runs}
        rowKey={rowKey}
        empty={isPending ? "导入历史加载中..." : "暂无导入记录或导入记录实体不可用。"}
      />
    </SettingsCard>
  );
}
