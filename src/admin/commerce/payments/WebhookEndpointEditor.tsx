/*
 * Edits a webhook endpoint of a given provider, or creates one when no webhook is passed. Name,
 * path, URL and the enabled flag form a draft, and the signing secret is held apart from it.
 * Submitting merges them with the provider's id and environment into one write, and the action's
 * onReread option closes the form.
 */
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { textFieldsOf } from "@/admin/kit/TextField";
import { deployment } from "@/platform/deployment";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { useDraft } from "@/ui/useDraft";
import { useKeptFocus } from "@/ui/useKeptFocus";
import {
  webhookWrite,
  type PaymentProviderRecord,
  type WebhookEndpointRecord,
} from "../api/paymentProviders";
import { SecretField, secretFields } from "./SecretField";

const STRIPE_WEBHOOK_DEFAULT_PATH = "/api/billing/webhook";
/**
 * A function, so the origin is read when a form renders and not when the module loads. The
 * configured public origin goes first, and the browser's own is used when that is empty or
 * missing.
 */
const defaultUrl = () => (deployment.publicOrigin || location.origin) + STRIPE_WEBHOOK_DEFAULT_PATH;

interface WebhookEndpointEditorProps {
  provider: PaymentProviderRecord;
  /** None: a new one. */
  webhook?: WebhookEndpointRecord;
  onClose: () => void;
}

export function WebhookEndpointEditor({ provider, webhook, onClose }: WebhookEndpointEditorProps) {
  // The text fields use || and not ??, so a stored empty string gets the default as well as a
  // missing value. The enabled flag is on only if the record says true, which leaves a new
  // endpoint off until someone ticks it.
  const { value: form, change } = useDraft({
    name: webhook?.name || "Stripe Production Webhook",
    endpoint_path: webhook?.endpoint_path || STRIPE_WEBHOOK_DEFAULT_PATH,
    endpoint_url: webhook?.endpoint_url || defaultUrl(),
    enabled: webhook?.enabled === true,
  });
  // Null keeps the stored signing secret and hides the input. A new endpoint has none to keep, so
  // it starts with an open, empty input.
  const [secret, setSecret] = useState(webhook ? null : "");
  const saving = useAction(webhookWrite, {
    done: webhook ? "Webhook Endpoint 已保存" : "Webhook Endpoint 已创建",
    failed: errorFirst("操作失败"),
    onReread: onClose,
  });
  // Called before the request, since the fieldset is disabled while saving and the focused input
  // with it.
  const keepFocus = useKeptFocus(saving.busy);
  const save = (event: FormEvent) => {
    event.preventDefault();
    keepFocus();
    // A new endpoint sends webhook_id as undefined. The environment is not a field of this form:
    // it follows the provider, or is "test" if the provider has none. An untouched secret adds no
    // field at all, while a typed one for an existing endpoint goes along with replace_secret:
    // true.
    saving.run({
      provider_id: provider.id,
      webhook_id: webhook?.id,
      ...form,
      environment: provider.environment ?? "test",
      ...secretFields("signing_secret", secret ?? "", webhook !== undefined),
    });
  };
  const input = textFieldsOf(form, change);
  return (
    <form onSubmit={save} className="space-y-4 rounded-xl border border-dashed border-input p-4">
      {/* What is typed while it saves would be lost when the editor closes. */}
      <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
        {input("name", "Name")}
        {input("endpoint_path", "Endpoint Path")}
        {input("endpoint_url", "Endpoint URL")}
        <SecretField
          label="Signing Secret"
          placeholder="whsec_…"
          {...(webhook && { stored: { mask: webhook.masked_signing_secret } })}
          value={secret}
          onChange={setSecret}
        />
        <Checkbox
          label="Enabled"
          checked={form.enabled}
          onCheckedChange={(enabled) => change({ enabled })}
        />
      </fieldset>
      <div className="flex justify-end gap-2.5">
        <Button variant="outline" onClick={onClose}>
          取消
        </Button>
        <Button
          type="submit"
          busy={saving.busy}
          disabled={!form.name || !form.endpoint_path || (!webhook && !secret)}
        >
          保存 Webhook
        </Button>
      </div>
    </form>
  );
}
