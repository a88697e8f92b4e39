/*
 * Shows the versions of a prompt in a table, in the reverse of the order they are passed in, with
 * fallback texts for missing details.
 */
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { formatBrowserTime } from "@/admin/kit/times";
import { SectionHead } from "@/ui/SectionHead";
import type { AITaskPromptVersion } from "../api/tasks";

const COLUMNS: readonly Column<AITaskPromptVersion>[] = [
  {
    title: "版本",
    cell: ({ version, is_current }) => `${version}${is_current ? "（当前）" : ""}`,
  },
  { title: "状态", cell: ({ status }) => status || "archived" },
  {
    title: "更新时间",
    className: "whitespace-nowrap",
    cell: ({ updated_at }) => formatBrowserTime(updated_at, "-"),
  },
  { title: "变更说明", cell: ({ change_note, notes }) => change_note || notes || "-" },
  { title: "操作人", cell: ({ updated_by }) => updated_by || "-" },
];

/**
 * Version labels have to be unique within one history, as they identify the rows.
 */
const rowKey = ({ version }: AITaskPromptVersion) => version;

export function PromptHistory({ versions }: { versions: readonly AITaskPromptVersion[] }) {
  // toReversed returns a copy, so the caller's array keeps its order: 1, 2, 3 is shown as 3, 2, 1.
  return (
    <section className="space-y-3">
      <SectionHead title="Prompt 版本历史" />
      <DataTable columns={COLUMNS} rows={versions.toReversed()} rowKey={rowKey} />
    </section>
  );
}
