/*
 * Shows one batch plan in a dialog: its facts as a list of labels and values, then its batches as
 * a table whose rows unfold to preview words. The parent decides what is shown through planId,
 * where null means closed. The query result passes through Loaded, which hands plan and batches on
 * to the two inner components. The only local state is the id of the unfolded row.
 */
import { useQuery } from "@tanstack/react-query";
import { Fragment, useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { Alert } from "@/ui/Alert";
import { Dialog } from "@/ui/Dialog";
import { Loaded } from "@/ui/Loaded";
import { Table, TableBody, TableCell, TableHead, TableHeader, TableRow } from "@/ui/Table";
import { type BatchPlan, type BatchPlanBatch, batchPlanDetailQuery } from "../api/batchPlans";
import { count, planTexts, planTime, SORT_MODES } from "./planLabels";

function PlanFacts({ plan }: { plan: BatchPlan }) {
  const { scope, sources, pos } = planTexts(plan);
  // A known sort mode shows its label, an unknown one its raw value, and a missing one a dash.
  const { sort_mode } = plan;
  // The labels double as React keys below, so no two may be the same.
  const facts: [string, string | number][] = [
    ["方案名称", plan.name],
    ["词库范围", scope],
    ["WordSense 状态", plan.filters_summary?.wordsense_status_label || "-"],
    ["WordSense source", sources],
    ["词性过滤", pos],
    ["排序方式", SORT_MODES.find(({ value }) => value === sort_mode)?.label ?? sort_mode ?? "-"],
    ["批次大小", count(plan.batch_size)],
    ["总单词数", count(plan.total_words)],
    ["总批次数", count(plan.total_batches)],
    ["最后一批数量", count(plan.last_batch_count)],
    ["创建时间", planTime(plan)],
  ];
  return (
    <dl className="grid gap-x-6 gap-y-3 text-sm sm:grid-cols-2">
      {facts.map(([label, value]) => (
        <div key={label} className="min-w-0">
          <dt className="text-muted-foreground">{label}</dt>
          <dd className="font-medium break-words">{value}</dd>
        </div>
      ))}
    </dl>
  );
}

function BatchTable({ batches }: { batches: readonly BatchPlanBatch[] }) {
  // Holding one id rather than a set keeps at most one batch unfolded.
  const [openId, setOpenId] = useState<string | null>(null);
  return (
    <Table>
      <TableHeader>
        <TableRow>
          <TableHead>批次号</TableHead>
          <TableHead>范围</TableHead>
          <TableHead className="text-right">单词数</TableHead>
          <TableHead className="text-right">word_id 数量</TableHead>
        </TableRow>
      </TableHeader>
      <TableBody>
        {batches.map((batch) => {
          const isOpen = batch.id === openId;
          // With "a" open, flipping "b" opens "b" and closes "a"; flipping "b" again sets null.
          // The row carries the handler and the button needs none of its own, since its clicks,
          // from the keyboard too, bubble up to the row.
          const flip = () => setOpenId(isOpen ? null : batch.id);
          // A batch gives one or two sibling rows, so the key sits on a Fragment. The colSpan of 4
          // matches the header cells.
          return (
            <Fragment key={batch.id}>
              <TableRow onClick={flip} className="cursor-pointer">
                <TableCell>
                  <button type="button" aria-expanded={isOpen} className="font-medium text-primary">
                    第 {batch.batch_no} 批
                  </button>
                </TableCell>
                <TableCell>{`${batch.start_index ?? "-"} - ${batch.end_index ?? "-"}`}</TableCell>
                <TableCell className="text-right">{count(batch.word_count)}</TableCell>
                <TableCell className="text-right">{count(batch.word_ids?.length)}</TableCell>
              </TableRow>
              {isOpen && (
                <TableRow>
                  <TableCell colSpan={4}>
                    <ul className="flex flex-wrap gap-1.5">
                      {batch.preview_words?.map(({ id, word }) => (
                        <li key={id} className="rounded-md bg-muted px-2 py-0.5">
                          {word}
                        </li>
                      ))}
                    </ul>
                  </TableCell>
                </TableRow>
              )}
            </Fragment>
          );
        })}
      </TableBody>
    </Table>
  );
}

interface BatchPlanDetailSheetProps {
  planId: string | null;
  onClose: () => void;
}

export function BatchPlanDetailSheet({ planId, onClose }: BatchPlanDetailSheetProps) {
  // Hooks cannot be skipped, so the query is set up while the dialog is closed too, with an empty
  // id in place of null.
  const detail = useQuery(batchPlanDetailQuery(planId ?? ""));
  // A reply with neither plan nor batches is shown as a failure although the request succeeded. A
  // plan alone gets an empty table, and batches alone appear without the facts.
  return (
    <Dialog
      title="批次方案详情"
      open={planId !== null}
      onOpenChange={onClose}
      className="mr-0 h-dvh max-h-dvh w-full max-w-180 rounded-none"
    >
      <Loaded query={detail} waiting="读取中..." failed={messageFirst("读取详情失败。")}>
        {({ plan, batches }) =>
          plan || batches ? (
            <div className="space-y-6">
              {plan && <PlanFacts plan={plan} />}
              <BatchTable batches={batches ?? []} />
            </div>
          ) : (
            <Alert variant="destructive">读取详情失败。</Alert>
          )
        }
      </Loaded>
    </Dialog>
  );
}
