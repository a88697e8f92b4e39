/*
 * Lists reseller accounts by status and gathers what can be done with each: change its level, top
 * it up, read its ledger, switch it or limit its term. Row controls run their own writes, while
 * the two dialogs about one account are opened through state held by the section. Opening one also
 * reads the list again, and the dialog then shows the newest reading of that account. The
 * promotion dialog belongs to no row and is opened from the head.
 */
import { useQuery } from "@tanstack/react-query";
import { UserPlus } from "lucide-react";
import { useMemo, useState } from "react";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { useAction } from "@/session/useAction";
import { formatUsdCents } from "@/site/api/money";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { PageSpinner } from "@/ui/Spinner";
import {
  isResellerActive,
  isResellerExpired,
  resellerLevelChange,
  resellerSwitch,
  resellersQuery,
  type ResellerAccount,
  type ResellerLevel,
} from "../api/resellers";
import { onOff } from "./issueModes";
import { ManualTopUpDialog } from "./ManualTopUpDialog";
import { PromoteResellerDialog } from "./PromoteResellerDialog";
import { ResellerExpiryCell } from "./ResellerExpiryCell";
import { ResellerLedgerDialog } from "./ResellerLedgerDialog";

/**
 * The empty value stands for no filter. The chosen value goes straight into the list query, so the
 * filtering is not done on the loaded rows.
 */
const FILTERS = [
  { value: "", label: "全部状态" },
  { value: "active", label: "已启用" },
  { value: "inactive", label: "已停用" },
];

interface ResellerLevelSelectProps {
  reseller: ResellerAccount;
  levels: readonly ResellerLevel[];
}

/**
 * Picking a level writes it at once, with no separate save. The select shows the level of the
 * account as last read, not the pick.
 */
function ResellerLevelSelect({ reseller, levels }: ResellerLevelSelectProps) {
  const { user_email, level_code } = reseller;
  const change = useAction(resellerLevelChange, {
    done: "级别已变更",
    failed: errorFirst("变更失败"),
  });
  // A level missing from the list has no option to select, so the value is left empty and the
  // placeholder shows its bare code instead.
  return (
    <Select
      size="sm"
      className="w-32"
      aria-label={`级别：${user_email}`}
      placeholder={level_code ?? ""}
      disabled={change.busy}
      options={levels.map((level) => ({ value: level.level_code, label: level.level_name }))}
      value={levels.some((level) => level.level_code === level_code) ? (level_code ?? "") : ""}
      onValueChange={(code) => change.run({ user_email, level_code: code })}
    />
  );
}

/**
 * Being active is asked first; expiry only tells apart the accounts that are not.
 */
function StatusBadge({ reseller }: { reseller: ResellerAccount }) {
  if (isResellerActive(reseller)) return <Badge variant="default">已启用</Badge>;
  return (
    <Badge variant="outline">{isResellerExpired(reseller) ? "已停用（已到期）" : "已停用"}</Badge>
  );
}

/**
 * Goes by the status field alone, whereas the badge asks the helpers that also know about expiry.
 * A terminated account keeps its button, but disabled, so it cannot be switched on from here.
 */
function StatusButton({ user_email, status }: ResellerAccount) {
  const isOn = status === "active";
  const change = useAction(resellerSwitch, {
    // Names the state that was sent, as the row may have been read again since the click.
    done: (_reply, { active }) => onOff(active),
    failed: errorFirst("操作失败"),
  });
  return (
    <Button
      variant="outline"
      size="sm"
      once
      busy={change.busy}
      disabled={status === "terminated"}
      onClick={() => change.run({ user_email, active: !isOn })}
    >
      {`状态：${onOff(isOn)}`}
    </Button>
  );
}

/**
 * Type of the one account dialog open at a time; a single state for both kinds means they cannot
 * overlap.
 */
interface OpenDialog {
  kind: "topUp" | "ledger";
  /** As it was when the dialog opened. */
  reseller: ResellerAccount;
}

/**
 * Levels and the opener come in as arguments because the rows carry neither.
 */
