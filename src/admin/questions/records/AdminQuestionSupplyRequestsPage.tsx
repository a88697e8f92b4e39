/*
 * Lists the words that need more questions and lets an admin move each request from one status to
 * another. The page narrows the loaded requests by the status filter that useListAddress holds,
 * and hands both the query and the narrowed rows to RecordsPage. The buttons in a row write the
 * new status through supplyStatusWrite. The badge table doubles as the list of known statuses.
 */
import { useQuery } from "@tanstack/react-query";
import type { Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Select } from "@/ui/Select";
import { useListAddress } from "@/ui/useListAddress";
import {
  supplyRequestsQuery,
  supplyStatusWrite,
  type SupplyRequest,
  type SupplyRequestStatus,
} from "../api/records";
import { RecordsPage } from "./RecordsPage";

const SUPPLY_REQUEST_STATUS_BADGES = {
  pending: { label: "待补充", variant: "warning" },
  in_progress: { label: "补充中", variant: "info" },
  resolved: { label: "已补充", variant: "success" },
  ignored: { label: "已忽略", variant: "muted" },
} as const;

/**
 * A status added to the badge table is accepted here at once; inherited names such as "toString"
 * are not.
 */
const isStatus = (status: string): status is SupplyRequestStatus =>
  Object.hasOwn(SUPPLY_REQUEST_STATUS_BADGES, status);

const SUPPLY_REQUEST_REASON_LABELS: Readonly<Record<string, string>> = {
  no_questions: "题库无题",
  insufficient_questions: "题目不足",
};

const SUPPLY_REQUEST_FILTERS = [
  { value: "open", label: "待处理（待补充 + 补充中）" },
  { value: "pending", label: "待补充" },
  { value: "in_progress", label: "补充中" },
  { value: "resolved", label: "已补充" },
  { value: "ignored", label: "已忽略" },
  { value: "all", label: "全部" },
];

/**
 * "open" covers two statuses, as its label says. A request with an unknown status gets through
 * "all" and matches no other entry of the filter list.
 */
const isWanted = (filter: string, status: string) => {
  if (filter === "all") return true;
  return filter === "open" ? ["pending", "in_progress"].includes(status) : status === filter;
};

interface StatusMove {
  to: SupplyRequestStatus;
  label: string;
  /** Where it makes no sense. */
  notFrom: readonly string[];
}

/**
 * Read by notFrom, a pending request can go to in_progress, resolved or ignored, one in progress
 * to resolved or ignored, a resolved one back to pending alone, and an ignored one to in_progress,
 * resolved or pending.
 */
const MOVES: readonly StatusMove[] = [
  { to: "in_progress", label: "标记补充中", notFrom: ["in_progress", "resolved"] },
  { to: "resolved", label: "标记已补充", notFrom: ["resolved"] },
  { to: "ignored", label: "忽略", notFrom: ["resolved", "ignored"] },
  { to: "pending", label: "重新打开", notFrom: ["pending", "in_progress"] },
];

function StatusMoves({ id, status }: SupplyRequest) {
  const change = useAction(supplyStatusWrite, {
    done: "状态已更新",
    failed: messageFirst("更新失败"),
  });
  // What has no known status was never closed, so that it cannot be opened again.
  const moves = MOVES.filter(
    ({ to, notFrom }) => !notFrom.includes(status) && (to !== "pending" || isStatus(status)),
  );
  // While a write runs, all buttons of the row are disabled, and the one whose target is being
  // written shows as busy.
  return (
    // In two lines where they would cover the status.
    <span className="flex min-w-50 flex-wrap gap-2">
      {moves.map(({ to, label }) => (
        <Button
          key={to}
          variant="outline"
          size="sm"
          once
          busy={change.busyWith?.status === to}
          disabled={change.busy}
          onClick={() => change.run({ id, status: to })}
        >
          {label}
        </Button>
      ))}
    </span>
  );
}

const COLUMNS: readonly Column<SupplyRequest>[] = [
  { title: "单词", cell: (row) => row.word_text || row.word_id, className: "font-medium" },
  {
    title: "原因",
    // An unknown reason shows as its own text, a missing one as an empty cell.
    cell: ({ reason }) =>
      (reason && Object.hasOwn(SUPPLY_REQUEST_REASON_LABELS, reason)
        ? SUPPLY_REQUEST_REASON_LABELS[reason]
        : reason) ?? "",
    className: "whitespace-nowrap",
  },
  { title: "题库现有", cell: (row) => row.available_question_count ?? 0, align: "right" },
  { title: "需要", cell: (row) => row.needed_question_count ?? 0, align: "right" },
  {
    title: "缺口",
    // Shown as delivered, not worked out from the two columns before it.
    cell: (row) => row.missing_question_count ?? 0,
    align: "right",
    className: "font-semibold text-destructive",
  },
  { title: "请求次数", cell: (row) => row.request_count ?? 1, align: "right" },
  { title: "最近评分", cell: (row) => row.final_rating ?? "-", align: "right" },
  {
    title: "最近请求时间",
    cell: (row) => formatAdminLocaleTime(row.last_requested_at, "-"),
  },
  {
    title: "状态",
    cell: ({ status }) => {
      // An unknown status wears the pending badge, although the pending filter does not find it.
      const { label, variant } =
        SUPPLY_REQUEST_STATUS_BADGES[isStatus(status) ? status : "pending"];
      return <Badge variant={variant}>{label}</Badge>;
    },
  },
  { title: "操作", cell: (row) => <StatusMoves {...row} />, stays: "right-0" },
];

export default function AdminQuestionSupplyRequestsPage() {
  const { filters, setFilters } = useListAddress({ status: "open" });
  const query = useQuery(supplyRequestsQuery());
  // The narrowing happens here and not in the query, so another filter needs no new read.
  // RecordsPage still goes by query.data to tell whether anything has loaded, so the empty list
  // before that does not show as "no requests".
  const rows = (query.data ?? []).filter(({ status }) => isWanted(filters.status, status));
  return (
    <RecordsPage
      title="题库管理 / 补题需求"
      description="用户复习后题库题目不足时，会自动记录需要补充题目的单词。补充完成后可标记为已补充。"
      query={query}
      columns={COLUMNS}
      rows={rows}
      empty="暂无补题需求"
      failed="加载补题需求失败"
      filters={
        <div className="mb-4 flex items-center gap-3">
          <Select
            aria-label="状态"
            className="max-w-72"
            options={SUPPLY_REQUEST_FILTERS}
            value={filters.status}
            onValueChange={(status) => setFilters({ status })}
          />
          {query.data && <p className="text-sm text-muted-foreground">{`共 ${rows.length} 条`}</p>}
        </div>
      }
    />
  );
}
