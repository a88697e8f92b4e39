/*
 * Edits a payment provider or creates one, depending on whether a record is passed. The typed
 * fields live in a draft over the record, while the secret is kept apart in its own state, because
 * only a mask of the stored one is known here. Saving joins both into one request, and the editor
 * closes through the onReread option of the action, not from the submit handler.
 */
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { useKeptFocus } from "@/ui/useKeptFocus";
import { paymentProviderWrite, type PaymentProviderRecord } from "../api/paymentProviders";
import { SecretField, secretFields } from "./SecretField";

const ENVIRONMENTS = [
  { value: "test", label: "TEST" },
  { value: "live", label: "LIVE" },
];

interface PaymentProviderEditorProps {
  /** None: a new one. */
  provider?: PaymentProviderRecord;
  /**
   * Called by the cancel button as well as after a save.
   */
  onClose: () => void;
}

/**
 * The key and the environment can be chosen only for a new provider. For an existing one both
 * inputs are disabled, yet their values are still sent with the rest of the form.
 */
export function PaymentProviderEditor({ provider, onClose }: PaymentProviderEditorProps) {
  // What was not changed here follows the record: another provider may have become the default since.
  const { value: form, change } = useDraft({
    provider_key: provider?.provider_key ?? "",
    display_name: provider?.display_name ?? "",
    environment: provider?.environment ?? "test",
    publishable_key: provider?.publishable_key ?? "",
    enabled: provider?.enabled === true,
    is_default: provider?.is_default === true,
  });
  // Null means that the stored secret stays, and an empty string that the input is open but
  // nothing is typed. An existing provider starts at null, a new one at "" so that its input shows
  // straight away.
  const [secret, setSecret] = useState(provider ? null : "");
  const saving = useAction(paymentProviderWrite, {
    done: provider ? "Payment Provider 已保存" : "Payment Provider 已创建",
    failed: errorFirst("操作失败"),
    onReread: onClose,
  });
  // Saving disables the fieldset, and a disabled control can lose the keyboard focus. That is why
  // save calls keepFocus before the request starts.
  const keepFocus = useKeptFocus(saving.busy);
  const save = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    keepFocus();
    // Order matters: enabled comes after the spread form and overrides it. With Enabled unticked
    // and Default Provider ticked, the request carries enabled: true, though the checkbox itself
    // is left as it was. For the secret, null becomes "" and adds nothing; a typed text adds
    // secret_key, and for an existing provider replace_secret: true as well.
    saving.run({
      provider_id: provider?.id,
      provider_type: "stripe",
      ...form,
      // What payments go to by default has to be in use.
      enabled: form.enabled || form.is_default,
      ...secretFields("secret_key", secret ?? "", provider !== undefined),
    });
  };
  const input = textFieldsOf(form, change);
  // A new provider needs a secret, an existing one does not. Ticking the replace box and leaving
  // the input empty therefore still allows a save, which sends no secret.
  const isComplete =
    form.provider_key && form.display_name && form.publishable_key && (provider || secret);

  return (
    <Card>
      <CardContent>
        <form onSubmit={save} className="space-y-4">
          <SectionHead
            title={
              provider
                ? `编辑 ${provider.display_name || provider.provider_key}`
                : "新增 Stripe Provider"
            }
            description="Secret 只写入服务器；编辑时留空不会覆盖已保存凭据。"
          />
          {/* What is typed while it saves would be lost when the editor closes. */}
          <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
            <div className="grid gap-4 md:grid-cols-2">
              {input("provider_key", "Provider Key", {
                placeholder: "stripe_live_primary",
                disabled: provider !== undefined,
              })}
              {input("display_name", "Display Name", { placeholder: "Stripe Production" })}
              <Field label="Environment">
                <Select
                  options={ENVIRONMENTS}
                  disabled={provider !== undefined}
                  value={form.environment}
                  onValueChange={(environment) => change({ environment })}
                />
              </Field>
              {input("publishable_key", "Publishable Key", {
                placeholder: `pk_${form.environment}_…`,
              })}
            </div>
            <SecretField
              label="Secret API Key"
              placeholder={`sk_${form.environment}_…`}
              {...(provider && { stored: { mask: provider.masked_secret_key } })}
              value={secret}
              onChange={setSecret}
            />
            <div className="flex flex-wrap gap-6">
              <Checkbox
                label="Enabled"
                checked={form.enabled}
                onCheckedChange={(enabled) => change({ enabled })}
              />
              <Checkbox
                label="Default Provider"
                checked={form.is_default}
                onCheckedChange={(is_default) => change({ is_default })}
              />
            </div>
          </fieldset>
          <div className="flex justify-end gap-2.5">
            <Button variant="outline" onClick={onClose}>
              取消
            </Button>
            <Button type="submit" busy={saving.busy} disabled={!isComplete}>
              保存
            </Button>
          </div>
        </form>
      </CardContent>
    </Card>
  );
}
