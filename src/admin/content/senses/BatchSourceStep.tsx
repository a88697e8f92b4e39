/*
 * Lets the user pick a batch plan and one of its batches, then loads the words whose ids that
 * batch has fixed. A choice is first written to the wizard, which the parent holds; picking a
 * batch then starts the load in useBatchWords, which puts the finished batch back into the wizard
 * for the preview. The plans and batches come from queries, while the word load is started by hand
 * from a choice or a refresh. Import history and system statistics stand below as separate panels.
 */
import { useQuery } from "@tanstack/react-query";
import { useEffect, useState, type Dispatch, type SetStateAction } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { readLike } from "@/api/readLike";
import { createRuns } from "@/platform/latestOnly";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Spinner } from "@/ui/Spinner";
import { wordV2, type WordV2 } from "@/words/api/records";
import { getWordsByIdsRaw } from "@/words/api/wordService";
import {
  availableBatchPlansQuery,
  batchPlanDetailQuery,
  type BatchPlan,
  type BatchPlanBatch,
} from "../api/batchPlans";
import { FactStrip } from "./FactStrip";
import { ImportHistoryPanel } from "./ImportHistoryPanel";
import {
  batchLabel,
  buildWordSenseBatch,
  fixedWordIds,
  planLabel,
  rangeText,
  type WordSenseBatch,
} from "./senseBatch";
import { SystemStatsPanel } from "./SystemStatsPanel";
import { chooseBatch, choosePlan, type Wizard } from "./wizard";

/**
 * The heading 前 20 个单词 states this number in its own text, so the two change together.
 */
const PREVIEWED_WORDS = 20;

function FixedBatchPreview({ batch }: { batch: WordSenseBatch | null }) {
  if (!batch) {
    return (
      <div className="rounded-xl border border-dashed border-border px-4 py-6 text-center">
        <p className="font-medium">尚未选择固定批次。</p>
        <p className="mt-1 text-sm text-muted-foreground">
          选择 BatchPlan 和 BatchPlanBatch 后，才能进入 Prompt、解析和写入流程。
        </p>
      </div>
    );
  }
  return (
    <section className="space-y-3">
      <h3 className="font-medium">当前批次预览</h3>
      <FactStrip
        facts={[
          ["方案名称", batch.plan_name || "-"],
          ["批次号", `第 ${batch.batch_index} 批`],
          ["当前批 word_count", `${batch.word_count} 词`],
          ["当前批范围", rangeText(batch)],
        ]}
      />
      <div className="rounded-xl border border-border px-4 py-3">
        <h4 className="mb-2 text-sm text-muted-foreground">前 20 个单词</h4>
        {batch.items.length === 0 && <p className="text-sm">当前批次没有可显示的单词。</p>}
        <ul className="flex flex-wrap gap-1.5">
          {batch.items.slice(0, PREVIEWED_WORDS).map(({ number, word }) => (
            <li key={number} className="rounded-md bg-muted px-2 py-0.5 text-sm tabular-nums">
              {number} {word}
            </li>
          ))}
        </ul>
      </div>
      <p className="text-sm text-muted-foreground">当前批 word_ids 已固定。</p>
    </section>
  );
}

interface BatchSourceStepProps {
  wizard: Wizard;
  setWizard: Dispatch<SetStateAction<Wizard>>;
}

/** Reads the words of the chosen batch. A later choice overtakes an earlier one. */
function useBatchWords(setWizard: BatchSourceStepProps["setWizard"]) {
  const [state, setState] = useState<{ loading: boolean; problem?: string }>({ loading: false });
  // The lazy initial state keeps one runs object across renders; the effect below ends it on
  // unmount, for a load still under way.
  const [loads] = useState(createRuns);
  useEffect(() => loads.end, [loads]);

  // Clears loading as well, since a load that is no longer the latest leaves the state alone.
  const forget = () => {
    loads.end();
    setState({ loading: false });
  };
  const load = async (plan: BatchPlan, batch: BatchPlanBatch) => {
    // Taken before the await, so that the load can tell afterwards whether it has been overtaken.
    const isLatest = loads.begin();
    setState({ loading: true });
    try {
      // Inside the try, so an error thrown here or while building the batch ends as a problem
      // text, like a failed request.
      const ids = fixedWordIds(batch);
      const words = readLike<WordV2[]>(await getWordsByIdsRaw(ids), [wordV2]) ?? [];
      // An overtaken load must stop here, or its words would replace those of the newer choice.
      if (!isLatest()) return;
      const loaded = buildWordSenseBatch(plan, batch, words, new Date());
      // Only batch is replaced on the current wizard, so other changes made during the load are
      // kept.
      setWizard((current) => ({ ...current, batch: loaded }));
      setState({ loading: false });
      // Counts the ids asked for, not the words that came back.
      void say("success", `已读取第 ${batch.batch_no} 批固定 word_ids：${ids.length} 词`);
    } catch (error) {
      const problem = messageFirst("读取当前批次单词失败。")(error);
      if (isLatest()) setState({ loading: false, problem });
    }
  };
  return { ...state, load, forget };
}

