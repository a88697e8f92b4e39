/*
 * Lists batch plans with search, two filters, paging and actions on each row. useListAddress holds
 * the filters and the page, which go into the query; the reply fills the table, the total and the
 * pager. A row's detail button stores its plan id here, which opens the detail dialog. Pages count
 * from 0 in useListAddress but from 1 in the query, the reply and the pager.
 */
import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { Ellipsis } from "lucide-react";
import { useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Menu, MenuItem } from "@/ui/Menu";
import { Pager } from "@/ui/Pager";
import { SearchInput } from "@/ui/SearchInput";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useListAddress } from "@/ui/useListAddress";
import {
  type BatchPlan,
  batchPlanCopy,
  batchPlanDeletion,
  batchPlansQuery,
} from "../api/batchPlans";
import { BatchPlanDetailSheet } from "./BatchPlanDetailSheet";
import { count, PLAN_STATUSES, planTexts, planTime, SENSE_STATUSES } from "./planLabels";

/**
 * A value of its own, because "all" is already a WordSense status that a plan can have. It goes
 * into the query like any other filter value.
 */
const ALL = "all_filter";
const SENSE_FILTERS = [{ value: ALL, label: "全部" }, ...SENSE_STATUSES];
/**
 * Failed plans cannot be filtered for, but PLAN_STATUSES keeps the entry so that PlanStatus can
 * still label one.
 */
const STATUS_FILTERS = [
  { value: ALL, label: "全部" },
  ...PLAN_STATUSES.filter(({ value }) => value !== "failed"),
];

interface PlanActionsProps {
  plan: BatchPlan;
  onDetail: (planId: string) => void;
}

function PlanActions({ plan, onDetail }: PlanActionsProps) {
  // Each row has its own pair of actions, so a running copy or deletion marks only that row's menu
  // button as busy.
  const copy = useAction(batchPlanCopy, {
    done: "批次方案已复制。",
    failed: unlessUnanswered(messageFirst("复制失败。")),
  });
  const deletion = useAction(batchPlanDeletion, {
    done: "批次方案已删除。",
    failed: messageFirst("删除失败。"),
  });
  return (
    <span className="flex items-center gap-1">
      <Button variant="outline" size="sm" onClick={() => onDetail(plan.id)}>
        详情
      </Button>
      <Menu
        trigger={
          <Button
            variant="ghost"
            size="sm"
            aria-label={`更多操作：${plan.name}`}
            busy={copy.busy || deletion.busy}
          >
            <Ellipsis aria-hidden />
          </Button>
        }
      >
        <MenuItem onSelect={() => copy.run(plan.id)}>复制</MenuItem>
        <MenuItem destructive onSelect={() => deletion.run(plan.id)}>
          删除
        </MenuItem>
      </Menu>
    </span>
  );
}

/**
 * Takes the plan itself as props. A status outside PLAN_STATUSES keeps its raw text in an outline
 * badge.
 */
function PlanStatus({ status }: BatchPlan) {
  const known = PLAN_STATUSES.find(({ value }) => value === status);
  return <Badge variant={known?.look ?? "outline"}>{known?.label ?? status}</Badge>;
}

/**
 * The status column is offset by right-29 to leave room for the actions at right-0, so a wider
 * actions cell needs a larger offset.
 */
const planColumns = (onDetail: PlanActionsProps["onDetail"]): Column<BatchPlan>[] => [
  { title: "方案名称", cell: ({ name }) => name, className: "min-w-24 font-medium" },
  { title: "词库范围", cell: (plan) => planTexts(plan).scope, className: "min-w-20" },
  {
    title: "WordSense 状态",
    cell: ({ wordsense_status }) =>
      SENSE_STATUSES.find(({ value }) => value === wordsense_status)?.short ?? "-",
    className: "whitespace-nowrap",
  },
  { title: "WordSense source", cell: (plan) => planTexts(plan).sources },
  {
    title: "WordV2 筛选",
    cell: (plan) => `词性：${planTexts(plan).pos}`,
    className: "whitespace-nowrap",
  },
  { title: "单词数", cell: ({ total_words }) => count(total_words), align: "right" },
  { title: "批次数", cell: ({ total_batches }) => total_batches ?? 0, align: "right" },
  { title: "批次大小", cell: ({ batch_size }) => batch_size ?? 0, align: "right" },
  { title: "创建时间", cell: planTime },
  // Tells a deleted plan from the others: it stays in sight beside the actions.
  { title: "状态", cell: (plan) => <PlanStatus {...plan} />, stays: "right-29" },
  {
    title: "操作",
    cell: (plan) => <PlanActions plan={plan} onDetail={onDetail} />,
    // In reach on a small laptop too, where the table scrolls.
    stays: "right-0",
  },
];

