/*
 * Draws the controls for one route and reports each edit as a partial change; the route itself is
 * held by the parent. Which fields appear follows from the provider, the variant and the voice
 * family, and a choice that makes others meaningless clears them in the same change. Previewing
 * and adding are left to the parent's callbacks and stay disabled until a voice is chosen.
 */
import { Plus } from "lucide-react";
import { useMemo } from "react";
import { TextField } from "@/admin/kit/TextField";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Select, type SelectOption } from "@/ui/Select";
import type { SpeechLabVoiceCatalog } from "../api/speechLab";
import {
  azureStyles,
  deliveryNumber,
  voiceOptions,
  type DeliveryProfile,
  type SpeechLabRouteParams,
} from "./route";

/**
 * The values are stored in the route and compared literally further down, so one that is renamed
 * here has to be renamed there too.
 */
const PROVIDERS = [
  { value: "direct_openai", label: "OpenAI TTS" },
  { value: "google_tts", label: "Google Cloud TTS" },
  { value: "azure_tts", label: "Azure Speech TTS" },
];
/**
 * Offered for Google only. Chirp 3 HD also brings up the input mode, provided that the variant is
 * controlled.
 */
const FAMILIES = [
  { value: "wavenet", label: "WaveNet（生产路线）" },
  { value: "chirp3_hd", label: "Chirp 3 HD（实验路线）" },
];
const MODELS = [
  {
    value: "gpt-4o-mini-tts",
    label: "gpt-4o-mini-tts（支持 instructions；官方已标记 deprecated，当前生产基线）",
  },
  { value: "tts-1", label: "tts-1（不支持 instructions，按字符计价）" },
  { value: "tts-1-hd", label: "tts-1-hd（不支持 instructions，按字符计价）" },
];
/**
 * Controlled opens the fields of the delivery profile. Baseline hides them without resetting them,
 * so switching back finds them as they were.
 */
const VARIANTS = [
  { value: "baseline", label: "Baseline（生产参数原样）" },
  { value: "controlled", label: "Controlled（Delivery Profile 控制）" },
];
const INPUT_MODES = [
  { value: "text", label: "text" },
  { value: "markup", label: "markup（Chirp pause 标记）" },
  { value: "ssml", label: "ssml（实验性）" },
];
/**
 * Texts like the rest of the profile, since the chosen value is written into it as it is.
 */
const INTENSITY_LEVELS = [
  { value: "0.5", label: "0.5（克制）" },
  { value: "0.8", label: "0.8（自然）" },
  { value: "1", label: "1（明显）" },
  { value: "1.3", label: "1.3（较强）" },
];

interface SpeechLabRouteFormProps {
  catalogue: SpeechLabVoiceCatalog | undefined;
  route: SpeechLabRouteParams;
  onChange: (changes: Partial<SpeechLabRouteParams>) => void;
  isPreviewing: boolean;
  onPreview: () => void;
  onAdd: () => void;
}

