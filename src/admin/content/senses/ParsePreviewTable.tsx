/*
 * Shows parsed rows with their status and lets the admin filter them, edit or ignore single rows,
 * or ask for a new parse. Filter, level and keyword are local state; together they select the rows
 * and form the filter name by which PagedTable knows to return to its first page. Changes to rows
 * are left to the parent's callbacks.
 */
import { useMemo, useState } from "react";
import type { Column } from "@/admin/kit/DataTable";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { SearchInput } from "@/ui/SearchInput";
import { Select } from "@/ui/Select";
import { readFrequencyRank } from "../api/answerFormat";
import { PagedTable } from "./PagedTable";
import { PARSED_ROW_STATUS_LABELS, type ParsedSenseRow, type RowStatus } from "./parsedRows";
import { lineKey, SENSE_COLUMNS } from "./rowColumns";

/**
 * Applied after filtering: with 1,000 matching rows the first 200 are shown, and the total in the
 * pager reads 200.
 */
const MAX_ROWS = 200;

/**
 * The satisfies clause makes a new RowStatus a type error until it has a badge, while "as const"
 * keeps the exact variant names that Badge expects.
 */
const STATUS_BADGES = {
  valid: "success",
  low_quality: "warning",
  duplicate: "warning",
  unknown_code: "info",
  format_error: "destructive",
  invalid_pos: "destructive",
  invalid_frequency: "destructive",
  ignored: "muted",
} as const satisfies Record<RowStatus, string>;

/**
 * Statuses left out, valid and ignored, get no tint.
 */
const ROW_TINTS: Partial<Record<RowStatus, string>> = {
  low_quality: "bg-warning/6",
  duplicate: "bg-warning/6",
  unknown_code: "bg-destructive/5",
  format_error: "bg-destructive/5",
  invalid_pos: "bg-destructive/5",
  invalid_frequency: "bg-destructive/5",
};

/**
 * A null list means no restriction. Ignored rows belong to none of the narrower filters, so they
 * are found under "all".
 */
const FILTERS: readonly { value: string; label: string; statuses: readonly RowStatus[] | null }[] =
  [
    { value: "all", label: "全部", statuses: null },
    { value: "valid", label: "通过", statuses: ["valid"] },
    { value: "warning", label: "警告", statuses: ["low_quality"] },
    {
      value: "error",
      label: "错误",
      statuses: ["format_error", "invalid_pos", "invalid_frequency"],
    },
    { value: "unknown", label: "未知编号", statuses: ["unknown_code"] },
    { value: "duplicate", label: "重复数据", statuses: ["duplicate"] },
  ];

const LEVELS = ["", "1", "2", "3", "4"].map((value) => ({ value, label: value || "全部" }));

export interface RowActions {
  onEdit: (row: ParsedSenseRow) => void;
  onIgnore: (row: ParsedSenseRow) => void;
}

/** The last column of the tables in which rows are mended. */
export const actionColumn = ({ onEdit, onIgnore }: RowActions): Column<ParsedSenseRow> => ({
  title: "操作",
  // Hands the whole row to the callbacks. An ignored row can still be edited, but not ignored a
  // second time.
  cell: (row) => (
    <span className="flex gap-3">
      <Button variant="link" size="sm" onClick={() => onEdit(row)}>
        编辑
      </Button>
      <Button
        variant="link"
        size="sm"
        className="text-muted-foreground"
        disabled={row.ignored}
        onClick={() => onIgnore(row)}
      >
        忽略
      </Button>
    </span>
  ),
});

const rowClass = ({ status }: ParsedSenseRow) => ROW_TINTS[status];

interface ParsePreviewTableProps extends RowActions {
  rows: readonly ParsedSenseRow[];
  onReparse: () => void;
}

export function ParsePreviewTable(props: ParsePreviewTableProps) {
  const { rows, onReparse, onEdit, onIgnore } = props;
  const [filter, setFilter] = useState("all");
  const [level, setLevel] = useState("");
  const [keyword, setKeyword] = useState("");
  // Keeps the same columns until a callback changes, so the parent should pass stable functions;
  // ParseStep does so with a state setter and useCallback.
  const columns = useMemo(
    (): Column<ParsedSenseRow>[] => [
      ...SENSE_COLUMNS,
      {
        title: "状态",
        cell: ({ status }) => (
          <Badge variant={STATUS_BADGES[status]}>{PARSED_ROW_STATUS_LABELS[status]}</Badge>
        ),
      },
      actionColumn({ onEdit, onIgnore }),
    ],
    [onEdit, onIgnore],
  );

  // Undefined or null here lets each status through.
  const statuses = FILTERS.find(({ value }) => value === filter)?.statuses;
  // Lowercased like the row text below, so "Run" finds "to RUN". Blanks around the keyword are
  // kept and count in the search.
  const wanted = keyword.toLowerCase();
  // A row must pass all three tests. The level is a string in the Select and is turned into a
  // number to compare with the rank read from the row: "2" keeps rows of rank 2. The keyword is
  // looked for in the Chinese and English meanings joined by a space.
  const shown = rows
    .filter(
      (row) =>
        (!statuses || statuses.includes(row.status)) &&
        (!level || readFrequencyRank(row.frequency_level) === Number(level)) &&
        `${row.meaning_cn} ${row.meaning_en}`.toLowerCase().includes(wanted),
    )
    .slice(0, MAX_ROWS);

  return (
    <SettingsCard
      title="解析预览（前 200 条）"
      actions={
        <Button variant="outline" size="sm" onClick={onReparse}>
          重新解析
        </Button>
      }
    >
      <search className="grid items-end gap-3 md:grid-cols-[9rem_9rem_1fr]">
        <Field label="筛选：">
          <Select options={FILTERS} value={filter} onValueChange={setFilter} />
        </Field>
        <Field label="频率等级：">
          <Select options={LEVELS} value={level} onValueChange={setLevel} />
        </Field>
        <SearchInput
          placeholder="关键词：中文义项 / 英文提示"
          restMs={0}
          value={keyword}
          onSearch={setKeyword}
        />
      </search>
      <PagedTable
        columns={columns}
        rows={shown}
        rowKey={lineKey}
        rowClass={rowClass}
        filters={[filter, level, keyword].join()}
        showsTotal
        empty="没有符合条件的行"
      />
    </SettingsCard>
  );
}