const accountColumns = (
  levels: readonly ResellerLevel[],
  onOpen: (dialog: OpenDialog) => void,
): Column<ResellerAccount>[] => [
  {
    title: "代理",
    className: "min-w-36 wrap-anywhere",
    cell: ({ display_name, user_email }) => (
      <>
        {display_name}
        <span className="block text-xs text-muted-foreground">
          <Breakable text={user_email} />
        </span>
      </>
    ),
  },
  {
    title: "级别",
    cell: (reseller) => <ResellerLevelSelect reseller={reseller} levels={levels} />,
  },
  { title: "状态", cell: (reseller) => <StatusBadge reseller={reseller} /> },
  { title: "余额", align: "right", cell: ({ balance_cents }) => formatUsdCents(balance_cents) },
  {
    title: "操作",
    cell: (reseller) => (
      <span className="flex items-center gap-2">
        <Button variant="outline" size="sm" onClick={() => onOpen({ kind: "topUp", reseller })}>
          充值
        </Button>
        <Button variant="outline" size="sm" onClick={() => onOpen({ kind: "ledger", reseller })}>
          流水
        </Button>
        <StatusButton {...reseller} />
        <ResellerExpiryCell {...reseller} />
      </span>
    ),
  },
];

/**
 * The email identifies an account throughout: it keys the row, is sent with the writes and finds
 * the account of an open dialog again.
 */
const rowKey = ({ user_email }: ResellerAccount) => user_email;

export function ResellerAccountsSection({ levels }: { levels: readonly ResellerLevel[] }) {
  const [status, setStatus] = useState("");
  const [isPromoting, setPromoting] = useState(false);
  // Holds a copy of the account, not just its email. If the filter or a new reading drops the
  // account from the list, the lookup below falls back to this copy and the dialog stays open.
  const [dialog, setDialog] = useState<OpenDialog | null>(null);
  const query = useQuery(resellersQuery(status));
  // TanStack Query keeps this function the same between renders, unlike the query object, so the
  // memo below can depend on it without being rebuilt each time.
  const { refetch } = query;
  const columns = useMemo(() => {
    // The dialog opens at once with the known balance and the reading runs behind it, so the click
    // does not wait for the network.
    const open = (next: OpenDialog) => {
      setDialog(next);
      // The list may be hours old, and a colleague have sent the money already.
      void refetch();
    };
    return accountColumns(levels, open);
  }, [levels, refetch]);
  const close = () => setDialog(null);
  // Its balance may have been read again since, as after a top-up without an answer.
  const reseller =
    query.data?.find(({ user_email }) => user_email === dialog?.reseller.user_email) ??
    dialog?.reseller;
  // The promotion dialog stays mounted and is only told whether it is open, which is how it keeps
  // its input. The other two are mounted on opening, so an amount typed for one account is gone
  // before the next.
  return (
    <section className="space-y-3">
      <SectionHead
        title="代理账号"
        actions={
          <div className="flex gap-2">
            <Select
              size="sm"
              aria-label="状态"
              className="w-32"
              options={FILTERS}
              value={status}
              onValueChange={setStatus}
            />
            <Button variant="outline" size="sm" onClick={() => setPromoting(true)}>
              <UserPlus aria-hidden />
              设为代理
            </Button>
          </div>
        }
      />
      {/* Under an old balance, money that has arrived would be sent again. */}
      <LoadFailure query={query} failed={errorFirst("加载失败")} />
      {query.isPending ? (
        <PageSpinner className="min-h-40" />
      ) : (
        <DataTable columns={columns} rows={query.data} rowKey={rowKey} empty="暂无代理" />
      )}
      <PromoteResellerDialog
        open={isPromoting}
        onClose={() => setPromoting(false)}
        levels={levels}
      />
      {reseller && dialog?.kind === "topUp" && (
        <ManualTopUpDialog reseller={reseller} onClose={close} />
      )}
      {reseller && dialog?.kind === "ledger" && (
        <ResellerLedgerDialog reseller={reseller} onClose={close} />
      )}
    </section>
  );
}
