/*
 * Lets an admin choose a batch plan, some of its batches and a question type, and creates
 * generation tasks from them. The form loads its options through queries and keeps only ids and
 * settings as state; the chosen plan, batches, type and version are looked up from those on each
 * render. create checks the choices and hands an order to creationWrite, which settles the prompt
 * version itself before it writes. Afterwards onCreated is called whether the write succeeded or
 * failed, so the page can catch up.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { Link } from "react-router";
import {
  availableBatchPlansQuery,
  batchPlanDetailQuery,
  type BatchPlan,
  type BatchPlanBatch,
} from "@/admin/content/api/batchPlans";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { write } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import type { Load } from "@/ui/load";
import { FailedLoads } from "@/ui/Loaded";
import { RadioGroup } from "@/ui/RadioGroup";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import { bulkCreateQuestionBatches } from "../../api/questionBatches";
import {
  activeQuestionTypesQuery,
  promptVersionsQuery,
  type QuestionPromptVersion,
  type QuestionType,
} from "../../api/questionTypes";
import { CheckList } from "./CheckList";
import {
  newQuestionBatches,
  usableVersion,
  type BatchSource,
  type GenerationChoices,
  type Granularity,
} from "./newBatches";

const GRANULARITIES: readonly { value: Granularity; label: string }[] = [
  { value: "sense", label: "按义项 sense 生成" },
  { value: "word", label: "按单词 word 生成" },
];

const SENSE_KEYS = "n v adj adv prep conj pron det num interj abbr phrase other"
  .split(" ")
  .map((key) => ({ value: key, label: key }));

/**
 * The level is the position plus one, so "基础" is 1 and "挑战" is 4. Values are strings for the radio
 * group and are turned back into numbers when one is chosen.
 */
const DIFFICULTIES = ["基础", "常规", "进阶", "挑战"].map((name, index) => ({
  value: String(index + 1),
  label: `${index + 1} ${name}`,
}));

/**
 * Level 2 is "常规", and no sense keys means no filter by part of speech.
 */
const NO_CHOICES: GenerationChoices = {
  granularity: "sense",
  senseKeys: [],
  difficulty: 2,
  addedPrompt: "",
};

const planLabel = ({ name, batch_size, total_batches }: BatchPlan) =>
  `${name || "未命名方案"}｜${batch_size ?? 0}词/批｜${total_batches ?? 0}批`;

const batchLabel = ({ batch_no, start_index, end_index, word_count }: BatchPlanBatch) =>
  `第 ${batch_no} 批：${start_index ?? "-"} - ${end_index ?? "-"}，${word_count ?? 0} 词`;

/** What stands in place of a plan's batches. */
function noBatchesText(planId: string, { isFetching, error }: Load<unknown>): string {
  // The order matters: without a plan nothing else applies, and a retry after an error reads as
  // loading until it ends.
  if (!planId) return "请先选择批次方案";
  if (isFetching) return "读取中...";
  return error ? "批次加载失败" : "该方案没有批次";
}

const NO_VERSION_TEXT = "当前题型没有可用 Prompt 版本";

/**
 * Has no version on purpose: the write picks it, so a version seen on the form cannot slip into
 * the order.
 */
type Order = Omit<BatchSource, "version"> & {
  planBatches: readonly BatchPlanBatch[];
  takenIds: readonly string[];
};

/** A batch keeps its prompt for good: it is the one published last, not the one that the page knows. */
const creationWrite = write(async ({ planBatches, takenIds, ...source }: Order, client) => {
  // Both lists must arrive before anything is created, so a failed read leaves no batches behind.
  const [types, versions] = await Promise.all([
    client.fetchQuery(activeQuestionTypesQuery()),
    client.fetchQuery(promptVersionsQuery()),
  ]);
  // The type is looked up again by id because it takes part in choosing the version; if it has
  // left the list, the one from the form is used.
  const type = types.find(({ id }) => id === source.type.id) ?? source.type;
  const version = usableVersion(type, versions);
  if (!version) throw new Error(NO_VERSION_TEXT);
  // The ids already taken go in with the current time, and all rows are then sent in one call.
  const rows = newQuestionBatches({ ...source, type, version }, planBatches, takenIds, new Date());
  const created = await bulkCreateQuestionBatches(rows);
  // Prefers the id that the server returned, then the one made here; "" means that neither is
  // known.
  return created[0]?.batch_id ?? rows[0]?.batch_id ?? "";
});

interface TypeFactsProps {
  type: QuestionType;
  version: QuestionPromptVersion | undefined;
}

/**
 * Shows the version known to the form; the creation may settle on a later one.
 */
const TypeFacts = ({ type, version }: TypeFactsProps) => (
  <ul className="grid gap-x-4 gap-y-1 rounded-lg bg-muted/60 px-3 py-2.5 text-sm sm:grid-cols-2">
    <li>题型名称：{type.name_cn}</li>
    <li>当前 Prompt：{version?.version_no || "—"}</li>
    <li className="break-words">Handler：{type.handler_key || "—"}</li>
    <li>questions_per_item：{type.questions_per_item || 1}</li>
  </ul>
);

interface GenerationTaskFormProps {
  /** The page is loading or writing: nothing can be created now. */
  isBusy: boolean;
  /** The ids of all batches that the page knows: a new one must not be among them. */
  takenBatchIds: () => readonly string[];
  /** Batches were made; the first of them is to be shown, if it is known. */
  onCreated: (batchId?: string) => Promise<void>;
}

