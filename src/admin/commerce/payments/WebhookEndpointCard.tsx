/*
 * Shows one webhook endpoint of a provider, with its switch, its local test and what is known of
 * its last events, or its editor instead. The webhook comes from the provider's record and is only
 * read here; the switch and the test send its id. The provider itself is needed just for the
 * editor, which takes the id and environment from it.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { formatBrowserTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import {
  webhookSwitch,
  webhookTest,
  type PaymentProviderRecord,
  type WebhookEndpointRecord,
} from "../api/paymentProviders";
import { ProviderFacts } from "./ProviderFacts";
import { WebhookEndpointEditor } from "./WebhookEndpointEditor";

const failed = errorFirst("操作失败");

interface WebhookEndpointCardProps {
  provider: PaymentProviderRecord;
  webhook: WebhookEndpointRecord;
  /** A save sends the whole record here, too. */
  onEdit: () => void;
}

export function WebhookEndpointCard({ provider, webhook, onEdit }: WebhookEndpointCardProps) {
  const [isEditing, setEditing] = useState(false);
  // Switch and test are separate actions, so each button shows only its own progress.
  const change = useAction(webhookSwitch, { failed });
  // A passed test proves the local signature check alone. Real verification is a separate fact
  // below, read from other fields of the record.
  const test = useAction(webhookTest, {
    done: "本地签名自检通过；等待真实 Stripe Webhook 验签确认",
    failed,
  });
  // Kept below the hooks so that their order is the same in both views. Closing the editor brings
  // the card back with whatever record the parent then passes.
  if (isEditing) {
    return (
      <WebhookEndpointEditor
        provider={provider}
        webhook={webhook}
        onClose={() => setEditing(false)}
      />
    );
  }
  // A missing enabled is read as off, so the badge says Disabled and the switch sends enabled:
  // true.
  const { id, enabled = false } = webhook;
  // Joins a status and its time into one line, such as "Waiting · " followed by the formatted
  // time. The time may be null or undefined and is handed to formatBrowserTime as it is.
  const withTime = (text: string, time: string | null | undefined) =>
    `${text} · ${formatBrowserTime(time)}`;
  return (
    <div className="space-y-3 rounded-xl border border-border p-4">
      <div className="flex flex-wrap items-start justify-between gap-3">
        <div className="min-w-0">
          <p className="flex items-center gap-2 font-medium">
            {webhook.name}
            <Badge variant={enabled ? "default" : "outline"}>
              {enabled ? "Enabled" : "Disabled"}
            </Badge>
          </p>
          <p className="font-mono text-xs wrap-anywhere text-muted-foreground">
            {webhook.endpoint_url || webhook.endpoint_path}
          </p>
        </div>
        <div className="flex gap-2">
          <Button
            variant="outline"
            size="sm"
            onClick={() => {
              // Show the editor first, then have the parent read the list again, so that the open
              // draft gets the newer record as soon as it arrives.
              setEditing(true);
              onEdit();
            }}
          >
            编辑
          </Button>
          <Button
            variant="outline"
            size="sm"
            once
            busy={change.busy}
            onClick={() => change.run({ webhook_id: id, enabled: !enabled })}
          >
            {enabled ? "停用" : "启用"}
          </Button>
        </div>
      </div>
      <ProviderFacts
        facts={{
          "Signing Secret": webhook.masked_signing_secret || "Not configured",
          "Local self-test": withTime(
            webhook.last_self_test_status || "Not tested",
            webhook.last_self_test_at,
          ),
          "Real verification": withTime(
            webhook.last_verification_status || "Waiting",
            webhook.last_verified_at,
          ),
          "Last event": withTime(webhook.last_event_type || "—", webhook.last_event_at),
        }}
      />
      <Button variant="outline" size="sm" busy={test.busy} onClick={() => test.run(id)}>
        Test Webhook Configuration
      </Button>
    </div>
  );
}
