/*
 * Lists recent delivery events in a table, with the time an event happened next to the time it was
 * received. One query feeds it, and `Loaded` chooses between the spinner, the failure text and the
 * rows.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Badge } from "@/ui/Badge";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import { deliveryEventsQuery, type EmailDeliveryEvent } from "../api/outgoingMail";

const COLUMNS: readonly Column<EmailDeliveryEvent>[] = [
  { title: "事件", cell: ({ event_type }) => <Badge variant="outline">{event_type}</Badge> },
  { title: "收件人", cell: ({ recipient_email }) => recipient_email || "—" },
  { title: "发生时间", cell: ({ occurred_at }) => formatAdminLocaleTime(occurred_at) },
  { title: "接收时间", cell: ({ received_at }) => formatAdminLocaleTime(received_at) },
];

/**
 * An event without an id gets a key joined from its type, recipient and time of receipt. Two such
 * events that agree in all three would share one key.
 */
const rowKey = ({ id, event_type, recipient_email, received_at }: EmailDeliveryEvent) =>
  id || [event_type, recipient_email, received_at].join();

export function DeliveryEvents() {
  const events = useQuery(deliveryEventsQuery());
  return (
    <section className="space-y-3">
      <SectionHead title="最近投递事件（Webhook）" />
      <Loaded query={events} waiting={<Spinner />} failed={messageFirst("加载失败")}>
        {(rows) => (
          <DataTable columns={COLUMNS} rows={rows} rowKey={rowKey} empty="还没有 webhook 事件" />
        )}
      </Loaded>
    </section>
  );
}
