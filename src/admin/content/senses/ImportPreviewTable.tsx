/*
 * Shows the rows of an import preview with the action planned for each, and lets the admin narrow
 * them or save them as CSV. The chosen filter lives here in local state; it picks the rows handed
 * to PagedTable and is also passed on as that table's filter name, so a change of filter returns
 * to the first page. Nothing is written to the database from here.
 */
import { useState } from "react";
import type { Column } from "@/admin/kit/DataTable";
import { downloadText } from "@/admin/kit/downloadText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Select } from "@/ui/Select";
import { ACTION_LABELS, previewCsv, type PreviewRow } from "./importPreview";
import { PagedTable } from "./PagedTable";
import { lineKey, SENSE_COLUMNS } from "./rowColumns";
import type { WordSenseBatch } from "./senseBatch";

/**
 * The create and skip values are compared directly with import_action, so they must match its
 * spelling; "all" is the one value that switches the comparison off.
 */
const FILTERS = [
  { value: "create", label: "默认：可导入" },
  { value: "skip", label: "跳过行" },
  { value: "all", label: "全部" },
];

const Dot = ({ className }: { className: string }) => (
  <span aria-hidden className={cn("inline-block size-2 rounded-full", className)} />
);

const COLUMNS: readonly Column<PreviewRow>[] = [
  ...SENSE_COLUMNS,
  {
    title: "导入动作",
    cell: ({ import_action }) => (
      <span className="inline-flex items-center gap-1.5 whitespace-nowrap">
        <Dot className={import_action === "create" ? "bg-success" : "bg-muted-foreground/50"} />
        {ACTION_LABELS[import_action]}
      </span>
    ),
  },
];

/**
 * Greys out skipped rows; for other rows undefined leaves the table's own look.
 */
const rowClass = ({ import_action }: PreviewRow) =>
  import_action === "skip" ? "text-muted-foreground" : undefined;

interface ImportPreviewTableProps {
  batch: WordSenseBatch;
  rows: readonly PreviewRow[];
}

export function ImportPreviewTable({ batch, rows }: ImportPreviewTableProps) {
  const [filter, setFilter] = useState("create");
  // With 30 create rows and 5 skip rows, the default filter shows 30, "skip" shows 5 and "all"
  // shows 35.
  const shown = rows.filter(({ import_action }) => filter === "all" || import_action === filter);
  // Exports the full rows, not the filtered ones, so the file is the same whichever filter is
  // chosen.
  const download = () =>
    downloadText(`wordsense_import_preview_${batch.batch_id}.csv`, previewCsv(rows), {
      type: "text/csv",
      bom: true,
    });
  return (
    <SettingsCard title="导入预览（仅预览，不会立即写入数据库）">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <Select
          aria-label="导入动作"
          className="w-44"
          options={FILTERS}
          value={filter}
          onValueChange={setFilter}
        />
        <Button variant="outline" size="sm" onClick={download}>
          导出预览
        </Button>
      </div>
      <PagedTable
        columns={COLUMNS}
        rows={shown}
        rowKey={lineKey}
        rowClass={rowClass}
        filters={filter}
        empty="没有符合条件的行"
      />
      <p className="flex flex-wrap gap-4 text-xs text-muted-foreground">
        <span>
          <Dot className="bg-success" /> 绿色：新增
        </span>
        <span>
          <Dot className="bg-warning" /> 橙色：更新
        </span>
        <span>
          <Dot className="bg-muted-foreground/50" /> 灰色：跳过
        </span>
      </p>
    </SettingsCard>
  );
}
