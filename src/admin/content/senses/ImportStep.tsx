/*
 * Lays out the fifth step of the wizard, where the parsed senses are checked one last time and
 * then imported. The parse result is turned into a preview, and that one preview feeds the table,
 * the summary and the queue panel, so their numbers agree. Two guards send the admin back to the
 * parse step if there is nothing to import. The parsed data, the prompt, the last result and the
 * paused run come from the wizard, while the running work is read from senses.
 */
import { CheckCircle2, CircleDot } from "lucide-react";
import { useMemo } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Alert } from "@/ui/Alert";
import { SectionHead } from "@/ui/SectionHead";
import { StatTile } from "@/ui/StatTile";
import { FactStrip } from "./FactStrip";
import { buildImportPreview, type ImportPreview } from "./importPreview";
import { ImportPreviewTable } from "./ImportPreviewTable";
import { ImportQueuePanel } from "./ImportQueuePanel";
import { ImportResultPanel } from "./ImportResultPanel";
import { Notes } from "./Notes";
import type { WordSenseParseResult } from "./parsedRows";
import { batchText, rangeText, type WordSenseBatch } from "./senseBatch";
import type { WordSensePromptResult } from "./sensePrompt";
import { StepPlaceholder } from "./StepPlaceholder";
import type { SenseImport } from "./useSenseImport";
import type { Step, Wizard } from "./wizard";

/**
 * Shown in both modes. ImportStep adds KEEPS_OLD after these lines unless the mode is "replace",
 * which does delete old senses.
 */
const NOTICE = [
  "当前模式为真实导入队列。",
  "遇到 rate limit / timeout / network error 会冷却后重试当前义项。",
  "连续失败过多会自动暂停，可稍后继续导入。",
];
/** Not true of a replacement. */
const KEEPS_OLD =
  "本轮队列不会删除或更新旧 WordSense，也不会修改 WordV2 / VocabularyList / VocabularyWord。";

const EXPLANATION = [
  "本次导入将把可导入的 WordSense 义项写入数据库。",
  "每条义项将自动关联到对应的 word_id。",
  "系统会根据编号映射恢复真实 word_id，不依赖 AI 输出 word_id。",
  "频率等级将用于前台 WordSense 视觉层级和学习优先级。",
  "导入完成后，你可以在 WordSense 管理中查看新数据。",
];

/**
 * What the checklist needs to describe the earlier steps. The prompt may be null, in which case
 * its time is shown as "--".
 */
interface StepData {
  batch: WordSenseBatch;
  prompt: WordSensePromptResult | null;
  parsed: WordSenseParseResult;
}

/**
 * Import counts come from the preview, whereas word coverage comes from the parse statistics.
 * Coverage is counted in word codes, so one word with several senses adds several to the first and
 * one to the second.
 */
function ImportSummaryPanel({
  preview,
  parsed,
}: Pick<StepData, "parsed"> & { preview: ImportPreview }) {
  const { covered_code_count, expected_code_count, coverage_rate } = parsed.stats;
  return (
    <SettingsCard title="导入统计摘要">
      <ul className="grid grid-cols-2 gap-3 sm:grid-cols-3 2xl:grid-cols-2">
        <StatTile label="待导入义项数" value={preview.importable_count} />
        <StatTile label="新增义项数" value={preview.importable_count} />
        <StatTile label="更新义项数" value={0} />
        <StatTile label="跳过义项数" value={preview.skip_count} />
        <StatTile
          label="覆盖单词数"
          value={`${covered_code_count} / ${expected_code_count}`}
          hint={`${coverage_rate}%`}
        />
        <StatTile label="预计导入时间" value="< 10 秒" />
      </ul>
    </SettingsCard>
  );
}

function ImportChecklistPanel({ batch, prompt, parsed }: StepData) {
  const { stats, parsedAt } = parsed;
  // Rows with a warning count as usable here too: 180 valid and 5 warning rows are reported as
  // 185.
  const usable = stats.valid_count + stats.warning_count;
  // Pairs of a title and its detail, in the order of the wizard's steps. The titles are also the
  // React keys, so they must differ.
  const items = [
    ["已选择固定批次", `${batch.plan_name || "--"}，${batchText(batch)}，word_ids 已固定`],
    [
      "已生成 Prompt",
      `Prompt 已生成于 ${formatAdminLocaleTime(prompt?.generated_at.getTime(), "--")}`,
    ],
    ["已粘贴 AI 输出", `AI 输出总行数：${stats.total_lines} 行，有效行数：${usable} 行`],
    [
      "已解析并预览",
      stats.invalid_count > 0
        ? `存在 ${stats.invalid_count} 条严重错误，将被跳过`
        : `解析完成于 ${formatAdminLocaleTime(parsedAt.getTime())}，无严重错误`,
    ],
    ["确认导入", "导入前会校验解析结果只能绑定当前 BatchPlanBatch.word_ids"],
  ];
  return (
    <SettingsCard title="导入前检查清单">
      <ol className="space-y-3 text-sm">
        {items.map(([title, detail], index) => {
          // The state of an item follows from its position alone: the last is the current step and
          // those before it are shown as done. An item appended to the list would take over the
          // marker, so confirming the import has to stay last.
          const isLast = index === items.length - 1;
          const Icon = isLast ? CircleDot : CheckCircle2;
          return (
            <li key={title} aria-current={isLast ? "step" : undefined} className="flex gap-2.5">
              <Icon
                aria-hidden
                className={`mt-0.5 size-4.5 shrink-0 ${isLast ? "text-primary" : "text-success"}`}
              />
              <div className="min-w-0">
                <p className="font-medium">{title}</p>
                <p className="break-words text-muted-foreground">{detail}</p>
              </div>
            </li>
          );
        })}
      </ol>
    </SettingsCard>
  );
}

