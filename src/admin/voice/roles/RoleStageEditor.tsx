/*
 * Edits one stage of a voice role's pipeline: provider, model and the settings that belong to that
 * kind of stage. The stored stage becomes a form of plain texts through toForm, the draft holds
 * the edits, and saving turns them back into a config through buildStageConfig. What was sent is
 * then read through toForm again and marked as saved, so both directions have to agree on the
 * field names. The list of providers and the list of prices load separately, and the form is
 * usable before either has arrived. Which fields appear depends on stageKey alone.
 */
import { useQuery } from "@tanstack/react-query";
import { Check } from "lucide-react";
import { modelCapabilitiesQuery } from "@/admin/ai/api/modelCapabilities";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { asText } from "@/api/readLike";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { Select, type SelectOption } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { stageProvidersQuery, stageWrite, type VoiceRoleStage } from "../api/voiceRoles";
import { withStored } from "../withStored";
import { StageModelSelect } from "./StageModelSelect";
import { StageVoiceSelect } from "./StageVoiceSelect";
import {
  buildStageConfig,
  hasVoice,
  pricedModels,
  stageLabel,
  translationModelOf,
  type StageForm,
} from "./voiceStages";

/**
 * Select works with texts, so the lengths are texts as well; buildStageConfig turns "1600" into
 * the number 1600. The empty value removes max_tokens from the config, so the 2000 in its label is
 * wording only and is not sent.
 */
const REPLY_LENGTHS = [
  { value: "", label: "默认（2000）" },
  ...["800", "1600", "2400", "4000"].map((value) => ({ value, label: value })),
];
/**
 * These values are saved as they stand, as text. The empty one takes a stored reasoning_effort out
 * of the config.
 */
const EFFORTS = [
  { value: "", label: "默认（不指定）" },
  { value: "minimal", label: "最低 (minimal)" },
  { value: "low", label: "低 (low)" },
  { value: "medium", label: "中 (medium)" },
  { value: "high", label: "高 (high)" },
];
/**
 * The last value is "1" and not "1.0": it is saved as the number 1, whose plain text is "1", and a
 * value "1.0" would not match that text when the setting is read back.
 */
const TEMPERATURES = [
  { value: "", label: "默认（0.7）" },
  { value: "0.3", label: "0.3（稳重）" },
  { value: "0.7", label: "0.7（自然）" },
  { value: "1", label: "1.0（活泼）" },
];

/**
 * Reads a stage as form texts. It serves twice: for the stored stage when the editor opens, and
 * for the values just sent after a save. A missing stage gives an empty form, and null ids become
 * "", which is the value of the blank entry in the selects.
 */
function toForm(stage: VoiceRoleStage | undefined): StageForm {
  const config = stage?.config_json ?? {};
  // The config is untyped JSON where a number such as max_tokens may stand beside texts, so each
  // setting goes through asText before it reaches a form that holds only strings.
  const text = (field: string) => asText(config[field]);
  return {
    providerId: stage?.provider_id ?? "",
    model: stage?.model_id ?? "",
    voice: text("voice"),
    speed: text("speed"),
    maxTokens: text("max_tokens"),
    reasoningEffort: text("reasoning_effort"),
    temperature: text("temperature"),
    sourceLanguage: text("source_language"),
    targetLanguage: text("target_language"),
  };
}

interface RoleStageEditorProps {
  profileId: string;
  stageKey: string;
  /**
   * Undefined for a stage that has not been configured yet; the header then says so instead of
   * showing the check mark.
   */
  stored: VoiceRoleStage | undefined;
}