function BatchSourcePanel({ wizard, setWizard }: BatchSourceStepProps) {
  const plans = useQuery(availableBatchPlansQuery());
  const detail = useQuery(batchPlanDetailQuery(wizard.planId));
  const words = useBatchWords(setWizard);
  // Without a chosen plan any detail data is ignored, and the batch select offers only its
  // placeholder.
  const batches = (wizard.planId && detail.data?.batches) || [];
  const isLoading = plans.isFetching || detail.isFetching || words.loading;
  // The most specific problem wins: words, then batches, then the plan list. Without an error the
  // && yields null, which lets ?? move on to the next.
  const problem =
    words.problem ??
    (detail.error && messageFirst("读取批次失败。")(detail.error)) ??
    (plans.error && messageFirst("读取批次方案失败。")(plans.error));

  const pickPlan = (planId: string) => {
    words.forget();
    setWizard((current) => choosePlan(current, planId));
  };
  // The old load is given up before the choice changes. The empty option matches no batch, so it
  // resets the choice without loading.
  const pickBatch = (batchId: string) => {
    words.forget();
    setWizard((current) => chooseBatch(current, batchId));
    // Back from a later step, the batches may be there before the list of all plans.
    const plan = plans.data?.find(({ id }) => id === wizard.planId) ?? detail.data?.plan;
    const batch = batches.find(({ id }) => id === batchId);
    if (plan && batch) void words.load(plan, batch);
  };
  const refresh = () => {
    void plans.refetch();
    // What is chosen in a list cannot be chosen again.
    if (detail.error) void detail.refetch();
    // Picking the same batch once more is the retry: it clears the problem and reads the words
    // anew.
    if (words.problem) pickBatch(wizard.batchId);
  };

  // Loading hides an old problem, and a problem hides the hint. With a batch loaded the last
  // branch gives false, which renders nothing, so empty:hidden removes the output box.
  return (
    <SettingsCard
      title="批次来源"
      description="本页只使用批次方案中已经固定的 word_ids，不重新筛选单词，不重新计算批次。"
      actions={
        <Button variant="outline" size="sm" disabled={isLoading} onClick={refresh}>
          {isLoading ? "读取中..." : "刷新方案"}
        </Button>
      }
    >
      <div className="grid gap-4 lg:grid-cols-2">
        <Field label="批次方案">
          <Select
            value={wizard.planId}
            onValueChange={pickPlan}
            options={[
              { value: "", label: "选择批次方案" },
              ...(plans.data ?? []).map((plan) => ({ value: plan.id, label: planLabel(plan) })),
            ]}
          />
        </Field>
        <Field label="批次号">
          <Select
            value={wizard.batchId}
            onValueChange={pickBatch}
            options={[
              { value: "", label: wizard.planId ? "选择批次" : "请先选择批次方案" },
              ...batches.map((batch) => ({ value: batch.id, label: batchLabel(batch) })),
            ]}
          />
        </Field>
      </div>
      <output className="flex min-h-6 empty:hidden items-center gap-2 text-sm text-muted-foreground">
        {isLoading ? (
          <>
            <Spinner />
            正在读取 BatchPlanBatch 中固定保存的 word_ids...
          </>
        ) : problem ? (
          <span className="text-destructive">{problem}</span>
        ) : (
          !wizard.batch && "请选择批次方案和批次后生成当前批次预览。"
        )}
      </output>
      <FixedBatchPreview batch={wizard.batch} />
    </SettingsCard>
  );
}

export function BatchSourceStep(props: BatchSourceStepProps) {
  return (
    <div className="space-y-5">
      <SectionHead
        title="1. 批次来源"
        description="选择批次方案和批次，只读取该 BatchPlanBatch 中固定保存的 word_ids。"
      />
      <BatchSourcePanel {...props} />
      <div className="grid items-start gap-5 2xl:grid-cols-2">
        <ImportHistoryPanel />
        <SystemStatsPanel />
      </div>
    </div>
  );
}
