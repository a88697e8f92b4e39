/*
 * Collects key, name and region for a new Azure Speech provider and creates it with the adapter
 * fixed to azure_speech. Before anything is sent, refuseTakenKey is asked about the key, and a
 * truthy answer from it stops the creation.
 */
import { useState } from "react";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { providerWrite } from "../api/providers";
import type { AddProviderFormProps } from "./AddProviderForm";
import { AddForm, failed, refuseTakenKey } from "./ProviderParts";
import { useReportDirty } from "./useDirtyParts";

const EMPTY = { provider_key: "", display_name: "", region: "" };

export function AddAzureSpeechProviderForm({ providers, onDirty }: AddProviderFormProps) {
  const [form, setForm] = useState(EMPTY);
  // One filled field is enough to count as unsaved.
  useReportDirty("new_azure_provider", Object.values(form).some(Boolean), onDirty);
  const creation = useAction(providerWrite, {
    done: "已添加 Azure Speech Provider",
    failed,
    // Emptying the form after success also ends its unsaved state, which is worked out from the
    // fields.
    onDone: () => setForm(EMPTY),
  });
  // The change is laid over the other fields, which would be lost otherwise.
  const input = textFieldsOf(form, (changes) => setForm({ ...form, ...changes }));
  return (
    <AddForm
      title="添加 Azure Speech Provider"
      isComplete={form.provider_key !== "" && form.region !== ""}
      busy={creation.busy}
      onAdd={() =>
        refuseTakenKey(providers, form.provider_key, "azure_speech") ||
        creation.run({ ...form, adapter: "azure_speech" })
      }
    >
      {input("provider_key", "标识（小写 slug）", { placeholder: "azure_pa" })}
      {input("display_name", "显示名称", { placeholder: "Azure 发音评估" })}
      {input("region", "Region", { placeholder: "westus2" })}
    </AddForm>
  );
}