export function SpeechLabRouteForm(props: SpeechLabRouteFormProps) {
  const { catalogue, route, onChange, isPreviewing, onPreview, onAdd } = props;
  const { provider_adapter, voice_family, voice, variant, profile } = route;
  const isControlled = variant === "controlled";
  const isAzure = provider_adapter === "azure_tts";
  const isGoogle = provider_adapter === "google_tts";
  // Typing in a field draws the form again at each letter; the voice list depends on these three
  // values alone and is not built anew for that.
  const voices = useMemo(
    () => voiceOptions(catalogue, provider_adapter, voice_family),
    [catalogue, provider_adapter, voice_family],
  );
  // May be missing for a voice. The style field then has the automatic entry as its one option,
  // and its label gives no number.
  const styles = azureStyles(catalogue, voice);
  const chooseVoice = (next: string) => {
    // A style survives a change of voice only if the next voice lists it too. With “cheerful”
    // chosen, a voice that has it keeps it; one that lacks it, or has no list, falls back to the
    // empty style, which means mapping by emotion.
    const isKnown = azureStyles(catalogue, next)?.includes(route.style);
    onChange({ voice: next, style: isKnown ? route.style : "" });
  };

  // This and the two helpers below are called as functions, not used as components. A component
  // defined in here would be a new type at each render, so React would mount its field again and
  // the focus would be lost while typing.
  const choice = (
    label: string,
    options: readonly SelectOption[],
    value: string,
    change: (value: string) => void,
  ) => (
    <Field label={label}>
      <Select options={options} value={value} onValueChange={change} />
    </Field>
  );
  // For route fields that are passed on just as they are typed, unlike the profile numbers, which
  // are also converted on leaving the field.
  const text = (field: "speed" | "takes" | "style_degree", label: string, placeholder = "") => (
    <TextField
      label={label}
      inputMode="decimal"
      placeholder={placeholder}
      value={route[field]}
      onText={(text) => onChange({ [field]: text })}
    />
  );
  // The parent merges changes one level deep, so the whole profile has to go along; the changed
  // field on its own would wipe out the others.
  const setProfile = (field: keyof DeliveryProfile, text: string) =>
    onChange({ profile: { ...profile, [field]: text } });
  // On leaving the field its text goes through deliveryNumber and the outcome is written back, so
  // what is previewed is also what stands in the field. It is turned into text again because the
  // profile holds texts.
  const profileNumber = (field: keyof DeliveryProfile, label: string) => (
    <TextField
      label={label}
      value={profile[field]}
      onText={(text) => setProfile(field, text)}
      // Not while typing: "-" and "1." are on their way to a number.
      onBlur={() => setProfile(field, String(deliveryNumber(field, profile[field])))}
    />
  );

  // A change of provider clears the voice and the style, as both were picked from the old
  // provider's lists; a change of family clears just the voice, since styles are offered for Azure
  // alone. The model shown is the route's own, else the catalogue's default, else a fixed name, so
  // the select has a value before the catalogue is loaded. That fallback is only displayed: the
  // route gets a model when one is picked.
  return (
    <div className="space-y-4">
      <div className="grid gap-4 md:grid-cols-2 lg:grid-cols-4">
        {choice("Provider", PROVIDERS, provider_adapter, (value) =>
          onChange({ provider_adapter: value, voice: "", style: "" }),
        )}
        {isGoogle &&
          choice("Voice Family", FAMILIES, voice_family, (value) =>
            onChange({ voice_family: value, voice: "" }),
          )}
        {provider_adapter === "direct_openai" &&
          choice(
            "Model",
            MODELS,
            route.model || catalogue?.openai?.default_model || "gpt-4o-mini-tts",
            (model) => onChange({ model }),
          )}
        {choice("Voice", [{ value: "", label: "（选择 Voice）" }, ...voices], voice, chooseVoice)}
        {choice("Baseline / Controlled", VARIANTS, variant, (value) =>
          onChange({ variant: value }),
        )}
        {isGoogle &&
          isControlled &&
          voice_family === "chirp3_hd" &&
          choice("Input Mode（互斥）", INPUT_MODES, route.input_mode, (input_mode) =>
            onChange({ input_mode }),
          )}
        {isAzure && isControlled && (
          <>
            {choice(
              styles ? `Style（该 Voice 支持 ${styles.length} 个）` : "Style",
              [
                { value: "", label: "（按 emotion 自动映射）" },
                ...(styles ?? []).map((value) => ({ value, label: value })),
              ],
              route.style,
              (style) => onChange({ style }),
            )}
            {text("style_degree", "Style Degree（0.01-2，空=按强度）", "0.8")}
          </>
        )}
        {text("speed", "Baseline 语速（voice profile speed）")}
        {text("takes", "Take 数量（1-5）")}
      </div>
      {isControlled ? (
        <div className="grid gap-4 md:grid-cols-3 lg:grid-cols-5">
          {choice("强度 intensity", INTENSITY_LEVELS, profile.intensity, (value) =>
            setProfile("intensity", value),
          )}
          {profileNumber("pace", "pace（0.5-2）")}
          {profileNumber("pitch_semitones", "pitch（半音）")}
          {profileNumber("pause_before_ms", "pause_before_ms")}
          {profileNumber("pause_after_ms", "pause_after_ms")}
        </div>
      ) : (
        <p className="text-sm text-muted-foreground">
          Baseline 按生产参数原样合成，<strong>不消费 Delivery Profile</strong>
          ——下方情绪/语速/停顿等控制只对 Controlled 生效。
        </p>
      )}
      <div className="flex flex-wrap gap-2.5">
        <Button variant="outline" busy={isPreviewing} disabled={!voice} onClick={onPreview}>
          预览实际请求
        </Button>
        <Button once disabled={!voice} onClick={onAdd}>
          <Plus aria-hidden />
          加入生成计划
        </Button>
      </div>
    </div>
  );
}
