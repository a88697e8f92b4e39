/*
 * Draws one voice profile as a form: speed, version, pinned provider and a voice for each
 * provider. Each field reports its change to the parent, which holds the draft and passes the
 * merged profile back in. Saving goes through the form's submit, where unlessBadInput stands
 * before onSave.
 */
import { TextField } from "@/admin/kit/TextField";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { Button } from "@/ui/Button";
import type { VoiceProfileFields } from "../api/ttsRouting";
import { PinnedProviderField, SpeedField, VoiceField, type VoiceProvider } from "./ProfileFields";
import { providerLabel } from "./routes";

/**
 * Shown as a hint in an empty voice field and never saved. A provider that is not listed gets the
 * Wavenet example.
 */
const VOICE_EXAMPLES = new Map([
  ["direct_openai", "alloy"],
  ["azure_tts", "en-US-JennyNeural"],
]);

interface VoiceProfileRowProps {
  profile: VoiceProfileFields;
  voiceProviders: readonly VoiceProvider[];
  isEdited: boolean;
  /**
   * Shared by all profile rows, so the fields are locked just in the row that is also edited,
   * while every save button is disabled.
   */
  isSaving: boolean;
  /**
   * The parent merges one level deep, so a changed voice has to come with the whole voices map.
   * With { a: "x", b: "y" }, typing "z" for b reports { a: "x", b: "z" }; b alone would drop a.
   */
  onChange: (changes: Partial<VoiceProfileFields>) => void;
  onSave: () => void;
}

/**
 * With noValidate the browser does not hold back a submit with its own messages. The disabled
 * submit button of an unedited row also keeps the Enter key from submitting it.
 */
export function VoiceProfileRow(props: VoiceProfileRowProps) {
  const { profile, voiceProviders, isEdited, isSaving, onChange: change, onSave } = props;
  const { profile_key, speed, generation_version, pinned_provider, voices } = profile;
  return (
    <form
      noValidate
      onSubmit={unlessBadInput(onSave)}
      className="space-y-3 rounded-xl border border-border bg-card p-4"
    >
      <p className="font-mono font-semibold">{profile_key}</p>
      {/* The save may raise the version, which whatever is typed meanwhile would lower again. */}
      <fieldset disabled={isEdited && isSaving} className="grid min-w-0 gap-3 md:grid-cols-3">
        <SpeedField value={speed} onChange={(typed) => change({ speed: typed })} />
        <TextField
          label="Generation Version"
          maxLength={40}
          title="音频缓存身份的一部分。音色/语速/钉住供应商变更时保存会自动 +1；手动填一个新值可强制全量换代（或保持旧值以按住不换）。"
          value={generation_version ?? ""}
          onText={(text) => change({ generation_version: text })}
        />
        <PinnedProviderField
          none="不钉住（跟随链路）"
          value={pinned_provider ?? ""}
          onChange={(provider) => change({ pinned_provider: provider })}
        />
        {voiceProviders.map((provider) => (
          <VoiceField
            key={provider.id}
            provider={provider}
            placeholder={VOICE_EXAMPLES.get(provider.id) ?? "en-US-Wavenet-F"}
            value={voices?.[provider.id] ?? ""}
            onChange={(voice) => change({ voices: { ...voices, [provider.id]: voice } })}
          />
        ))}
      </fieldset>
      {pinned_provider && (
        <p className="text-sm text-warning">
          {`已钉住 ${providerLabel(pinned_provider)}：该档案不再故障转移，这家不可用时音频直接失败。`}
        </p>
      )}
      <Button
        type="submit"
        size="sm"
        variant={isEdited ? "default" : "outline"}
        busy={isEdited && isSaving}
        disabled={!isEdited || isSaving}
      >
        保存
      </Button>
    </form>
  );
}
