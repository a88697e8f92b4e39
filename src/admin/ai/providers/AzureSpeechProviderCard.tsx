/*
 * Manages one Azure Speech provider: its endpoints, subscription key, capabilities and connection
 * test. Endpoints, key and capabilities are separate drafts with separate saving, and together
 * they decide whether the card counts as unsaved. The test works on what is stored, not on what is
 * being typed, and its result is dropped once something is saved. Changing where a stored key
 * would be sent needs a confirmation.
 */
import { AudioLines } from "lucide-react";
import { useState, type FormEvent } from "react";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { useDraft } from "@/ui/useDraft";
import {
  connectionTest,
  providerWrite,
  type AIProvider,
  type ProviderConnectionTestResult,
} from "../api/providers";
import { CredentialForm } from "./CredentialForm";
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

/**
 * The capability that the test asks for, and one that must be stored before the test can be
 * pressed.
 */
const ASSESSMENT = "pronunciation_assessment";

const SUBSCRIPTION_KEY = {
  title: "Subscription Key",
  name: "Subscription Key",
  replacing: "输入新 Subscription Key 以更换（不会回显旧值）",
  save: "保存",
  replace: "更换",
  remove: "删除",
};

/**
 * Kinds that are not listed, or missing, are shown as "未知".
 */
const ENDPOINT_KIND_LABELS = new Map([
  ["custom", "custom"],
  ["resource", "resource"],
  ["region_default", "region 默认"],
  ["base_url", "base_url"],
]);

/**
 * Puts the reply on one line, in green or red by its ok flag. A failure leads with the normalized
 * error code, or with "失败" if there is none; the facts after it are shown either way.
 */
function TestOutcome({ result }: { result: ProviderConnectionTestResult }) {
  const { ok, normalized_error_code, region, endpoint_kind, credential_source } = result;
  const facts = [
    ok ? "连接正常" : normalized_error_code || "失败",
    `region ${region || "-"}`,
    `端点 ${ENDPOINT_KIND_LABELS.get(endpoint_kind ?? "") ?? "未知"}`,
    `来源 ${credential_source ?? ""}`,
    `${result.latency_ms ?? 0}ms`,
  ];
  return (
    <span className={cn("text-sm", ok ? "text-success" : "text-destructive")}>
      {facts.join(" · ")}
    </span>
  );
}

interface AzureSpeechProviderCardProps {
  provider: AIProvider;
  /** It scores pronunciation now. */
  isCurrent: boolean;
  onDirty: ReportDirty;
}

export function AzureSpeechProviderCard(props: AzureSpeechProviderCardProps) {
  const { provider, isCurrent, onDirty } = props;
  const { provider_key, has_api_key } = provider;
  // Missing values become empty strings, so they can be held in text fields and compared with what
  // is typed.
  const stored = {
    region: provider.region ?? "",
    resource_endpoint: provider.resource_endpoint ?? "",
    custom_endpoint: provider.custom_endpoint ?? "",
  };
  const endpoints = useDraft(stored);
  const key = useSecret();
  const capabilities = useCapabilities(provider);
  const [result, setResult] = useState<ProviderConnectionTestResult | null>(null);
  // A result speaks for the settings it was taken with, so it is cleared when the key, the
  // capabilities or the provider itself are saved.
  const forgetResult = () => setResult(null);
  // Reported under the provider's key, which keeps this card apart from the others on the page.
  useReportDirty(
    provider_key,
    endpoints.isDirty || key.secret !== "" || capabilities.isDirty,
    onDirty,
  );

  // Shared by the head of the card and the endpoint form, so a write from either one makes the
  // endpoint button busy.
  const saving = useAction(providerWrite, {
    done: "已保存",
    failed,
    // Receives what was sent as its second argument. A write without a region did not come from
    // the endpoint form, and must not mark endpoints still being typed as saved.
    onDone: (_reply, { region, resource_endpoint = "", custom_endpoint = "" }) => {
      forgetResult();
      // The backend may have stored them in another form, which shows from now on.
      if (region !== undefined) endpoints.markSaved({ region, resource_endpoint, custom_endpoint });
    },
  });
  // The reply is kept for TestOutcome, which can show a failed test as well as a passed one.
  const test = useAction(connectionTest, {
    done: tellTest("连接测试通过"),
    failed,
    onDone: setResult,
  });

  const saveEndpoints = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    const { resource_endpoint, custom_endpoint } = endpoints.value;
    // Asks only if there is a stored key whose destination changes. With a key stored, typing a
    // custom endpoint where there was none asks first; a change of region alone does not.
    const isMoved =
      has_api_key === true &&
      (resource_endpoint !== stored.resource_endpoint ||
        custom_endpoint !== stored.custom_endpoint);
    const question =
      "该 Provider 已存有 Subscription Key。修改 resource/custom 端点会改变密钥的发送目标，确认修改？";
    // Cancelling sends nothing and leaves the typed endpoints in place.
    if (isMoved && !window.confirm(question)) return;
    // The confirmation flag goes along just when the question was asked and accepted; spreading
    // false adds no field.
    saving.run({
      provider_key,
      ...endpoints.value,
      ...(isMoved && { confirm_credential_destination_change: true }),
    });
  };
  // Looks at the stored provider and not at the drafts, because the test sends only the provider's
  // key name and the capability. One stored value among region and the two endpoints is enough.
  const isReady =
    provider.enabled === true &&
    (provider.capabilities ?? []).includes(ASSESSMENT) &&
    has_api_key === true &&
    Object.values(stored).some(Boolean);
  // Builds the fields on the draft, so typing changes nothing in the stored values.
  const input = textFieldsOf(endpoints.value, endpoints.change);

  return (
    <Card>
      <CardContent className="space-y-5">
        <ProviderHead
          provider={provider}
          chips={
            <>
              <Badge>
                <AudioLines aria-hidden />
                Azure Speech
              </Badge>
              {isCurrent && <Badge variant="success">当前发音评估 Provider</Badge>}
            </>
          }
          saving={saving}
        />
        <form onSubmit={saveEndpoints} className="space-y-3">
          <div className="grid gap-4 md:grid-cols-3">
            {input("region", "Region", { placeholder: "westus2" })}
            {input("resource_endpoint", "Resource Endpoint（可选，https）", {
              placeholder: "https://…",
            })}
            {input("custom_endpoint", "Custom Endpoint（可选，https）", {
              placeholder: "https://…",
            })}
          </div>
          <Button type="submit" variant="outline" busy={saving.busy} disabled={!endpoints.isDirty}>
            保存端点
          </Button>
        </form>
        <CredentialForm
          provider={provider}
          texts={SUBSCRIPTION_KEY}
          {...key}
          onDone={forgetResult}
        />
        <CapabilityChoice
          label="能力（capability replace-set）"
          capabilities={capabilities}
          onDone={forgetResult}
        />
        <div className="flex flex-wrap items-center gap-3">
          <span
            title={
              isReady
                ? undefined
                : "需先启用、保存发音评估能力、配置 Subscription Key 与 region/端点"
            }
          >
            <Button
              variant="outline"
              busy={test.busy}
              disabled={!isReady}
              onClick={() => test.run({ provider_key, capability: ASSESSMENT })}
            >
              {test.busy ? "测试中…" : "测试连接（发音评估）"}
            </Button>
          </span>
          {result && <TestOutcome result={result} />}
        </div>
        <DeleteProviderButton provider={provider} />
      </CardContent>
    </Card>
  );
}
