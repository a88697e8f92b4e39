/*
 * Keeps the state that the parts of the lab share: the chosen sample, the compiled request on show
 * and the plan of takes to generate. Samples reports a choice, RouteSection turns that sample and
 * a route into a preview or a plan item, and GenerationPlan estimates and generates what has been
 * added. The plan is not tied to the choice, so it can gather items from several samples.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { FailedLoads } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import {
  labVoicesQuery,
  samplesQuery,
  type SpeechLabCompiledPreview,
  type SpeechLabPlanItem,
} from "../api/speechLab";
import { CompiledRequestPreview } from "./CompiledRequestPreview";
import { GenerationPlan } from "./GenerationPlan";
import { RouteSection } from "./RouteSection";
import { Samples } from "./Samples";
import { SpeechLabGenerationsPanel } from "./SpeechLabGenerationsPanel";

/** Where ways to speak a line are compared before learners hear one of them. */
export default function AdminSpeechLabPage() {
  const samples = useQuery({ ...samplesQuery(), ...SAVED_WHOLE });
  const voices = useQuery(labVoicesQuery());
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [preview, setPreview] = useState<SpeechLabCompiledPreview | null>(null);
  // Replaced by a new array at each change, which GenerationPlan relies on to notice that an
  // estimate is out of date.
  const [plan, setPlan] = useState<readonly SpeechLabPlanItem[]>([]);
  // Looked up anew among the loaded rows, so an id that is no longer there counts as no choice and
  // the sections that need a sample vanish by themselves.
  const selected = samples.data?.find(({ id }) => id === selectedId);
  const select = (id: string | null) => {
    setSelectedId(id);
    // A preview belongs to the sample it was compiled for; left in place, it would stand under the
    // next one.
    setPreview(null);
  };

  return (
    <Page
      width="full"
      title="语音评测实验室"
      description="Speech Lab P0：用现有 TTS Provider（OpenAI / Google WaveNet / Azure）+ Google Chirp 3 HD 实验路线测试角色、情绪、语速与韵律控制。 实验音频走隔离命名空间，不扣积分、不写正式缓存、不影响生产 TTS 路由。"
    >
      <div className="space-y-10">
        {voices.data?.stub_mode && (
          <Alert>
            STUB 模式已启用（SPEECH_LAB_PROVIDER_STUB=true）：所有 Provider
            调用被阻断，生成返回本地静音占位音频，voice 列表为固定 fixture。真实 TTS
            调用需评审授权后关闭此开关。
          </Alert>
        )}
        <FailedLoads queries={[samples, voices]}>加载失败</FailedLoads>
        <Samples samples={samples.data ?? []} selectedId={selected?.id} onSelect={select} />
        <RouteSection
          sample={selected}
          catalogue={voices.data}
          onCompiled={setPreview}
          onAdd={(item) => setPlan([...plan, item])}
        />
        {selected && (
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
        )}
        {plan.length > 0 && <GenerationPlan plan={plan} onChange={setPlan} />}
        {selected && <SpeechLabGenerationsPanel key={selected.id} sampleId={selected.id} />}
      </div>
    </Page>
  );
}
