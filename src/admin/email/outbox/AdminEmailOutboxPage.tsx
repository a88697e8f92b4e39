import { Page } from "@/ui/Page";
import { DeliveryEvents } from "./DeliveryEvents";
import { OutboxView } from "./OutboxView";

export default function AdminEmailOutboxPage() {
  return (
    <Page width="full">
      <OutboxView />
      <DeliveryEvents />
    </Page>
  );
}
