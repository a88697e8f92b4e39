/*
 * Shows one mail provider with its settings, a switch, a test mail and the result of the last
 * test, or the editor in place of all that. What is displayed comes from the provider prop; the
 * card itself remembers only whether it is being edited, and TestSend the address typed. Switching
 * and testing are separate actions that send the provider key with the one value they need,
 * whereas editing works on the record as a whole.
 */
import { CircleCheck, CircleX } from "lucide-react";
import { useState, type FormEvent } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import { providerSwitch, providerTest, type EmailProvider } from "../api/adminEmail";
import { inBrackets } from "../inBrackets";
import { EmailProviderEditor } from "./EmailProviderEditor";

/**
 * Sends one test mail through this provider. The form leaves the browser's own check of the email
 * field in place, so a malformed address does not reach send.
 */
function TestSend({ provider_key }: EmailProvider) {
  const [address, setAddress] = useState("");
  const test = useAction(providerTest, {
    done: (messageId) => `测试邮件已发送${inBrackets(messageId)}`,
    failed: messageFirst("Test Send 失败"),
    // Another one may have been typed since.
    onDone: (_messageId, { recipient_email }) =>
      setAddress((text) => (text.trim() === recipient_email ? "" : text)),
  });
  const send = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // The trimmed address is what onDone later gets back as recipient_email, which is why it trims
    // the field before comparing.
    test.run({ provider_key, recipient_email: address.trim() });
  };
  return (
    <form onSubmit={send} className="rounded-lg bg-muted/50 p-4">
      <div className="flex items-end gap-2.5">
        <TextField
          label="Test Send 收件地址"
          className="flex-1"
          type="email"
          placeholder="admin@example.com"
          value={address}
          onText={setAddress}
        />
        <Button type="submit" variant="outline" busy={test.busy} disabled={!address.trim()}>
          Test Send
        </Button>
      </div>
      <p className="mt-2 text-xs text-muted-foreground">
        使用此 Provider 的真实配置直接发送固定测试邮件，不进入正常 outbox。
      </p>
    </form>
  );
}

function LastTest({ last_tested_at, last_test_status, last_test_error_code }: EmailProvider) {
  // A provider that was never tested has no time, and shows no line at all rather than a failure.
  if (!last_tested_at) return null;
  // Any status other than "ok" counts as failed, a missing one included; without an error code the
  // text says the error is unknown.
  const isOk = last_test_status === "ok";
  const Icon = isOk ? CircleCheck : CircleX;
  return (
    <p className="flex items-center gap-2 text-sm text-muted-foreground">
      <Icon aria-hidden className={isOk ? "size-4 text-success" : "size-4 text-destructive"} />
      {`最近测试：${isOk ? "成功" : `失败（${last_test_error_code || "未知错误"}）`} · ${formatAdminLocaleTime(last_tested_at)}`}
    </p>
  );
}

interface EmailProviderCardProps {
  provider: EmailProvider;
  /** The list may be hours old, and a save sends the whole record, also whether it is switched on. */
  onEdit: () => void;
}

export function EmailProviderCard({ provider, onEdit }: EmailProviderCardProps) {
  const [isEditing, setEditing] = useState(false);
  // Only a literal true is on. A missing or null value shows as disabled, and the button then
  // offers to enable.
  const isOn = provider.enabled === true;
  // The message follows the value that was asked for, not the reply.
  const change = useAction(providerSwitch, {
    done: (_reply, { enabled }) => (enabled ? "Provider 已启用" : "Provider 已停用"),
    failed: messageFirst("操作失败"),
  });
  // Stands below the hooks, because React needs them called in the same order on every render. The
  // editor replaces the whole card, so an address typed for a test is gone when the card returns.
  if (isEditing) {
    return <EmailProviderEditor provider={provider} onClose={() => setEditing(false)} />;
  }
  const { provider_key, provider_type, updated_at, updated_by, priority } = provider;
  // Keys are the labels shown, in this order. Priority uses ?? so that a real 0 is shown as 0;
  // only a missing one reads 100, the same default the editor fills in.
  const details = {
    "Sender Email": provider.sender_email || "—",
    "Sender Name": provider.sender_name || "—",
    "API Base URL": provider.api_base_url || "—",
    Priority: priority ?? 100,
    Updated: `${formatAdminLocaleTime(updated_at)} · ${updated_by || "—"}`,
  };
  // The switch sends the opposite of the state on display, and the label and look of its button
  // follow that same state.
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title={
            <>
              {provider.display_name || provider_key}
              <Badge variant={isOn ? "default" : "outline"}>{isOn ? "Enabled" : "Disabled"}</Badge>
              <Badge variant={provider.credential_configured ? "success" : "warning"}>
                {provider.credential_configured ? "Credential configured" : "Not configured"}
              </Badge>
            </>
          }
          description={`${provider_key} · ${provider_type?.toUpperCase() || "—"}`}
          actions={
            <div className="flex shrink-0 gap-2">
              <Button
                variant="outline"
                size="sm"
                onClick={() => {
                  // The editor opens at once with the record at hand, and the reread asked for
                  // next brings newer values to it while it is open.
                  setEditing(true);
                  onEdit();
                }}
              >
                编辑
              </Button>
              <Button
                variant={isOn ? "outline" : "default"}
                size="sm"
                once
                busy={change.busy}
                onClick={() => change.run({ provider_key, enabled: !isOn })}
              >
                {isOn ? "停用" : "启用"}
              </Button>
            </div>
          }
        />
        <dl className="grid gap-3 text-sm sm:grid-cols-2 lg:grid-cols-3">
          {Object.entries(details).map(([label, value]) => (
            <div key={label} className="min-w-0">
              <dt className="text-xs text-muted-foreground">{label}</dt>
              <dd className="wrap-anywhere">{value}</dd>
            </div>
          ))}
        </dl>
        <TestSend {...provider} />
        <LastTest {...provider} />
      </CardContent>
    </Card>
  );
}