const rowKey = ({ id }: BatchPlan) => id;

export function BatchPlanList() {
  const { filters, setFilters, page, setPage } = useListAddress(
    { search: "", wordsense_status: ALL, status: ALL },
    { staysPut: true },
  );
  const plans = useQuery({
    ...batchPlansQuery({ ...filters, page: page + 1 }),
    // The pager stays under the pointer, and may be pressed on before a page has come.
    placeholderData: keepPreviousData,
  });
  const [detailId, setDetailId] = useState<string | null>(null);
  // A state setter keeps its identity, so the columns are built once. Cells that came to read
  // other state of this component would need it in the dependencies.
  const columns = useMemo(() => planColumns(setDetailId), []);
  const { items = [], total = 0, page: shownPage, page_size } = plans.data ?? {};
  // For 41 plans at 10 a page this gives 5. An empty list still has 1 page, and a missing or zero
  // page_size counts as 10, which avoids dividing by zero. While old rows stand in, the current
  // page below is the one asked for, so a second press on next moves on from there and not from
  // the page still in sight.
  const pageCount = Math.max(1, Math.ceil(total / (page_size || 10)));
  // A page that could not be read has others around it.
  const current = plans.data && !plans.isPlaceholderData ? shownPage || 1 : page + 1;

  // The pager shows a one-based page while setPage takes a zero-based one: from page 3, back
  // passes 1, which is page 2, and next passes 3, which is page 4. The table gives way to the
  // alert only if there is no data to keep; a failed refresh shows both.
  return (
    <section className="min-w-0 space-y-4">
      <SectionHead
        title="批次列表"
        actions={
          <Button
            variant="outline"
            size="sm"
            busy={plans.isFetching}
            onClick={() => void plans.refetch()}
          >
            刷新
          </Button>
        }
      />
      <search className="grid gap-3 md:grid-cols-[1fr_11rem_9rem]">
        <SearchInput
          placeholder="搜索方案名称"
          value={filters.search}
          onSearch={(search) => setFilters({ search })}
        />
        <Select
          aria-label="WordSense 状态"
          options={SENSE_FILTERS}
          value={filters.wordsense_status}
          onValueChange={(wordsense_status) => setFilters({ wordsense_status })}
        />
        <Select
          aria-label="状态"
          options={STATUS_FILTERS}
          value={filters.status}
          onValueChange={(status) => setFilters({ status })}
        />
      </search>
      {plans.error && (
        <Alert variant="destructive">{messageFirst("读取批次列表失败。")(plans.error)}</Alert>
      )}
      {(plans.data || !plans.error) && (
        <DataTable
          columns={columns}
          rows={items}
          rowKey={rowKey}
          isOld={plans.isPlaceholderData}
          empty={plans.isPending ? "读取中..." : "暂无批次方案"}
        />
      )}
      <div className="flex flex-wrap items-center justify-between gap-3 text-sm text-muted-foreground">
        <span>{plans.data && `共 ${total} 条`}</span>
        <Pager
          previousLabel="上一页"
          nextLabel="下一页"
          indicator={current}
          canPrevious={current > 1}
          canNext={current < pageCount}
          onPrevious={() => setPage(current - 2)}
          onNext={() => setPage(current)}
        />
        <Select
          size="sm"
          className="w-28"
          aria-label="每页条数"
          disabled
          options={[{ value: "10", label: "10 条/页" }]}
          value="10"
          onValueChange={() => undefined}
        />
      </div>
      <BatchPlanDetailSheet planId={detailId} onClose={() => setDetailId(null)} />
    </section>
  );
}
