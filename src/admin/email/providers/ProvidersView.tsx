/*
 * Lists the mail providers under a summary of whether mail can be sent at all, and lets an admin
 * add one. A single query supplies both the list and the summary, and its refetch is passed to the
 * cards so that opening an editor brings in current records. Its own state is only whether the
 * form for a new provider is open; changes are saved by the cards and the editor.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { AddButton } from "@/admin/kit/AddButton";
import { messageFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { emailProvidersQuery, type EmailSendingStatus } from "../api/adminEmail";
import type { ViewHead } from "../viewHead";
import { EmailProviderCard } from "./EmailProviderCard";
import { EmailProviderEditor } from "./EmailProviderEditor";

function SendingStatus({ status }: { status: EmailSendingStatus }) {
  // Keys are the labels, shown in this order. The reason appears only while sending is not ready;
  // if none is given, the cell reads "Not configured".
  const cells = {
    邮件总开关: status.global_sending_enabled ? "Enabled" : "Disabled",
    "Active Provider": status.active_provider_name || "—",
    Credential: status.credential_configured ? "Configured" : "Not configured",
    "Provider Status": status.ready ? "Ready" : status.reason || "Not configured",
  };
  return (
    <Card>
      <CardContent>
        <dl className="grid grid-cols-2 gap-4 lg:grid-cols-4">
          {Object.entries(cells).map(([label, value]) => (
            <div key={label}>
              <dt className="text-xs text-muted-foreground">{label}</dt>
              <dd className="font-medium wrap-anywhere">{value}</dd>
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  );
}

/** The providers of outgoing mail: a page of its own, and a part of the mail system's. */
export function ProvidersView({ Head = SectionHead }: { Head?: ViewHead }) {
  const [isAdding, setAdding] = useState(false);
  // Shared by Loaded and LoadFailure, so a failed load is worded alike wherever it shows.
  const failed = (error: Error) => `Provider 列表加载失败：${messageFirst("操作失败")(error)}`;
  // SAVED_WHOLE is spread last, so its options win over equal ones of the query.
  const query = useQuery({ ...emailProvidersQuery(), ...SAVED_WHOLE });
  // An editor without a provider creates one, and closing it unmounts it, which discards what was
  // typed. Cards are keyed by provider_key, so an open editor stays with its provider when a
  // reread changes the order. The notice about the fallback depends on the list being empty, not
  // on providers being disabled.
  return (
    <Loaded query={query} failed={failed}>
      {({ providers, status }) => (
        <div className="space-y-5">
          <Head
            title="Email Provider 管理"
            description="统一管理邮件发送 Provider。API Key 只写入服务端，列表和响应永不返回完整凭证。"
            actions={
              <AddButton isOpen={isAdding} onToggle={setAdding}>
                新增 Provider
              </AddButton>
            }
          />
          <LoadFailure query={query} failed={failed} />
          <SendingStatus status={status} />
          {isAdding && <EmailProviderEditor onClose={() => setAdding(false)} />}
          {providers.length === 0 && (
            <Alert>
              尚未配置数据库 Email Provider。Worker 仍会在数据库完全为空时使用 legacy SMTP2GO env
              fallback。
            </Alert>
          )}
          {providers.map((provider) => (
            <EmailProviderCard
              key={provider.provider_key}
              provider={provider}
              onEdit={() => void query.refetch()}
            />
          ))}
        </div>
      )}
    </Loaded>
  );
}
