/*
 * Renders the form for a new batch plan in four numbered boxes. The parent holds the filters: an
 * edit becomes a patch, patchFilters works out the linked fields, and the complete result goes to
 * onFilters. A metadata query supplies vocabularies, counts and source names; if it fails, an
 * alert with a retry appears and the form stays usable. Preview and generation are left to the
 * parent's callbacks.
 */
import { useQuery } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { RadioGroup } from "@/ui/RadioGroup";
import { Select } from "@/ui/Select";
import { type BatchPlanFilters, batchPlanMetaQuery } from "../api/batchPlans";
import { patchFilters, toggle } from "./planFilters";
import { count, POS_FILTERS, SENSE_STATUSES, SORT_MODES } from "./planLabels";

const USAGE = "本页面只创建固定 word_id 批次方案，不执行 Prompt、导入或题库生成任务。";
/**
 * Stands in while the metadata is loading, has failed or names no sources. An empty list from the
 * service is kept as it is, since ?? replaces only null and undefined.
 */
const DEFAULT_SOURCES = ["batch_import", "ai", "ecdict", "manual", "unknown"];

interface BoxProps {
  number: number;
  title: string;
  children: ReactNode;
}

function Box({ number, title, children }: BoxProps) {
  return (
    <section className="flex min-w-0 flex-col gap-4 rounded-2xl border border-border bg-card p-5 shadow-sm">
      <h3 className="flex items-center gap-2 font-semibold">
        <span className="flex size-6 items-center justify-center rounded-full bg-secondary text-xs text-secondary-foreground">
          {number}
        </span>
        {title}
      </h3>
      {children}
    </section>
  );
}

/**
 * Box is a flex column, so mt-auto pushes the note to the bottom edge when a neighbour makes the
 * box taller.
 */
const Note = ({ children }: { children: ReactNode }) => (
  <p className="mt-auto text-xs text-muted-foreground">{children}</p>
);

interface BatchPlanFormProps {
  filters: BatchPlanFilters;
  onFilters: (filters: BatchPlanFilters) => void;
  /**
   * One value covers both actions, so either one running disables both buttons, while only the
   * running one changes its label.
   */
  busyWith: "preview" | "generate" | null;
  onPreview: () => void;
  onGenerate: () => void;
}

interface VocabularyRowProps {
  name: string;
  /**
   * Null or undefined hides the badge, as before the metadata has come; 0 is a known count and
   * shows as "0".
   */
  words: number | null | undefined;
  checked: boolean;
  onToggle: () => void;
}

const VocabularyRow = ({ name, words, checked, onToggle }: VocabularyRowProps) => (
  <li className="flex items-center justify-between gap-2 px-3">
    <Checkbox label={name} checked={checked} onCheckedChange={onToggle} />
    {words != null && <Badge variant="muted">{count(words)}</Badge>}
  </li>
);

