/*
 * Lets an administrator search mail delivery logs and read one of them in full beside the table.
 * The typed text and the chosen status go into the query, and the logs that come back are filtered
 * here once more before they reach the table. A press on a row stores the whole log in state,
 * which marks that row and fills the details pane. Neither a new search nor a refresh clears that
 * choice.
 */
import { useQuery } from "@tanstack/react-query";
import { RefreshCw, Search } from "lucide-react";
import { useDeferredValue, useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Input } from "@/ui/Input";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { PageSpinner } from "@/ui/Spinner";
import { deliveryLogsQuery } from "../api/outgoingMail";
import type { EmailDeliveryLog } from "../api/readEmail";
import { BESIDE_COLUMN, BESIDE_TABLE } from "../besideColumn";
import { EmailActionUnavailableAlert } from "../EmailActionUnavailableAlert";
import { EmailDeliveryStatusBadge } from "../EmailDeliveryStatusBadge";

/**
 * The values double as labels. They must stay in lower case, since the filter compares them with
 * the lowercased status of a log.
 */
const STATUSES = ["queued", "processing", "sent", "delivered", "failed", "bounced", "rejected"].map(
  (value) => ({ value, label: value }),
);

const logColumns = (onSelect: (log: EmailDeliveryLog) => void): Column<EmailDeliveryLog>[] => [
  {
    title: "Event / Status",
    cell: (log) => (
      // Reaches over the whole row.
      <button type="button" className="after:absolute after:inset-0" onClick={() => onSelect(log)}>
        <EmailDeliveryStatusBadge status={log.status} />
      </button>
    ),
  },
  { title: "Recipient", cell: ({ recipient }) => recipient || "—" },
  {
    title: "Provider Message ID",
    className: "font-mono text-xs",
    cell: ({ messageId }) => messageId || "—",
  },
  {
    title: "Occurred",
    className: "whitespace-nowrap",
    cell: ({ occurred }) => formatAdminLocaleTime(occurred),
  },
];

/**
 * The table's `selected` gets this same field of the chosen log, so both must change together.
 */
const rowKey = ({ key }: EmailDeliveryLog) => key;

/**
 * Shows a hint until a log is chosen. The record is printed whole as indented JSON, so what has no
 * line of its own in the list above can still be read there.
 */
function LogDetails({ log }: { log: EmailDeliveryLog | null }) {
  return (
    <aside className={cn(BESIDE_COLUMN, "min-w-0 space-y-3 text-sm")}>
      <SectionHead title="Message Details" />
      {log ? (
        <>
          <ul className="space-y-1 wrap-anywhere">
            <li>{`Event: ${log.event || "—"}`}</li>
            <li>{`Recipient: ${log.recipient || "—"}`}</li>
            <li>{`Outbox: ${log.outbox || "—"}`}</li>
            <li>{`Provider: ${log.provider || "—"}`}</li>
          </ul>
          <pre className="max-h-96 overflow-auto rounded-lg bg-muted p-3 text-xs">
            {JSON.stringify(log.record, null, 2)}
          </pre>
        </>
      ) : (
        <p className="text-muted-foreground">点击左侧日志查看完整详情</p>
      )}
    </aside>
  );
}

export function EmailDeliveryLogsTab() {
  const [typed, setTyped] = useState("");
  // The letter first, then the table, which each new search takes down and builds again.
  const search = useDeferredValue(typed);
  // Empty stands for all statuses: the check in `shown` then lets every log through.
  const [status, setStatus] = useState("");
  // Holds the log itself and not its key, so the details stay readable when a later search no
  // longer brings that log.
  const [selected, setSelected] = useState<EmailDeliveryLog | null>(null);
  // Gets the deferred text, not the typed one, so that the request and the filter below work with
  // the same value.
  const { data, error, isFetching, refetch } = useQuery(deliveryLogsQuery(search, status));
  // React keeps `setSelected` the same for the life of the component, so the columns need building
  // just once.
  const columns = useMemo(() => logColumns(setSelected), []);
  // Not every backend searches by itself.
  const shown = useMemo(() => {
    // " Bounce " becomes "bounce" here. `searchText` is compared as it comes, so it has to be in
    // lower case already; an empty search is part of any text and drops nothing.
    const part = search.trim().toLowerCase();
    // Stays undefined while there is no data, which keeps loading apart from an empty result:
    // undefined brings the spinner, an empty array the table with its text for no matches.
    return data?.logs.filter(
      (log) => log.searchText.includes(part) && (!status || log.status.toLowerCase() === status),
    );
  }, [data, search, status]);

  return (
    <div className="space-y-5">
      <SectionHead
        title="Delivery Logs"
        description="查看 queued、processing、sent、delivered、failed、bounced、rejected 等真实投递状态与 Provider 事件。"
        actions={data?.isFallback && <Badge variant="warning">兼容现有 listDeliveryEvents</Badge>}
      />
      <div className="flex flex-wrap gap-3">
        <Input
          type="search"
          icon={<Search />}
          aria-label="搜索"
          className="min-w-60 flex-1"
          placeholder="搜索 recipient、message id、事件详情…"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <Select
          aria-label="状态"
          className="w-40"
          options={[{ value: "", label: "全部状态" }, ...STATUSES]}
          value={status}
          onValueChange={setStatus}
        />
        <Button variant="outline" busy={isFetching} onClick={() => void refetch()}>
          <RefreshCw aria-hidden />
          刷新
        </Button>
      </div>
      {!shown && !error && <PageSpinner label="正在读取 Delivery Logs…" className="min-h-60" />}
      {/* Also above what an earlier load has brought: nobody must take that for today's mail. */}
      {error && <EmailActionUnavailableAlert action="listDeliveryLogs" error={error} />}
      {shown && (
        <div className="grid items-start gap-6 lg:grid-cols-[minmax(0,1fr)_22rem]">
          <DataTable
            frame={BESIDE_TABLE}
            columns={columns}
            rows={shown}
            rowKey={rowKey}
            selected={selected?.key}
            empty="没有匹配的投递日志"
          />
          <LogDetails log={selected} />
        </div>
      )}
    </div>
  );
}
