/*
 * Shows one provider as a card where its switch, base URL, key and capabilities are edited and
 * stored by separate writes. The card itself holds the URL draft, the typed key and the chosen
 * capabilities, and reports them upwards as one unsaved flag under the provider's key. The switch
 * and the URL form share a single save action, while the key and capability parts run their own.
 * When any of these writes succeeds, the typed key is emptied.
 */
import type { FormEvent } from "react";
import { TextField } from "@/admin/kit/TextField";
import { formatBrowserTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { useDraft } from "@/ui/useDraft";
import { connectionTest, providerWrite, type AIProvider } from "../api/providers";
import { CredentialForm } from "./CredentialForm";
import { adapterLabel, URL_REQUIRED_ADAPTERS } from "./providerKinds";
import {
  CapabilityChoice,
  DeleteProviderButton,
  failed,
  ProviderHead,
  tellTest,
  useCapabilities,
  useSecret,
} from "./ProviderParts";
import { useReportDirty, type ReportDirty } from "./useDirtyParts";

const API_KEY = {
  title: "凭证",
  name: "API Key",
  replacing: "输入新 Key 以更换（不会回显旧 Key）",
  save: "保存 Key",
  replace: "更换 Key",
  remove: "删除 Key",
  warning: "删除后相关生成任务将不可用。",
};

/**
 * Joins up to two facts with a dot: the last test and the last key change. A provider never tested
 * but with a dated key gives "尚未验证 · Key 更新于 …"; without that date the second part is undefined
 * and the filter drops it.
 */
function verificationText(provider: AIProvider): string {
  const { last_verified_at, last_verified_status, last_verified_error_code } = provider;
  const { credential_updated_at, credential_updated_by } = provider;
  // Any status other than "ok" counts as a failure, even a missing one, but the outcome is only
  // shown when there is a verification time.
  const outcome =
    last_verified_status === "ok" ? "成功" : `失败（${last_verified_error_code || "未知"}）`;
  return [
    last_verified_at ? `最近验证：${formatBrowserTime(last_verified_at)} · ${outcome}` : "尚未验证",
    credential_updated_at &&
      `Key 更新于 ${formatBrowserTime(credential_updated_at)}${credential_updated_by ? `（${credential_updated_by}）` : ""}`,
  ]
    .filter(Boolean)
    .join(" · ");
}

function urlLabel({ adapter, effective_base_url }: AIProvider): string {
  // This check has to come first: the bridge is also in URL_REQUIRED_ADAPTERS and would otherwise
  // get the general label.
  if (adapter === "base44_bridge") return "桥 URL（必填，不能留空）";
  if (URL_REQUIRED_ADAPTERS.includes(adapter)) return "Base URL（必填，不能留空）";
  return `Base URL（留空使用默认：${effective_base_url || "需显式配置"}）`;
}

interface ProviderCardProps {
  provider: AIProvider;
  onDirty: ReportDirty;
}

export function ProviderCard({ provider, onDirty }: ProviderCardProps) {
  const { provider_key, adapter, has_api_key } = provider;
  const draft = useDraft({ url: provider.api_base_url ?? "" });
  const { url } = draft.value;
  // Held here and not in CredentialForm, so that the card can count a typed key as unsaved and
  // clear it after its other saves.
  const key = useSecret();
  const { secret, forgetSecret } = key;
  const capabilities = useCapabilities(provider);
  useReportDirty(provider_key, draft.isDirty || secret !== "" || capabilities.isDirty, onDirty);

  const saving = useAction(providerWrite, {
    done: "已保存 Provider 设置",
    failed,
    // The switch goes through the same action without an api_base_url, so a URL still being edited
    // keeps its draft when only the switch was saved.
    onDone: (_reply, { api_base_url }) => {
      forgetSecret();
      // The backend may have stored it in another form, which shows from now on.
      if (api_base_url !== undefined) draft.markSaved({ url: api_base_url });
    },
  });
  const test = useAction(connectionTest, {
    done: tellTest("连接测试成功"),
    failed,
  });

  const saveUrl = (event: FormEvent) => {
    event.preventDefault();
    const question = [
      "该 Provider 已存有 API Key。修改 Base URL 会改变 Key 的发送目标：",
      url || "(恢复默认)",
      "确认修改？",
    ];
    // Asked only while a key is stored, since that key would go to the new address. Declining
    // sends nothing and keeps the draft.
    if (has_api_key && !window.confirm(question.join("\n"))) return;
    // An emptied field is sent as "", the case the question words as a return to the default.
    // Without a stored key the spread adds nothing, so the confirmation flag is left out of the
    // request.
    saving.run({
      provider_key,
      api_base_url: url,
      ...(has_api_key && { confirm_base_url_change: true }),
    });
  };

  return (
    <Card>
      <CardContent className="space-y-5">
        <ProviderHead
          provider={provider}
          chips={
            <>
              <Badge>{adapterLabel(adapter)}</Badge>
              {provider.usable_for_text && <Badge variant="success">可用</Badge>}
            </>
          }
          saving={saving}
        />
        <form onSubmit={saveUrl} className="flex items-end gap-2.5">
          <TextField
            label={urlLabel(provider)}
            className="flex-1"
            value={url}
            onText={(text) => draft.change({ url: text })}
          />
          <Button type="submit" variant="outline" busy={saving.busy} disabled={!draft.isDirty}>
            保存 URL
          </Button>
        </form>
        <CredentialForm
          provider={provider}
          texts={API_KEY}
          {...key}
          onDone={forgetSecret}
          actions={
            <Button variant="outline" busy={test.busy} onClick={() => test.run({ provider_key })}>
              {test.busy ? "测试中…" : "测试连接"}
            </Button>
          }
          note={verificationText(provider)}
        />
        <CapabilityChoice
          label="能力（capability replace-set -- 保存会整体替换，不是增量勾选）"
          capabilities={capabilities}
          onDone={forgetSecret}
        />
        <DeleteProviderButton provider={provider} />
      </CardContent>
    </Card>
  );
}