interface ImportStepProps {
  batch: WordSenseBatch;
  wizard: Wizard;
  senses: SenseImport;
  /**
   * Steps are counted from 1: this component asks for 4, the parse preview, and for 1, the choice
   * of a batch.
   */
  onStep: (step: Step) => void;
}

/**
 * The checks run from the general to the particular: first whether there are parsed rows at all,
 * then whether one of them can be imported. The result panel sits behind both, so an earlier
 * result is visible just as long as the current parse still has something to import.
 */
export function ImportStep({ batch, wizard, senses, onStep }: ImportStepProps) {
  const { parsed, prompt, result, paused } = wizard;
  // Rebuilt when the parsed object is replaced, for instance after a row was edited, and otherwise
  // the same object across renders. A missing parse passes through unchanged and is caught by the
  // guard below. The hook stands above the early returns because React needs the same hooks in
  // each render.
  const preview = useMemo(() => parsed && buildImportPreview(parsed), [parsed]);
  // Shared by both placeholders, so that their way back is the same.
  const back = { back: "返回解析预览", onBack: () => onStep(4) };
  // Covers a step opened too early as well as a parse that gave no rows; both need the parse step
  // first.
  if (!parsed || !preview || preview.rows.length === 0) {
    return (
      <StepPlaceholder
        title="请先完成解析预览。"
        text="确认导入需要基于第四步的解析结果。"
        {...back}
      />
    );
  }
  // Here rows exist but each would be skipped, so the text points to the format and to the faulty
  // rows instead of asking for a parse.
  if (preview.importable_count === 0) {
    return (
      <StepPlaceholder
        title="没有可导入的数据。"
        text="请返回解析预览，检查 AI 输出格式或编辑错误行。"
        {...back}
      />
    );
  }
  // From here on parsed is known to be present and at least one sense can be imported.
  const { covered_code_count, expected_code_count } = parsed.stats;
  return (
    <div className="space-y-5">
      <SectionHead title="5. 确认导入" />
      <FactStrip
        facts={[
          ["批次方案", batch.plan_name || "--"],
          ["当前批次", batchText(batch)],
          ["当前批 word_count", `${batch.word_count} 词`],
          ["当前批范围", rangeText(batch)],
          ["word_ids 状态", batch.fixed_word_ids.length > 0 ? "已固定" : "--"],
          ["待导入义项数", `${preview.importable_count} 条`],
          ["覆盖单词数", `${covered_code_count} / ${expected_code_count}`],
          ["解析完成时间", formatAdminLocaleTime(parsed.parsedAt.getTime())],
        ]}
      />
      <div className="grid items-start gap-5 2xl:grid-cols-[minmax(0,2fr)_minmax(0,1fr)]">
        <ImportPreviewTable batch={batch} rows={preview.rows} />
        <div className="space-y-5">
          <ImportSummaryPanel preview={preview} parsed={parsed} />
          <Alert variant="warning" title="重要提示">
            <Notes lines={senses.mode === "replace" ? NOTICE : [...NOTICE, KEEPS_OLD]} />
          </Alert>
        </div>
      </div>
      <div className="grid items-start gap-5 lg:grid-cols-[minmax(0,1fr)_minmax(0,1.5fr)]">
        <div className="space-y-5">
          <ImportChecklistPanel batch={batch} prompt={prompt} parsed={parsed} />
          <SettingsCard title="导入说明">
            <Notes lines={EXPLANATION} />
          </SettingsCard>
        </div>
        <div className="space-y-5">
          <ImportQueuePanel
            batchId={batch.batch_id}
            senses={senses}
            preview={preview}
            isPaused={paused !== null}
            onBack={() => onStep(4)}
          />
          {/* Below the buttons: what comes must not push them away. */}
          {result && (
            <ImportResultPanel
              result={result}
              isBusy={senses.busyWith !== undefined}
              isRetrying={senses.busyWith === "retry"}
              isPaused={paused !== null}
              onRetry={senses.retry}
              onChooseBatch={() => onStep(1)}
            />
          )}
        </div>
      </div>
    </div>
  );
}
