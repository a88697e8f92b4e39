/*
 * Shows one reseller's balance movements in a dialog that is open for as long as it is mounted.
 * The reseller's email selects the ledger to load, and the state of that query decides between a
 * spinner and the table. The columns are constants outside the component, since they need nothing
 * but the row. Closing is left to the parent, which is told through onClose.
 */
import { useQuery } from "@tanstack/react-query";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { formatMinute } from "@/i18n/dates";
import { formatUsdCents } from "@/site/api/money";
import { Badge } from "@/ui/Badge";
import { Dialog } from "@/ui/Dialog";
import { PageSpinner } from "@/ui/Spinner";
import {
  resellerLedgerQuery,
  type ResellerAccount,
  type ResellerBalanceTransaction,
} from "../api/resellers";

const COLUMNS: readonly Column<ResellerBalanceTransaction>[] = [
  {
    title: "时间",
    className: "whitespace-nowrap",
    cell: ({ created_at }) => formatMinute(created_at),
  },
  {
    title: "方向",
    // The exact value "credit" counts as money in; whatever else arrives is shown as 出账.
    cell: ({ direction }) =>
      direction === "credit" ? (
        <Badge variant="default">入账</Badge>
      ) : (
        <Badge variant="outline">出账</Badge>
      ),
  },
  { title: "金额", align: "right", cell: ({ amount_cents }) => formatUsdCents(amount_cents) },
  {
    title: "余额",
    align: "right",
    cell: ({ balance_after_cents }) => formatUsdCents(balance_after_cents),
  },
  { title: "原因", cell: ({ reason }) => reason },
  {
    title: "操作人",
    className: "min-w-28 wrap-anywhere",
    // With || an empty email becomes a dash as well as a null one.
    cell: ({ operator_email }) => <Breakable text={operator_email || "—"} />,
  },
  { title: "备注", className: "min-w-32 wrap-anywhere", cell: ({ note }) => note || "—" },
];

const rowKey = ({ id }: ResellerBalanceTransaction) => id;

interface ResellerLedgerDialogProps {
  reseller: ResellerAccount;
  onClose: () => void;
}

export function ResellerLedgerDialog({ reseller, onClose }: ResellerLedgerDialogProps) {
  const query = useQuery(resellerLedgerQuery(reseller.user_email));
  // A change to closed is passed on and a change to open is ignored, as the dialog is already
  // open. After a failed first load isPending is false while data is undefined, so the table must
  // cope with having no rows.
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      size="lg"
      title={`${reseller.display_name || reseller.user_email} 的余额流水`}
    >
      <LoadFailure query={query} failed={errorFirst("加载失败")} />
      {query.isPending ? (
        <PageSpinner className="min-h-40" />
      ) : (
        <DataTable columns={COLUMNS} rows={query.data} rowKey={rowKey} empty="暂无流水" />
      )}
    </Dialog>
  );
}
