import { askReason } from "@/admin/kit/askReason";
import type { Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatUtcDateTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import {
  formatPoints,
  grantActivationWrite,
  grantReversalWrite,
  type AdjustmentEntry,
  type PointGrant,
} from "../api/points";

const GRANT_STATUS_TONES: Readonly<
  Record<string, "default" | "warning" | "muted" | "destructive">
> = {
  active: "default",
  pending: "warning",
  consumed: "muted",
  expired: "muted",
  reversed: "destructive",
};

function GrantActions({ email, grant }: { email: string; grant: PointGrant }) {
  const { id: grantId, status } = grant;
  const failed = messageFirst("操作失败");
  const activation = useAction(grantActivationWrite, { done: "批次已转正", failed });
  const reversal = useAction(grantReversalWrite, { done: "批次已撤销", failed });
  const reverse = () => {
    const reason = askReason("撤销原因（必填，将写入审计流水）：");
    if (reason) reversal.run({ userEmail: email, grantId, reason });
  };
  return (
    <span className="flex gap-2">
      {status === "pending" && (
        <Button
          variant="outline"
          size="sm"
          busy={activation.busy}
          // The other button takes its place.
          onClick={singly(
            () => activation.run({ userEmail: email, grantId, reason: "管理员手动转正" }),
            IMPATIENT_PRESS_MS,
          )}
        >
          转正
        </Button>
      )}
      {["pending", "active"].includes(status) && (
        <Button
          variant="ghost"
          size="sm"
          className="text-destructive"
          busy={reversal.busy}
          onClick={reverse}
        >
          撤销
        </Button>
      )}
    </span>
  );
}

export const grantColumns = (email: string): readonly Column<PointGrant>[] => [
  { title: "类型", cell: (row) => row.point_type_code, className: "font-mono text-xs" },
  {
    title: "原始/剩余",
    align: "right",
    cell: (row) => `${formatPoints(row.original_amount)} / ${formatPoints(row.remaining_amount)}`,
  },
  {
    title: "状态",
    cell: ({ status }) => (
      <Badge
        variant={Object.hasOwn(GRANT_STATUS_TONES, status) ? GRANT_STATUS_TONES[status] : "outline"}
      >
        {status}
      </Badge>
    ),
  },
  {
    title: "来源",
    cell: ({ source_type, source_ref }) => (
      <span className="flex items-center gap-2">
        <Badge variant="outline">{source_type}</Badge>
        {source_ref && (
          <span className="font-mono text-xs text-muted-foreground">{source_ref}</span>
        )}
      </span>
    ),
  },
  { title: "发放时间", cell: (row) => formatUtcDateTime(row.created_at) },
  {
    title: "到期时间",
    cell: ({ expires_at }) => (expires_at ? formatUtcDateTime(expires_at) : "永久"),
  },
  { title: "操作", cell: (grant) => <GrantActions email={email} grant={grant} /> },
];

export const ADJUSTMENT_COLUMNS: readonly Column<AdjustmentEntry>[] = [
  { title: "时间", cell: (row) => formatUtcDateTime(row.created_at) },
  {
    title: "方向",
    cell: ({ direction }) =>
      direction === "credit" ? (
        <Badge variant="default">增加</Badge>
      ) : (
        <Badge variant="destructive">扣除</Badge>
      ),
  },
  { title: "数量", align: "right", cell: (row) => formatPoints(row.amount) },
  { title: "原因", cell: (row) => row.reason, className: "min-w-40" },
  { title: "操作人", cell: (row) => row.actor_email, className: "text-muted-foreground" },
];
