import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Badge } from "@/ui/Badge";
import { SectionHead } from "@/ui/SectionHead";
import { deliveryEventsQuery, type EmailDeliveryEvent } from "../api/adminEmail";

const COLUMNS: readonly Column<EmailDeliveryEvent>[] = [
  { title: "事件", cell: ({ event_type }) => <Badge variant="outline">{event_type}</Badge> },
  { title: "收件人", cell: ({ recipient_email }) => recipient_email || "—" },
  { title: "发生时间", cell: ({ occurred_at }) => formatAdminLocaleTime(occurred_at) },
  { title: "接收时间", cell: ({ received_at }) => formatAdminLocaleTime(received_at) },
];

const rowKey = ({ id, event_type, recipient_email, received_at }: EmailDeliveryEvent) =>
  id || [event_type, recipient_email, received_at].join();

export function DeliveryEvents() {
  const { data: events = [] } = useQuery(deliveryEventsQuery());
  return (
    <section className="space-y-3">
      <SectionHead title="最近投递事件（Webhook）" />
      <DataTable columns={COLUMNS} rows={events} rowKey={rowKey} empty="还没有 webhook 事件" />
    </section>
  );
}
