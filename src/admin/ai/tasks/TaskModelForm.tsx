/*
 * Renders the settings of one task model as a controlled form. Values come in through the model
 * prop and edits leave as partial changes through onChange, so no typed text is held here and the
 * caller decides what a save sends. Deleting and choosing the default are callbacks too. Where the
 * model lacks a value the form shows a fallback, which stays out of the model until that field is
 * edited. The two flags isSaving and isBusy lock the fields together, since a change made during a
 * request could be lost.
 */
import { Link } from "react-router";
import { TextField } from "@/admin/kit/TextField";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import { providerName, type AIProvider } from "../api/providers";
import type { AITaskModel } from "../api/tasks";
import { modelTitle } from "./taskModel";

/**
 * Each mode is its own label, so what is chosen on screen is exactly the string that is stored. A
 * model without a mode shows json_schema, but onChange is not called for that.
 */
const OUTPUT_MODES = ["json_schema", "json_object", "bridge_schema", "text"].map((value) => ({
  value,
  label: value,
}));

/**
 * Providers that cannot serve texts stay in the list, greyed out and with the reason in the label.
 * A model that already uses one can thus still show its name instead of falling back to the lost
 * label.
 */
function providerOption(provider: AIProvider) {
  const { provider_key, usable_for_text, has_api_key } = provider;
  // A missing key is named before anything else: without one the suffix is 未配置凭证, with one it is
  // 已禁用. The text is worked out for a usable provider as well, but the label below then leaves it
  // out.
  const problem = has_api_key ? "（已禁用）" : "（未配置凭证）";
  return {
    value: provider_key,
    label: `${providerName(provider)}${usable_for_text ? "" : problem}`,
    disabled: !usable_for_text,
  };
}

interface TaskModelFormProps {
  model: AITaskModel;
  providers: readonly AIProvider[];
  /**
   * Takes just the fields that changed, to be merged into the model by the caller. Changing the
   * provider sends provider_key and provider_name in one call, so the two cannot drift apart
   * between renders.
   */
  onChange: (changes: Partial<AITaskModel>) => void;
  isDefault: boolean;
  isSaving: boolean;
  onSave: () => void;
  /**
   * Another request than the save is running. It disables the save button without showing it as
   * busy, which isSaving does.
   */
  isBusy: boolean;
  onMakeDefault: () => void;
  onDelete: () => void;
}

export function TaskModelForm(props: TaskModelFormProps) {
  const { model, providers, onChange, isDefault, isSaving, isBusy } = props;
  // Undefined when the model names a provider that is not in the list. The field then shows no
  // error of its own, and the select is given a lost label made from the stored name or key.
  const provider = providers.find(({ provider_key }) => provider_key === model.provider_key);
  const { extra_params } = model;
  // Builds one numeric field. The fallback is used just for null and undefined, so a field that
  // was emptied holds "" and stays empty while typing: max_tokens undefined shows 2000, max_tokens
  // "" shows nothing. What goes to onChange is the string from the input, not a number, so code
  // that reads these fields from a draft must expect both.
  const number = (
    field: "temperature" | "max_tokens" | "timeout_ms",
    label: string,
    usual: number,
    step = 1,
  ) => (
    <Field label={label}>
      <Input
        type="number"
        step={step}
        // What is missing shows as what the backend takes for it, and stays missing.
        value={model[field] ?? usual}
        onChange={({ target }) => onChange({ [field]: target.value })}
      />
    </Field>
  );
  // With noValidate the browser does not hold back the submit over its own checks, such as a value
  // that misses the step. Submitting goes through unlessBadInput instead, which wraps onSave. The
  // save button is the one with type submit, so pressing Enter in a text input takes the same path
  // as clicking it.
  return (
    <form noValidate onSubmit={unlessBadInput(props.onSave)} className="space-y-4">
      <SectionHead
        title="模型配置详情"
        description="编辑所选模型的参数配置"
        actions={
          <Badge variant={model.enabled === false ? "outline" : "success"}>
            {model.enabled === false ? "禁用" : "启用"}
          </Badge>
        }
      />
      <p className="text-sm">
        {modelTitle(model)} <span className="text-muted-foreground">当前任务模型配置</span>
      </p>
      <SectionHead
        title="任务模型配置"
        description={
          <>
            Provider 与模型参数属于当前任务。凭证与 Base URL 在{" "}
            <Link to="/admin/ai-providers" className="underline">
              AI Provider 管理
            </Link>{" "}
            配置。
          </>
        }
      />
      {/* What is typed during a save would be lost, or stay unsaved unseen. */}
      <fieldset disabled={isSaving || isBusy} className="min-w-0 space-y-4">
        <Field
          label="Provider"
          error={provider && !provider.usable_for_text && "该 Provider 当前不可用，生成时会失败。"}
        >
          <Select
            options={providers.map(providerOption)}
            lostLabel={`${model.provider_name || model.provider_key}（Provider 未配置）`}
            value={model.provider_key || (providers[0]?.provider_key ?? "")}
            onValueChange={(key) =>
              onChange({
                provider_key: key,
                provider_name:
                  providers.find(({ provider_key }) => provider_key === key)?.display_name || key,
              })
            }
          />
        </Field>
        <TextField
          label="Model"
          placeholder="模型名称"
          value={model.model ?? ""}
          onText={(text) => onChange({ model: text })}
        />
        <TextField
          label="Endpoint type"
          value={model.endpoint_type || "chat_completions"}
          onText={(text) => onChange({ endpoint_type: text })}
        />
        <Field label="结构化输出 transport">
          <Select
            options={OUTPUT_MODES}
            value={model.structured_output_mode || "json_schema"}
            onValueChange={(structured_output_mode) => onChange({ structured_output_mode })}
          />
        </Field>
        <SectionHead
          title="模型参数"
          description="Temperature / Tokens / Timeout 保存到当前任务模型。"
        />
        <div className="grid gap-4 sm:grid-cols-3">
          {number("temperature", "Temperature", 0.3, 0.1)}
          {number("max_tokens", "Max Tokens", 2000)}
          {number("timeout_ms", "Timeout ms", 60_000)}
        </div>
        <Field label="Extra params JSON（补充参数如 top_p；不允许 URL/Header/凭证类键）">
          <Textarea
            rows={3}
            spellCheck={false}
            className="font-mono text-sm"
            value={
              typeof extra_params === "string"
                ? extra_params
                : JSON.stringify(extra_params ?? {}, null, 2)
            }
            onChange={({ target }) => onChange({ extra_params: target.value })}
          />
        </Field>
        <Checkbox
          label="是否启用"
          checked={model.enabled !== false}
          onCheckedChange={(enabled) => onChange({ enabled })}
        />
      </fieldset>
      <div className="flex flex-wrap gap-2.5">
        <Button
          variant="outline"
          className="text-destructive"
          once
          disabled={isBusy || isSaving}
          onClick={props.onDelete}
        >
          删除
        </Button>
        <Button
          variant="outline"
          disabled={isDefault || isBusy || isSaving}
          onClick={props.onMakeDefault}
        >
          设为默认
        </Button>
        <Button type="submit" busy={isSaving} disabled={isBusy}>
          保存模型配置
        </Button>
      </div>
      <p className="text-xs text-muted-foreground">
        新模型保存时由服务器分配 ID；本页永不接触 API Key。
      </p>
    </form>
  );
}
