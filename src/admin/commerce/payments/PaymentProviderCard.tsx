/*
 * Shows one payment provider with its facts, its switches and its webhook endpoints, or the editor
 * in place of it all. The record comes from the parent's list and is never changed here: buttons
 * send writes, and the new state arrives as a new prop. Opening an editor, for the provider or for
 * one of its webhooks, also calls onEdit so that the parent reads the list again.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { formatBrowserTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import {
  connectionTest,
  defaultProviderWrite,
  paymentProviderSwitch,
  type PaymentProviderRecord,
} from "../api/paymentProviders";
import { PaymentProviderEditor } from "./PaymentProviderEditor";
import { ProviderFacts } from "./ProviderFacts";
import { WebhookEndpointCard } from "./WebhookEndpointCard";
import { WebhookEndpointEditor } from "./WebhookEndpointEditor";

const failed = errorFirst("操作失败");

/**
 * Each button sends its own write, and the two writes have separate busy states, so one running
 * does not mark the other as busy.
 */
function ProviderActions({ provider, onEdit }: ProviderActionsProps) {
  // A missing enabled counts as off: the button then reads 启用 and sends enabled: true. The value
  // sent is the opposite of the one on screen, so it depends on how fresh the record is.
  const { id, enabled = false, is_default } = provider;
  const change = useAction(paymentProviderSwitch, { failed });
  // Takes the bare id, unlike the switch, which takes an object. The button is left out for the
  // current default, so the default can be moved to another provider but not simply removed here.
  const choice = useAction(defaultProviderWrite, { done: "默认 Provider 已更新", failed });
  return (
    <div className="flex flex-wrap justify-end gap-2">
      <Button variant="outline" size="sm" onClick={onEdit}>
        编辑
      </Button>
      <Button
        variant="outline"
        size="sm"
        once
        busy={change.busy}
        onClick={() => change.run({ provider_id: id, enabled: !enabled })}
      >
        {enabled ? "停用" : "启用"}
      </Button>
      {!is_default && (
        <Button variant="outline" size="sm" busy={choice.busy} onClick={() => choice.run(id)}>
          设为默认
        </Button>
      )}
    </div>
  );
}

interface ProviderActionsProps {
  provider: PaymentProviderRecord;
  onEdit: () => void;
}

/**
 * Lists the provider's webhooks and holds the form for a new one. onEdit is passed on to the cards
 * for existing webhooks, but the add form does not call it, as it starts from no stored record.
 */
function WebhookEndpoints({ provider, onEdit }: PaymentProviderCardProps) {
  const [isAdding, setAdding] = useState(false);
  // A record without webhooks is treated like one with an empty list, so both show the notice
  // while the add form is closed.
  const webhooks = provider.webhooks ?? [];
  return (
    <section className="space-y-3 border-t border-border pt-4">
      <SectionHead
        title="Webhook Endpoints"
        description="Signing Secret 与具体 endpoint 独立绑定。"
        actions={
          <Button
            variant="outline"
            size="sm"
            aria-expanded={isAdding}
            onClick={() => setAdding(!isAdding)}
          >
            Add webhook endpoint
          </Button>
        }
      />
      {isAdding && <WebhookEndpointEditor provider={provider} onClose={() => setAdding(false)} />}
      {webhooks.map((webhook) => (
        <WebhookEndpointCard key={webhook.id} {...{ provider, webhook, onEdit }} />
      ))}
      {webhooks.length === 0 && !isAdding && (
        <p className="text-sm text-muted-foreground">尚未配置 Webhook Endpoint</p>
      )}
    </section>
  );
}

interface PaymentProviderCardProps {
  provider: PaymentProviderRecord;
  /** The list may be hours old, and a save sends the whole record, also whether it is the default. */
  onEdit: () => void;
}

export function PaymentProviderCard({ provider, onEdit }: PaymentProviderCardProps) {
  const [isEditing, setEditing] = useState(false);
  // The test runs against the stored provider, by id alone. Its reply names the account, and a
  // reply without one leaves the text after the colon empty instead of printing undefined.
  const test = useAction(connectionTest, {
    done: ({ stripe_account_id }) => `连接成功：${stripe_account_id ?? ""}`,
    failed,
  });
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. The editor replaces the whole card, webhook section included, so a webhook form
  // that was open there is unmounted and is closed again when editing ends.
  if (isEditing) {
    return <PaymentProviderEditor provider={provider} onClose={() => setEditing(false)} />;
  }
  const { environment, enabled, is_default } = provider;
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title={
            <>
              {provider.display_name}
              <Badge variant={environment === "live" ? "destructive" : "secondary"}>
                {(environment ?? "").toUpperCase()}
              </Badge>
              <Badge variant={enabled ? "default" : "outline"}>
                {enabled ? "Enabled" : "Disabled"}
              </Badge>
              {is_default && <Badge>Default</Badge>}
            </>
          }
          description={
            <span className="font-mono text-xs">
              {`${provider.provider_key} · ${provider.provider_type}`}
            </span>
          }
          actions={
            <ProviderActions
              provider={provider}
              onEdit={() => {
                // The editor opens at once from the record at hand, and the reread follows. When
                // the newer record arrives as a prop, the open editor gets it too, because the
                // parent keys the cards by provider id and so keeps this card's state.
                setEditing(true);
                onEdit();
              }}
            />
          }
        />
        <ProviderFacts
          facts={{
            "Publishable Key": provider.publishable_key,
            "Secret API Key": provider.masked_secret_key || "Not configured",
            Connection: `${provider.last_connection_test_status || "Not tested"} · ${formatBrowserTime(provider.last_connection_test_at)}`,
            "Stripe Account": provider.stripe_account_id || "—",
          }}
        />
        <Button variant="outline" size="sm" busy={test.busy} onClick={() => test.run(provider.id)}>
          Test Connection
        </Button>
        <WebhookEndpoints provider={provider} onEdit={onEdit} />
      </CardContent>
    </Card>
  );
}
