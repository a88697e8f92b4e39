/*
 * Collects a new provider of a chosen adapter type and creates it. The chosen preset supplies the
 * models and capabilities that are sent along, as well as the hints for URL and key. A truthy
 * answer from refuseTakenKey keeps the creation from running.
 */
import { useState } from "react";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { providerCreation, type AIProvider } from "../api/providers";
import { PROVIDER_PRESETS, URL_REQUIRED_ADAPTERS } from "./providerKinds";
import { AddForm, failed, refuseTakenKey } from "./ProviderParts";
import { useReportDirty, type ReportDirty } from "./useDirtyParts";

export interface AddProviderFormProps {
  /** Those that there are. */
  providers: readonly AIProvider[];
  onDirty: ReportDirty;
}

const EMPTY = { provider_key: "", display_name: "", api_base_url: "" };

export function AddProviderForm({ providers, onDirty }: AddProviderFormProps) {
  // Kept apart from the typed fields: choosing a type alone does not count as unsaved, and the
  // choice stays after a provider was added.
  const [adapter, setAdapter] = useState("openai_compatible");
  const [form, setForm] = useState(EMPTY);
  useReportDirty("new_compat_provider", Object.values(form).some(Boolean), onDirty);
  const creation = useAction(providerCreation, {
    done: "已添加 Provider",
    failed,
    // Clears the fields, and with them the unsaved state reported above.
    onDone: () => setForm(EMPTY),
  });
  // Undefined if no preset has this adapter. Then no models are spread in, and the capabilities
  // sent are an empty list.
  const preset = PROVIDER_PRESETS.find(({ value }) => value === adapter);
  const isBridge = adapter === "base44_bridge";
  // Decides both whether an empty URL blocks adding and whether the label calls it required.
  const needsUrl = URL_REQUIRED_ADAPTERS.includes(adapter);
  const input = textFieldsOf(form, (changes) => setForm({ ...form, ...changes }));
  return (
    <AddForm
      title="添加 Provider"
      isComplete={form.provider_key !== "" && (!needsUrl || form.api_base_url !== "")}
      busy={creation.busy}
      onAdd={() =>
        refuseTakenKey(providers, form.provider_key, adapter) ||
        creation.run({
          ...form,
          adapter,
          ...preset?.models,
          capabilities: preset?.capabilities ?? [],
        })
      }
      note={`添加后在下方该 Provider 卡片里保存${preset?.keyHint ?? ""}${isBridge ? "，再用「测试连接」验证（该测试不消耗 Base44 额度）" : ""}。`}
    >
      <Field label="类型">
        <Select options={PROVIDER_PRESETS} value={adapter} onValueChange={setAdapter} />
      </Field>
      {input("provider_key", "标识（小写 slug）", { placeholder: "my_provider" })}
      {input("display_name", "显示名称")}
      {input(
        "api_base_url",
        `${isBridge ? "桥 URL" : "Base URL"}（${needsUrl ? "必填，https" : "选填，留空用默认"}）`,
        { placeholder: preset?.urlHint },
      )}
    </AddForm>
  );
}
