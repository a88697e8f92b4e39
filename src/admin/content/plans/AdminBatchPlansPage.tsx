/*
 * Lets an admin set filters, preview the batches they would give and generate the plan. The
 * filters live in the page, and both actions get them as they stand at the click. Preview and
 * generation write to the same result state, so the panel shows whichever succeeded last.
 * BatchPlanList gets no props, so nothing of a new result reaches it from here.
 */
import { useState } from "react";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { batchPlanGeneration, batchPlanPreview, type BatchPlanStats } from "../api/batchPlans";
import { BatchPlanForm } from "./BatchPlanForm";
import { BatchPlanList } from "./BatchPlanList";
import { DEFAULT_BATCH_PLAN_FILTERS } from "./planFilters";
import { count } from "./planLabels";

/**
 * kind tells which action the figures came from. It is the badge's text as well, and its
 * comparison with "预览" picks the badge's colour, so the wording has to be changed in all these
 * places together.
 */
interface PlanResult {
  kind: "预览" | "已生成";
  stats: BatchPlanStats;
}

function BatchPlanResultPanel({ result }: { result: PlanResult | null }) {
  // Before the first result the empty object leaves all four figures undefined. The rows then keep
  // their labels, and count is given "--" to show instead.
  const { total_words, total_batches, batch_size, last_batch_count } = result?.stats ?? {};
  // as const keeps each row a pair of label and figure. As a plain array its members would have
  // the mixed type of both, and value couldn't be passed on as a number.
  const rows = [
    ["命中单词数", total_words],
    ["批次数量", total_batches],
    ["批次大小", batch_size],
    ["最后一批数量", last_batch_count],
  ] as const;
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title="本次生成结果"
          actions={
            result && (
              <Badge variant={result.kind === "预览" ? "info" : "success"}>{result.kind}</Badge>
            )
          }
        />
        <dl className="grid gap-x-6 gap-y-2.5 sm:grid-cols-4 2xl:grid-cols-1">
          {rows.map(([label, value]) => (
            <div key={label} className="2xl:flex 2xl:items-baseline 2xl:justify-between">
              <dt className="text-sm text-muted-foreground">{label}</dt>
              <dd className="text-lg font-semibold tabular-nums">{count(value, "--")}</dd>
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  );
}

export default function AdminBatchPlansPage() {
  const [filters, setFilters] = useState(DEFAULT_BATCH_PLAN_FILTERS);
  // Replaced only by the next success: a failed action or a changed filter leaves the earlier
  // figures in place.
  const [result, setResult] = useState<PlanResult | null>(null);
  // While both actions are running, the form is told of the preview, as that is tested first.
  const preview = useAction(batchPlanPreview, {
    done: "预览完成。",
    failed: messageFirst("预览失败。"),
    // The preview answers with the figures themselves, whereas the generation has them under
    // stats.
    onDone: (stats) => setResult({ kind: "预览", stats }),
  });
  const generation = useAction(batchPlanGeneration, {
    done: "批次方案生成成功。",
    failed: unlessUnanswered(messageFirst("生成批次方案失败。")),
    // A reply without stats still counts as generated: the badge changes to "已生成" and the figures
    // go blank, so that those of an earlier preview don't stay under it.
    onDone: ({ stats }) => setResult({ kind: "已生成", stats: stats ?? {} }),
  });
  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title="批次方案"
        description="把词库切成固定的批次，供义项与题目批量处理。"
      >
        <div className="space-y-8 pb-8">
          <BatchPlanForm
            filters={filters}
            onFilters={setFilters}
            busyWith={preview.busy ? "preview" : generation.busy ? "generate" : null}
            onPreview={() => preview.run(filters)}
            onGenerate={() => generation.run(filters)}
          />
          <div className="grid items-start gap-6 2xl:grid-cols-[18rem_minmax(0,1fr)]">
            <BatchPlanResultPanel result={result} />
            <BatchPlanList />
          </div>
          <p className="text-sm text-muted-foreground">
            预览说明：点击“预览命中数量”后显示结果；生成批次方案后，将自动创建 BatchPlan 及
            BatchPlanBatch 记录。
          </p>
        </div>
      </Page>
    </ContentAdminFrame>
  );
}
