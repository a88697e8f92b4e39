/*
 * Lists the rows of the import queue with their status, retries and error text. The query and the
 * columns are handed to RecordsPage, which takes care of loading, failure and refreshing.
 */
import { useQuery } from "@tanstack/react-query";
import type { Column } from "@/admin/kit/DataTable";
import { importRecordsQuery, type ImportRecord } from "../api/records";
import { RecordsPage } from "./RecordsPage";

const COLUMNS: readonly Column<ImportRecord>[] = [
  { title: "批次", cell: (row) => row.batch_id, className: "font-mono text-xs" },
  {
    title: "题目编号",
    // An empty batch_item_code also gives way to the row's own code, so the cell does not stay
    // blank while code has a text.
    cell: (row) => row.batch_item_code || row.code,
    className: "font-mono text-xs",
  },
  { title: "状态", cell: (row) => row.status || "—" },
  { title: "重试次数", cell: (row) => row.retry_count ?? 0, align: "right" },
  { title: "错误信息", cell: (row) => row.error_message || "—", className: "text-destructive" },
  { title: "更新时间", cell: (row) => row.updated_at || row.updated_date || "—" },
];

export default function AdminQuestionImportRecordsPage() {
  return (
    <RecordsPage
      title="导入记录"
      description="本地 PostgreSQL 中的 QuestionImportQueue 导入队列，含失败与重试记录。"
      query={useQuery(importRecordsQuery())}
      columns={COLUMNS}
      empty="暂无导入记录。"
      failed="导入记录加载失败。"
    />
  );
}