export function BatchPlanForm(props: BatchPlanFormProps) {
  const { filters, onFilters, busyWith, onPreview, onGenerate } = props;
  const meta = useQuery(batchPlanMetaQuery());
  // The patch is laid over the filters of this render. Two calls in one event would start from the
  // same filters and the second would undo the first, so fields that change together belong in a
  // single patch.
  const change = (patch: Partial<BatchPlanFilters>) => onFilters(patchFilters(filters, patch));
  const { vocabulary_ids, wordsense_sources } = filters;
  // patchFilters empties the sources on any other status, so this flag only has to lock the
  // controls.
  const hasSources = filters.wordsense_status === "has_wordsense";
  // The vocabulary rows act as one choice: ticking 全部单词 clears the picked ids, picking an id moves
  // the scope to the lists, and unticking the last id brings the scope back. Clicking 全部单词 while
  // it is ticked sends the same scope again, so it stays ticked. The batch size is stored as the
  // input's text, so after an edit it is a string such as "50", where the default is the number
  // 100.
  return (
    <section aria-label="创建批次方案" className="space-y-4">
      <h2 className="text-lg font-semibold">创建批次方案</h2>
      {meta.error && (
        <Alert
          variant="destructive"
          action={
            <Button
              variant="outline"
              size="sm"
              busy={meta.isFetching}
              onClick={() => void meta.refetch()}
            >
              重试
            </Button>
          }
        >
          {messageFirst("读取批次方案元数据失败。")(meta.error)}
        </Alert>
      )}
      <div className="grid gap-4 md:grid-cols-2 2xl:grid-cols-4">
        <Box number={1} title="方案与切批设置">
          <Field label="方案名称" required>
            <Input
              placeholder="请输入方案名称"
              value={filters.name}
              onChange={({ target }) => change({ name: target.value })}
            />
          </Field>
          <Field label="排序方式" required>
            <RadioGroup
              options={SORT_MODES}
              value={filters.sort_mode}
              onValueChange={(sort_mode) => change({ sort_mode })}
            />
          </Field>
          <Field label="批次大小" required hint="建议 50 ~ 500，系统上限：1000">
            <Input
              type="number"
              min={1}
              max={1000}
              value={filters.batch_size}
              onChange={({ target }) => change({ batch_size: target.value })}
            />
          </Field>
          <Note>
            ECDICT 词频优先：复用系统当前批量导入 / Prompt 批次排序逻辑，基于 collins / oxford / bnc
            / frq 综合排序，仅用于排序，不用于筛选。
          </Note>
        </Box>
        <Box number={2} title="词库范围">
          <ul className="max-h-80 divide-y divide-border overflow-y-auto rounded-xl border border-border">
            <VocabularyRow
              name="全部单词"
              words={meta.data?.word_total}
              checked={filters.vocabulary_scope === "all_words"}
              onToggle={() => change({ vocabulary_scope: "all_words" })}
            />
            {meta.data?.vocabularies?.map(({ id, name, count: words }) => (
              <VocabularyRow
                key={id}
                name={name}
                words={words}
                checked={vocabulary_ids.includes(id)}
                onToggle={() => change({ vocabulary_ids: toggle(vocabulary_ids, id) })}
              />
            ))}
          </ul>
          <Note>
            词库列表来源于 VocabularyList 动态读取；数量为 word_ids.length
            或已有统计字段，非实时统计。
          </Note>
        </Box>
        <Box number={3} title="WordSense 筛选">
          <Field label="WordSense 状态" required>
            <RadioGroup
              options={SENSE_STATUSES}
              value={filters.wordsense_status}
              onValueChange={(wordsense_status) => change({ wordsense_status })}
            />
          </Field>
          <fieldset disabled={!hasSources}>
            <legend className="text-sm font-medium">WordSense source</legend>
            <p className="text-sm text-muted-foreground">仅在选择“已有 WordSense”时可选择</p>
            {(meta.data?.sources ?? DEFAULT_SOURCES).map((source) => (
              <Checkbox
                key={source}
                label={source}
                disabled={!hasSources}
                checked={wordsense_sources.includes(source)}
                onCheckedChange={() =>
                  change({ wordsense_sources: toggle(wordsense_sources, source) })
                }
              />
            ))}
          </fieldset>
          <Note>筛选逻辑：先确定 WordV2 候选范围，再按所选 WordSense source 筛选。</Note>
        </Box>
        <Box number={4} title="WordV2 字段筛选">
          <Field label="词性过滤">
            <Select
              options={POS_FILTERS}
              value={filters.pos_filter}
              onValueChange={(pos_filter) => change({ pos_filter })}
            />
          </Field>
          <ul className="space-y-1 text-xs text-muted-foreground">
            <li>• 仅支持词性过滤</li>
            <li>• 不支持词频标签筛选</li>
            <li>• 不支持 frequency_level 筛选</li>
            <li>• 不支持其他 WordV2 字段筛选</li>
          </ul>
          <div className="mt-auto flex flex-col gap-2.5">
            <Button variant="ghost" onClick={() => window.alert(USAGE)}>
              使用说明
            </Button>
            <Button variant="outline" disabled={busyWith !== null} onClick={onPreview}>
              {busyWith === "preview" ? "预览中..." : "预览命中数量"}
            </Button>
            <Button once disabled={busyWith !== null} onClick={onGenerate}>
              {busyWith === "generate" ? "生成中..." : "生成批次方案"}
            </Button>
          </div>
        </Box>
      </div>
    </section>
  );
}