/** One step of a role's pipeline, saved by itself. */
export function RoleStageEditor({ profileId, stageKey, stored }: RoleStageEditorProps) {
  // The draft starts from the stored stage. Everything below reads the draft, except the config
  // that a save builds upon, the check mark and the notice about the old device, which look at the
  // stored stage.
  const draft = useDraft(toForm(stored));
  const form = draft.value;
  const providersQuery = useQuery(stageProvidersQuery(stageKey));
  const { data: providers } = providersQuery;
  const prices = useQuery(modelCapabilitiesQuery());
  // Looked up by the id in the draft, so it follows the select at once. It is undefined in three
  // cases: nothing is chosen, the list has not arrived, or the list lacks the id. isUnlisted below
  // separates the first case from the other two.
  const provider = providers?.find(({ id }) => id === form.providerId);
  const isTranslation = stageKey === "realtime_translation";
  // Of a provider that is not listed, or not yet, nobody knows the translator: the stored one stays.
  const isUnlisted = form.providerId !== "" && !provider;
  // For translation the model follows from the provider and is not written into the draft. With a
  // listed provider whose adapter is "openai_realtime" it is "gpt-realtime-translate", whatever
  // form.model says; with no provider chosen it is "". While the list is loading, a stored
  // provider counts as unlisted and form.model is kept, so that a save at that moment does not
  // blank the stored model.
  const model = isTranslation && !isUnlisted ? translationModelOf(provider) : form.model;
  const label = stageLabel(stageKey);
  const saving = useAction(stageWrite, {
    done: `${label} 已保存`,
    failed: errorFirst("保存失败"),
    // Takes the values that were sent, not the reply. They have been through buildStageConfig, so
    // the form then shows the cleaned texts: a voice typed as " coral " reads "coral" afterwards.
    onDone: (_reply, { providerId, modelId, config }) =>
      draft.markSaved(
        toForm({
          stage_key: stageKey,
          provider_id: providerId,
          model_id: modelId,
          config_json: config,
        }),
      ),
  });
  // Makes the handler for one field. Only that field changes: picking another provider leaves the
  // model and the voice in the draft, and their selects mark a value that the new lists do not
  // contain.
  const change = (field: keyof StageForm) => (value: string) => draft.change({ [field]: value });
  const save = () => {
    // An empty provider or a blank model is sent as null, not as "". The model comes from the
    // derived value above, because for translation form.model may be out of date. The config is
    // built on the stored one, so settings that this form does not show are sent along unchanged.
    saving.run({
      profileId,
      stageKey,
      providerId: form.providerId || null,
      modelId: model.trim() || null,
      config: buildStageConfig(stageKey, stored?.config_json ?? {}, form),
    });
  };
  // Draws one of the three preset settings of the conversation model. The current value goes to
  // withStored together with the presets, because a stored max_tokens such as 3000 need not be
  // among them.
  const choice = (
    field: "maxTokens" | "reasoningEffort" | "temperature",
    title: string,
    hint: string,
    options: readonly SelectOption[],
  ) => (
    <Field label={title} hint={hint}>
      <Select
        options={withStored(options, form[field])}
        value={form[field]}
        onValueChange={change(field)}
      />
    </Field>
  );
  // Language codes are typed freely and kept as typed in the draft. They are trimmed only when the
  // config is built, where a blank text drops the setting.
  const language = (
    field: "sourceLanguage" | "targetLanguage",
    title: string,
    placeholder: string,
    hint: string,
  ) => (
    <TextField
      label={title}
      hint={hint}
      placeholder={placeholder}
      value={form[field]}
      onText={(text) => change(field)(text)}
    />
  );

  // The model list stays undefined until both providers and prices are there, which keeps
  // StageModelSelect from marking a stored model as unpriced too early. The provider select
  // likewise shows the raw stored id until the list arrives. Afterwards an id that is not listed
  // shows as the blank entry, while the draft keeps it until another one is picked. Disabled
  // providers stay in the list but cannot be picked.
  return (
    <Card>
      <CardContent>
        {/* The ranges only guide: the backend judges them. */}
        <form noValidate aria-label={label} onSubmit={unlessBadInput(save)} className="space-y-4">
          <p className="flex items-center gap-2 font-medium">
            {label}
            <Badge>必需</Badge>
            <span className="ml-auto text-sm font-normal text-muted-foreground">
              {stored ? <Check aria-label="已配置" className="size-4.5 text-success" /> : "未配置"}
            </span>
          </p>
          {stored?.execution === "device" && (
            <Alert variant="warning">
              旧的本地设备 TTS 已移除，请重新选择在线 TTS 供应商后保存。
            </Alert>
          )}
          <FailedLoads queries={[providersQuery]}>供应商列表加载失败</FailedLoads>
          <div className="grid gap-4 md:grid-cols-2">
            <Field label="供应商">
              <Select
                options={[
                  { value: "", label: "请选择" },
                  ...(providers ?? []).map(({ id, display_name, provider_key, enabled }) => ({
                    value: id,
                    label: `${display_name || provider_key}${enabled ? "" : "（未启用）"}`,
                    disabled: !enabled,
                  })),
                ]}
                // Until they are listed, the stored one shows as it is.
                value={provider || !providers ? form.providerId : ""}
                onValueChange={change("providerId")}
              />
            </Field>
            <StageModelSelect
              {...(isTranslation
                ? {
                    label: "翻译模型",
                    hint: "此模式只使用 Provider 原生翻译模型，按下方价格记录核对是否已登记",
                  }
                : { label: "模型" })}
              value={model}
              onValueChange={change("model")}
              models={
                providers && prices.data && pricedModels(stageKey, provider, prices.data.prices)
              }
              disabled={isTranslation}
              hasProvider={provider !== undefined}
              prices={prices}
            />
            {hasVoice(stageKey) && (
              <StageVoiceSelect
                hint={
                  stageKey === "tts"
                    ? "启用角色前必选——运行时不再有默认声音兜底"
                    : "留空使用 Provider 默认声音"
                }
                value={form.voice}
                onValueChange={change("voice")}
                providerId={form.providerId}
                model={form.model.trim()}
                hasProvider={provider !== undefined}
              />
            )}
            {stageKey === "tts" && (
              <Field
                label="语速"
                hint="0.25–2.0，留空＝常速 1.0。Speechify 暂不支持语速，对它此值忽略。"
              >
                <Input
                  type="number"
                  min={0.25}
                  max={2}
                  step={0.05}
                  placeholder="1.0"
                  value={form.speed}
                  onChange={({ target }) => change("speed")(target.value)}
                />
              </Field>
            )}
            {stageKey === "conversation_llm" && (
              <>
                {choice(
                  "maxTokens",
                  "回复长度上限",
                  "推理模型的思考 token 也计入此额度，配低了会截断正文；留默认即可。",
                  REPLY_LENGTHS,
                )}
                {choice(
                  "reasoningEffort",
                  "推理力度",
                  "仅 OpenAI 推理模型（o 系 / gpt-5 系）生效；口语对话建议「最低」，其他模型请留默认。",
                  EFFORTS,
                )}
                {choice(
                  "temperature",
                  "温度（语气随机性）",
                  "gpt-5 / o 系模型不支持温度，将自动按模型忽略此项。",
                  TEMPERATURES,
                )}
              </>
            )}
            {isTranslation && (
              <>
                {language(
                  "sourceLanguage",
                  "源语言",
                  "例如 zh-Hans",
                  "用于角色配置；Provider 会自动识别语音",
                )}
                {language("targetLanguage", "目标语言", "例如 en", "BCP-47，例如 en、zh-Hans、ja")}
              </>
            )}
          </div>
          <Button type="submit" busy={saving.busy}>
            保存此阶段
          </Button>
        </form>
      </CardContent>
    </Card>
  );
}
