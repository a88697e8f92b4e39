/*
 * Lays out the fourth step of the wizard, in which the parsed answer is inspected and mended
 * before the import. The parse result belongs to the parent; statistics, frequency shares, the
 * preview and the problem rows are views of it. Both tables share the same edit and ignore
 * actions, which pass a change function up through onParsed, and the new result then comes back
 * down to each view. Placeholders take over while nothing is parsed or no row is usable.
 */
import { useCallback, useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { downloadText } from "@/admin/kit/downloadText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Progress } from "@/ui/Progress";
import { SectionHead } from "@/ui/SectionHead";
import { StatTile } from "@/ui/StatTile";
import { ToggleGroup } from "@/ui/ToggleGroup";
import { ANSWER_FORMAT, POS_KEYS_TEXT } from "../api/answerFormat";
import { FactStrip } from "./FactStrip";
import { Notes } from "./Notes";
import { ParsedRowEditorDialog } from "./ParsedRowEditorDialog";
import {
  editRow,
  frequencyShares,
  ignoreRow,
  isUsable,
  type ParsedSenseRow,
  type RowStatus,
  type WordSenseParseResult,
} from "./parsedRows";
import { actionColumn, ParsePreviewTable, type RowActions } from "./ParsePreviewTable";
import { lineKey } from "./rowColumns";
import { batchFacts, type WordSenseBatch } from "./senseBatch";
import { StepPlaceholder } from "./StepPlaceholder";

/**
 * Keyed by the rank that frequencyShares reports, so a new rank needs a label here too.
 */
const LEVEL_LABELS = { 1: "最核心", 2: "常用", 3: "次常用", 4: "低频 / 补充" };

/**
 * The order of the toggles. Each status listed becomes one category; valid and ignored are not
 * among them.
 */
const PROBLEM_ROW_CATEGORIES: readonly { value: RowStatus; label: string }[] = [
  { value: "format_error", label: "格式错误" },
  { value: "unknown_code", label: "编号错误" },
  { value: "invalid_pos", label: "词性错误" },
  { value: "invalid_frequency", label: "频率等级错误" },
  { value: "duplicate", label: "重复数据" },
  { value: "low_quality", label: "低质量提示" },
];
/**
 * Limits the table alone; the counts on the toggles and the download take in all problem rows.
 */
const SHOWN_PROBLEMS = 10;

const NOTES = [
  "系统已将 AI 输出解析为结构化 WordSense 数据。",
  "请重点检查：中文义项是否合适，英文提示是否清晰，频率等级是否合理。",
  `允许词性：${POS_KEYS_TEXT}`,
  "可对异常行进行编辑或忽略，确认无误后进入下一步导入。",
];

function ParseStatsPanel({ stats }: Pick<WordSenseParseResult, "stats">) {
  return (
    <SettingsCard title="解析结果统计">
      <ul className="grid grid-cols-2 gap-3">
        <StatTile label="总行数" value={stats.total_lines} />
        <StatTile label="有效行数" value={stats.valid_count} />
        <StatTile label="无效行数" value={stats.invalid_count} />
        <StatTile label="重复行数" value={stats.duplicate_count} />
        <StatTile
          label="覆盖单词数"
          value={`${stats.covered_code_count} / ${stats.expected_code_count}`}
          hint={`${stats.coverage_rate}%`}
        />
        <StatTile label="平均义项数 / 词" value={stats.avg_senses_per_word} />
      </ul>
    </SettingsCard>
  );
}

/**
 * The share is already a percentage, so the same number goes to the text and the bar: 37.5 is
 * written as 37.50% and fills the bar to 37.5.
 */
function FrequencyDistributionPanel({ parsed }: { parsed: WordSenseParseResult }) {
  const { total, levels } = frequencyShares(parsed);
  return (
    <SettingsCard title="频率等级分布（有效行）">
      <ul className="space-y-3 text-sm">
        {levels.map(({ rank, count, share }) => {
          const label = `${rank}（${LEVEL_LABELS[rank]}）`;
          return (
            <li key={rank}>
              <p className="mb-1 flex justify-between gap-3">
                {label}
                <span className="text-muted-foreground tabular-nums">
                  {count} · {share.toFixed(2)}%
                </span>
              </p>
              <Progress aria-label={label} value={share} />
            </li>
          );
        })}
      </ul>
      <p className="flex justify-between border-t border-border pt-3 text-sm font-medium tabular-nums">
        合计<span>{total} · 100%</span>
      </p>
    </SettingsCard>
  );
}

interface ProblemRowsPanelProps extends RowActions {
  batch: WordSenseBatch;
  rows: readonly ParsedSenseRow[];
}

/**
 * Shows one category of problem rows at a time. The number on each toggle is counted from the rows
 * given, so it falls as rows are mended and the parent passes a shorter list.
 */
function ProblemRowsPanel({ batch, rows, onEdit, onIgnore }: ProblemRowsPanelProps) {
  // Opens on format errors even if there are none; the table then shows its empty text while the
  // counts point to the other categories.
  const [category, setCategory] = useState<RowStatus>("format_error");
  // The reason for the fault and the raw line replace the parsed fields here, since a row that
  // failed to parse may have little else to show.
  const columns = useMemo(
    (): Column<ParsedSenseRow>[] => [
      { title: "行号", cell: ({ line_number }) => line_number, align: "right" },
      { title: "原始内容", cell: ({ raw_line }) => raw_line, className: "min-w-56 break-all" },
      { title: "问题说明", cell: ({ error_reason }) => error_reason, className: "min-w-40" },
      actionColumn({ onEdit, onIgnore }),
    ],
    [onEdit, onIgnore],
  );
  // Saves the problem rows of every category, whichever is selected, one to a line.
  const download = () => {
    // Line number, raw text and reason are joined by bars, so row 12 starts with "12|". Bars
    // within the raw text are not escaped.
    const lines = rows.map(({ line_number, raw_line, error_reason }) =>
      [line_number, raw_line, error_reason].join("|"),
    );
    downloadText(`wordsense_problem_rows_${batch.batch_id}.txt`, lines.join("\n"));
  };
  return (
    <SettingsCard
      title="问题行预览（前 10 条）"
      actions={
        <Button variant="outline" size="sm" disabled={rows.length === 0} onClick={download}>
          下载问题行
        </Button>
      }
    >
      <ToggleGroup
        aria-label="问题类别"
        size="sm"
        value={category}
        onValueChange={setCategory}
        options={PROBLEM_ROW_CATEGORIES.map(({ value, label }) => ({
          value,
          label: `${label}（${rows.filter(({ status }) => status === value).length}）`,
        }))}
      />
      <DataTable
        columns={columns}
        rows={rows.filter(({ status }) => status === category).slice(0, SHOWN_PROBLEMS)}
        rowKey={lineKey}
        empty="没有这类问题行"
      />
    </SettingsCard>
  );
}

interface ParseStepProps {
  batch: WordSenseBatch;
  /** None while nothing has been pasted. */
  parsed: WordSenseParseResult | null;
  /**
   * Takes a function from the old result to the new one instead of a finished result, so that the
   * change is worked out from the result the parent holds when it applies it.
   */
  onParsed: (change: (parsed: WordSenseParseResult) => WordSenseParseResult) => void;
  onReparse: () => void;
  onBack: () => void;
  onNext: () => void;
}

const BACK = "返回粘贴 AI 输出";

export function ParseStep(props: ParseStepProps) {
  const { batch, parsed, onParsed, onReparse, onBack, onNext } = props;
  // The row open in the editor, or null when it is closed. It is a copy of the reference taken at
  // the click; saving finds the row again by its line number.
  const [edited, setEdited] = useState<ParsedSenseRow | null>(null);
  const { mapping } = batch;
  // Stable as long as onParsed and the mapping are, which keeps the memoised columns of both
  // tables from being rebuilt. It stands above the early returns, as hooks must run in each
  // render.
  const ignore = useCallback(
    ({ line_number }: ParsedSenseRow) =>
      onParsed((current) => ignoreRow(current, mapping, line_number)),
    [onParsed, mapping],
  );

  if (!parsed) {
    return (
      <StepPlaceholder
        title="4. 解析预览"
        text="请先在第三步粘贴 AI 输出结果。"
        back={BACK}
        onBack={onBack}
      />
    );
  }
  const { rows, stats, problemRows, parsedAt } = parsed;
  // Looked at anew after each change, so edits that leave no usable row also lead to this
  // placeholder. It offers a new parse besides the way back, because the pasted text is still
  // there to be read again.
  if (!rows.some(isUsable)) {
    return (
      <StepPlaceholder
        title="没有可解析的数据。"
        text={`请检查 AI 输出是否符合：${ANSWER_FORMAT}`}
        back={BACK}
        onBack={onBack}
        more={
          <Button variant="outline" onClick={onReparse}>
            重新解析
          </Button>
        }
      />
    );
  }
  // Spread into both tables, so editing and ignoring work alike in the preview and among the
  // problem rows.
  const actions = { onEdit: setEdited, onIgnore: ignore };
  return (
    <div className="space-y-5">
      <SectionHead title="4. 解析预览" />
      <FactStrip
        facts={[
          ...batchFacts(batch),
          ["批次大小", `${batch.word_count} 个`],
          ["AI 输出总行数", `${stats.total_lines} 行`],
          ["有效行数", `${stats.valid_count} 行`],
          ["解析时间", formatAdminLocaleTime(parsedAt.getTime())],
        ]}
      />
      <div className="grid items-start gap-5 2xl:grid-cols-[minmax(0,2.2fr)_minmax(0,1fr)]">
        <ParsePreviewTable rows={rows} onReparse={onReparse} {...actions} />
        <div className="grid gap-5 lg:grid-cols-2 2xl:grid-cols-1">
          <ParseStatsPanel stats={stats} />
          <FrequencyDistributionPanel parsed={parsed} />
        </div>
      </div>
      <ProblemRowsPanel batch={batch} rows={problemRows} {...actions} />
      <div className="grid gap-5 lg:grid-cols-2">
        <SettingsCard title="解析说明">
          <Notes lines={NOTES} />
          <Alert variant="warning">提示：本阶段不会写入数据库，只有在下一步确认后才会保存。</Alert>
        </SettingsCard>
        <SettingsCard title="下一步" description="确认解析结果无误后，进入下一步确认导入。">
          {stats.invalid_count > 0 && (
            <p className="text-sm text-warning">
              仍有 {stats.invalid_count} 条严重问题行，可先编辑或忽略，也可以继续到确认页。
            </p>
          )}
          <Button onClick={onNext}>下一步：确认导入</Button>
        </SettingsCard>
      </div>
      {edited && (
        <ParsedRowEditorDialog
          key={edited.line_number}
          row={edited}
          onClose={() => setEdited(null)}
          onSave={(fields) => {
            // The line number identifies the row within the current result, and the batch's
            // mapping is passed along with the new fields. The editor is keyed by the same number,
            // so opening another row starts with fresh fields.
            onParsed((current) => editRow(current, mapping, edited.line_number, fields));
            setEdited(null);
          }}
        />
      )}
    </div>
  );
}
