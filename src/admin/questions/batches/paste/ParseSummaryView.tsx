/*
 * Shows the outcome of one paste: batch, state, any hold-up, the counts, and a scrolling table of
 * errors if there are any. It keeps no state, so a failed paste is drawn from the same kind of
 * summary as a good one.
 */
import { DataTable, type Column } from "@/admin/kit/DataTable";
import type { AnswerError } from "../../model/answerText";
import type { ParseSummary } from "./enqueueAnswer";

const ERROR_COLUMNS: readonly Column<AnswerError>[] = [
  { title: "行号", cell: ({ lineNo }) => lineNo, align: "right" },
  { title: "code", cell: ({ code }) => code, className: "font-mono" },
  {
    title: "错误原因",
    cell: ({ reason }) => reason,
    className: "min-w-24 whitespace-normal text-destructive",
  },
  {
    title: "raw_line",
    cell: ({ rawLine }) => rawLine,
    className: "min-w-28 font-mono text-xs break-all whitespace-normal",
  },
];

/**
 * Several errors can name the same line, so the reason is part of the key.
 */
const errorKey = ({ lineNo, reason }: AnswerError) => `${lineNo} ${reason}`;

/**
 * Labels double as React keys and must differ. The last three counts split refused lines by cause,
 * and those lines are queued as invalid, so the figures do not add up to the total.
 */
const countsOf = (summary: ParseSummary): [string, number][] => [
  ["总行数", summary.total],
  ["已入队", summary.queued],
  ["无效", summary.invalid],
  ["重复", summary.duplicate],
  ["格式错误", summary.formatErrors],
  ["code 不存在", summary.unknownCodes],
  ["干扰项不足", summary.fewDistractors],
];

export function ParseSummaryView({ summary }: { summary: ParseSummary }) {
  return (
    <section aria-label="解析结果" className="space-y-3 text-sm">
      <p>
        Batch ID：<span className="font-mono">{summary.batchId || "—"}</span>
      </p>
      <p>当前状态：{summary.status || "—"}</p>
      {summary.holdUp && <p className="text-warning">{summary.holdUp}</p>}
      <ul className="flex flex-wrap gap-x-5 gap-y-1 tabular-nums">
        {countsOf(summary).map(([label, count]) => (
          <li key={label}>
            {label}：{count}
          </li>
        ))}
      </ul>
      {summary.errors.length > 0 && (
        <div className="max-h-80 overflow-y-auto">
          <DataTable columns={ERROR_COLUMNS} rows={summary.errors} rowKey={errorKey} />
        </div>
      )}
    </section>
  );
}