/** Crosses batches of a plan with a type of question: each pair becomes a batch of questions. */
export function GenerationTaskForm({ isBusy, takenBatchIds, onCreated }: GenerationTaskFormProps) {
  const [planId, setPlanId] = useState("");
  const [batchIds, setBatchIds] = useState<readonly string[]>([]);
  const [typeId, setTypeId] = useState("");
  // Switching to word hides the list of sense keys but does not clear it, so the keys are still
  // there after switching back.
  const [choices, setChoices] = useState(NO_CHOICES);
  const change = (patch: Partial<GenerationChoices>) => setChoices({ ...choices, ...patch });

  const planList = useQuery(availableBatchPlansQuery());
  const typeList = useQuery(activeQuestionTypesQuery());
  const versionList = useQuery(promptVersionsQuery());
  // Runs on the id in state, so choosing another plan asks for that plan's batches.
  const detail = useQuery(batchPlanDetailQuery(planId));
  const { data: plans = [] } = planList;
  const { data: types = [] } = typeList;
  // Without a plan this is empty whatever the query holds; while the batches load it is empty too,
  // and noBatchesText says why.
  const planBatches = (planId && detail.data?.batches) || [];

  // Until one is chosen, or if the chosen one is no longer listed, the first type stands in. The
  // select shows this same type, so what is seen is what gets created.
  const type = types.find(({ id }) => id === typeId) ?? types[0];
  const version = type && usableVersion(type, versionList.data ?? []);

  const creation = useAction(creationWrite, {
    // Counts the batches in the order that was sent, not the rows that came back.
    done: (_first, order) => `已创建 ${order.planBatches.length} 个生成任务`,
    failed: unlessUnanswered(messageFirst("创建生成任务失败")),
    // The id lets the page show the first of the new batches; after a failure the callback runs
    // without one.
    onDone: (firstId) => void onCreated(firstId),
    onFailed: () => {
      // They may be there all the same.
      void onCreated();
      return false;
    },
  });

  const create = () => {
    const plan = plans.find(({ id }) => id === planId);
    // Keeps the order of the plan, not that of the clicks, and lets through only batches that the
    // loaded plan contains.
    const chosen = planBatches.filter(({ id }) => batchIds.includes(id));
    if (!plan) return say("error", "请选择批次方案");
    if (chosen.length === 0) return say("error", "请选择批次");
    // Since the first type is the default, this happens only when no types are loaded.
    if (!type) return say("error", "请选择题型模板");
    // Not known yet, or not loadable, is not missing: the creation reads them again.
    if (!version && versionList.data) return say("error", NO_VERSION_TEXT);
    // Asked for at the click, not at render, so that batches the page has learned of in the
    // meantime count as taken.
    const takenIds = takenBatchIds();
    return creation.run({ plan, type, choices, planBatches: chosen, takenIds });
  };

  return (
    <SettingsCard title="1. 配置生成任务">
      <FailedLoads queries={[planList, typeList, versionList, detail]}>
        部分选项加载失败，请重试。
      </FailedLoads>
      <Field
        label="批次方案"
        hint={
          <Link to="/admin/batch-plans" className="text-primary hover:underline">
            查看方案详情
          </Link>
        }
      >
        <Select
          value={planId}
          onValueChange={(id) => {
            setPlanId(id);
            // The ids belong to the former plan. Left in place they would match nothing in the new
            // one, yet still be counted as chosen in the hint.
            setBatchIds([]);
          }}
          options={[
            { value: "", label: "请选择批次方案" },
            ...plans.map((plan) => ({ value: plan.id, label: planLabel(plan) })),
          ]}
        />
      </Field>
      <CheckList
        canTakeAll
        label="批次"
        hint={`${planId && !detail.data ? "" : `共 ${planBatches.length} 个批次，`}已选中 ${batchIds.length} 个`}
        empty={noBatchesText(planId, detail)}
        options={planBatches.map((batch) => ({ value: batch.id, label: batchLabel(batch) }))}
        chosen={batchIds}
        onChange={setBatchIds}
      />
      <Field label="题型模板">
        <Select
          value={type?.id ?? ""}
          onValueChange={setTypeId}
          placeholder="请选择题型"
          options={types.map(({ id, name_cn }) => ({ value: id, label: name_cn ?? id }))}
        />
      </Field>
      {type && <TypeFacts type={type} version={version} />}
      <Field label="本次生成粒度">
        <Select
          value={choices.granularity}
          onValueChange={(granularity) => change({ granularity })}
          options={GRANULARITIES}
        />
      </Field>
      {choices.granularity === "sense" && (
        <CheckList
          inline
          label="WordSense POS 筛选（可多选，空选表示全部）"
          hint="按 sense 生成时，只保留匹配 pos 的 WordSense 条目；不选择表示全部。"
          options={SENSE_KEYS}
          chosen={choices.senseKeys}
          onChange={(senseKeys) => change({ senseKeys })}
        />
      )}
      <Field label="难度等级（写入 Question.difficulty_ranks）">
        <RadioGroup
          className="flex-row flex-wrap gap-x-5"
          value={String(choices.difficulty)}
          onValueChange={(value) => change({ difficulty: Number(value) })}
          options={DIFFICULTIES}
        />
      </Field>
      <Field label="批次补充要求 batch_added_prompt">
        <Textarea
          rows={3}
          placeholder="可选：本批次额外要求，会替换 {{batch_added_prompt}}"
          value={choices.addedPrompt}
          onChange={({ target }) => change({ addedPrompt: target.value })}
        />
      </Field>
      <Button once disabled={isBusy || creation.busy} onClick={() => void create()}>
        {isBusy || creation.busy ? "处理中..." : "创建生成任务"}
      </Button>
    </SettingsCard>
  );
}
