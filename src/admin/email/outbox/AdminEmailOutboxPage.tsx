/*
 * Puts the mail queue, headed as a page of its own, above the latest delivery events.
 */
import { Page } from "@/ui/Page";
import { PageHeader } from "@/ui/PageHeader";
import { DeliveryEvents } from "./DeliveryEvents";
import { OutboxView } from "./OutboxView";

export default function AdminEmailOutboxPage() {
  return (
    <Page width="full">
      <OutboxView Head={PageHeader} />
      <DeliveryEvents />
    </Page>
  );
}
