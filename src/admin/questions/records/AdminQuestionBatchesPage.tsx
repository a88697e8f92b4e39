/*
 * Shows the batch records as a table without any editing. The query goes to RecordsPage, which
 * handles loading, failure and refreshing; the columns here choose what each cell reads.
 */
import { useQuery } from "@tanstack/react-query";
import type { Column } from "@/admin/kit/DataTable";
import { batchRecordsQuery, type BatchRecord } from "../api/records";
import { RecordsPage } from "./RecordsPage";

const COLUMNS: readonly Column<BatchRecord>[] = [
  { title: "批次 ID", cell: (row) => row.batch_id, className: "font-mono text-xs" },
  {
    title: "计划",
    // An empty name is passed over like a missing one.
    cell: (row) => row.plan_name || row.batch_plan_name || "—",
    className: "min-w-24",
  },
  { title: "状态", cell: (row) => row.import_status || row.status || "—" },
  { title: "队列", cell: (row) => row.queue_total ?? 0, align: "right" },
  {
    title: "已导入",
    // A queue count of 0 stands; imported_count steps in when the queue count is null or
    // undefined.
    cell: (row) => row.queue_imported_count ?? row.imported_count ?? 0,
    align: "right",
  },
  { title: "更新时间", cell: (row) => row.updated_at || row.updated_date || "—" },
];

export default function AdminQuestionBatchesPage() {
  return (
    <RecordsPage
      title="批次管理"
      description="本地 PostgreSQL 中的 QuestionBatch 记录及其当前导入状态。"
      query={useQuery(batchRecordsQuery())}
      columns={COLUMNS}
      empty="暂无批次记录。"
      failed="批次列表加载失败。"
    />
  );
}
