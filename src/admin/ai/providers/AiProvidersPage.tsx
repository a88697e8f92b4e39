/*
 * Shows a card for every AI provider, followed by the two forms for adding one. Providers with the
 * azure_speech adapter get a card of their own kind, the others the common one. Cards and forms
 * report unsaved input through one shared function, and the page guards against leaving while
 * there is some. A second query tells which provider scores pronunciation now, and whether an
 * environment variable overrides the registry.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import { aiProvidersQuery, effectiveAssessQuery } from "../api/providers";
import { AddAzureSpeechProviderForm } from "./AddAzureSpeechProviderForm";
import { AddProviderForm } from "./AddProviderForm";
import { AzureSpeechProviderCard } from "./AzureSpeechProviderCard";
import { ProviderCard } from "./ProviderCard";
import { useDirtyParts } from "./useDirtyParts";

/**
 * Used for the failure of the first load and for the notice inside the page.
 */
const failed = (error: Error) => `Provider 列表加载失败：${errorFirst("操作失败")(error)}`;

export default function AiProvidersPage() {
  // Cards report under their provider key and the forms under fixed names, so one part becoming
  // clean does not hide another that is not.
  const { isDirty, report } = useDirtyParts();
  useLeaveGuard(isDirty, "当前页面有未保存修改，确认离开吗？");
  const { data: assess } = useQuery(effectiveAssessQuery());
  // False until the answer is there, so no card is marked as current before that.
  const isRegistry = assess?.source === "registry" && assess.available === true;
  // SAVED_WHOLE is spread last, so its options win over those of the query.
  const query = useQuery({ ...aiProvidersQuery(), ...SAVED_WHOLE });
  return (
    <Loaded query={query} failed={failed}>
      {(providers) => (
        <Page
          width="wide"
          title="AI Provider 管理"
          description="全局管理 Provider 凭证与端点。任务→模型映射在「AI API 管理」页配置；完整 API Key 永不回显。"
        >
          <div className="space-y-6">
            <LoadFailure query={query} failed={failed} />
            {assess?.source === "env_override" && (
              <Alert variant="warning">
                {`当前发音评估路由由环境变量覆盖（VOICE_ASSESS_PROVIDER，模式 ${assess.mode || "-"}）。此时下方 Registry Provider 均不作为当前路由，需移除环境变量后才由此处配置接管。`}
              </Alert>
            )}
            {providers.map((provider) =>
              provider.adapter === "azure_speech" ? (
                <AzureSpeechProviderCard
                  key={provider.provider_key}
                  provider={provider}
                  isCurrent={isRegistry && assess.provider_key === provider.provider_key}
                  onDirty={report}
                />
              ) : (
                <ProviderCard key={provider.provider_key} provider={provider} onDirty={report} />
              ),
            )}
            <AddAzureSpeechProviderForm providers={providers} onDirty={report} />
            <AddProviderForm providers={providers} onDirty={report} />
          </div>
        </Page>
      )}
    </Loaded>
  );
}
