import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import {
  labVoicesQuery,
  routePreview,
  samplesQuery,
  type SpeechLabCompiledPreview,
  type SpeechLabPlanItem,
} from "../api/speechLab";
import { CompiledRequestPreview } from "./CompiledRequestPreview";
import { GenerationPlan } from "./GenerationPlan";
import { buildSpeechLabPlanItem, SPEECH_LAB_ROUTE_DEFAULTS } from "./route";
import { Samples } from "./Samples";
import { SpeechLabGenerationsPanel } from "./SpeechLabGenerationsPanel";
import { SpeechLabRouteForm } from "./SpeechLabRouteForm";

/** Where ways to speak a line are compared before learners hear one of them. */
export default function AdminSpeechLabPage() {
  const { data: samples = [] } = useQuery(samplesQuery());
  const { data: catalogue } = useQuery(labVoicesQuery());
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [route, setRoute] = useState(SPEECH_LAB_ROUTE_DEFAULTS);
  const [preview, setPreview] = useState<SpeechLabCompiledPreview | null>(null);
  const [plan, setPlan] = useState<readonly SpeechLabPlanItem[]>([]);
  const selected = samples.find(({ id }) => id === selectedId);
  const compilation = useAction(routePreview, {
    failed: errorFirst("预览失败"),
    onDone: (compiled, { sample_id }) => {
      if (sample_id === selectedId) setPreview(compiled);
    },
  });
  const select = (id: string | null) => {
    setSelectedId(id);
    setPreview(null);
  };

  return (
    <Page
      width="full"
      title="语音评测实验室"
      description="Speech Lab P0：用现有 TTS Provider（OpenAI / Google WaveNet / Azure）+ Google Chirp 3 HD 实验路线测试角色、情绪、语速与韵律控制。 实验音频走隔离命名空间，不扣积分、不写正式缓存、不影响生产 TTS 路由。"
    >
      <div className="space-y-10">
        {catalogue?.stub_mode && (
          <Alert>
            STUB 模式已启用（SPEECH_LAB_PROVIDER_STUB=true）：所有 Provider
            调用被阻断，生成返回本地静音占位音频，voice 列表为固定 fixture。真实 TTS
            调用需评审授权后关闭此开关。
          </Alert>
        )}
        <Samples samples={samples} selectedId={selected?.id} onSelect={select} />
        {selected && (
          <>
            <section className="space-y-4">
              <SectionHead
                title="B · Provider 与参数"
                description={`当前样本：“${selected.text}”`}
              />
              {catalogue?.google?.error && (
                <Alert variant="destructive">
                  {`Google voice 列表加载失败：${catalogue.google.error}`}
                </Alert>
              )}
              {catalogue?.azure?.error && (
                <Alert variant="destructive">
                  {`Azure voice 列表加载失败：${catalogue.azure.error}`}
                </Alert>
              )}
              <SpeechLabRouteForm
                catalogue={catalogue}
                route={route}
                onChange={(changes) => setRoute({ ...route, ...changes })}
                isPreviewing={compilation.busy}
                onPreview={() =>
                  compilation.run(buildSpeechLabPlanItem(selected.id, route, catalogue))
                }
                onAdd={() =>
                  setPlan([
                    ...plan,
                    {
                      ...buildSpeechLabPlanItem(selected.id, route, catalogue),
                      _sample_text: selected.text ?? "",
                    },
                  ])
                }
              />
            </section>
            <section className="space-y-4">
              <SectionHead title="C · 实际请求预览" />
              {preview ? (
                <CompiledRequestPreview preview={preview} />
              ) : (
                <p className="text-sm text-muted-foreground">
                  选择参数后点击“预览实际请求”。API Key 等敏感信息永不返回前端。
                </p>
              )}
            </section>
          </>
        )}
        {plan.length > 0 && <GenerationPlan plan={plan} onChange={setPlan} />}
        {selected && <SpeechLabGenerationsPanel key={selected.id} sampleId={selected.id} />}
      </div>
    </Page>
  );
}
