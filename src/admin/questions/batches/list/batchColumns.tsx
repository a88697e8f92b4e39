/*
 * Defines the columns of the batch table from left to right. Plain values are read straight from
 * the batch, while status, progress and actions are drawn by components that also use the list
 * context. The id stays in view at the left edge, status and actions at the right.
 */
import type { Column } from "@/admin/kit/DataTable";
import type { QuestionBatch } from "../../api/questionBatches";
import { ProgressCell, StatusCell } from "./BatchCells";
import { typeKeyOf } from "./batchFilters";
import { RowActions } from "./RowActions";

/**
 * Makes a right-aligned number column in which a null or missing value shows as 0.
 */
const figure = (
  title: string,
  read: (batch: QuestionBatch) => number | null | undefined,
): Column<QuestionBatch> => ({ title, align: "right", cell: (batch) => read(batch) ?? 0 });

export const BATCH_COLUMNS: readonly Column<QuestionBatch>[] = [
  {
    title: "批次 ID",
    stays: "left-0",
    className: "shadow-[inset_-1px_0_0_var(--border)] font-mono text-xs",
    cell: ({ batch_id }) => {
      // For "qb260314_k3f9" this is 9, so the line may break between "qb260314_" and "k3f9".
      // Without an underscore it is 0, and the whole id follows the break.
      const dayEnd = batch_id.indexOf("_") + 1;
      return (
        <>
          {batch_id.slice(0, dayEnd)}
          <wbr />
          {batch_id.slice(dayEnd)}
        </>
      );
    },
  },
  { title: "题型", className: "max-w-32 text-xs break-words", cell: typeKeyOf },
  { title: "方案名称", className: "min-w-28", cell: ({ plan_name }) => plan_name },
  {
    title: "批次",
    className: "whitespace-nowrap",
    cell: ({ plan_batch_no, plan_total_batches }) =>
      `第 ${plan_batch_no ?? "-"} / ${plan_total_batches || "-"} 批`,
  },
  figure("item 数", (batch) => batch.item_count),
  figure(
    "预计题数",
    ({ estimated_question_count, expected_question_count }) =>
      estimated_question_count ?? expected_question_count,
  ),
  figure("已入队", (batch) => batch.queue_pending_count),
  figure("已导入", (batch) => batch.queue_imported_count),
  figure("失败", (batch) => batch.queue_failed_count),
  figure("重复", (batch) => batch.queue_duplicate_count),
  figure("剩余", (batch) => batch.remaining_count),
  { title: "导入进度", cell: (batch) => <ProgressCell batch={batch} /> },
  {
    title: "状态",
    // Beside the actions, which are as wide as this is far from the edge.
    stays: "right-40",
    className: "shadow-[inset_1px_0_0_var(--border)]",
    // Rendered as an element and not called as a function, so that the hooks inside belong to the
    // cell itself.
    cell: (batch) => <StatusCell batch={batch} />,
  },
  {
    title: "操作",
    stays: "right-0",
    cell: (batch) => <RowActions batch={batch} />,
  },
];
