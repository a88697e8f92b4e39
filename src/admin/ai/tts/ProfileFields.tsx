/*
 * Provides the input fields for a voice profile: speed, pinned provider and one voice per
 * provider. Each is controlled, holds no value of its own and reports edits as strings, so parsing
 * and checking are left to the form that uses it.
 */
import { useId } from "react";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { TTS_PROVIDERS } from "./routes";

/** Voices of the company's own interface. */
const OPENAI_VOICE_SUGGESTIONS = [
  "alloy",
  "ash",
  "ballad",
  "coral",
  "echo",
  "fable",
  "nova",
  "onyx",
  "sage",
  "shimmer",
  "verse",
];

export interface VoiceProvider {
  id: string;
  label: string;
}

interface SpeedFieldProps {
  /**
   * Accepts a stored number as well as the string being typed, while onChange gives back strings
   * alone. The caller converts before sending.
   */
  value: string | number | null | undefined;
  onChange: (speed: string) => void;
}

/**
 * A missing value becomes "", which keeps the input controlled; undefined would make React treat
 * it as uncontrolled. The bounds of 0.25 to 2 limit the arrows and the browser's validation, but
 * other numbers can still be typed and reach onChange.
 */
export function SpeedField({ value, onChange }: SpeedFieldProps) {
  return (
    <Field label="语速">
      <Input
        type="number"
        min={0.25}
        max={2}
        step={0.05}
        value={value ?? ""}
        onChange={({ target }) => onChange(target.value)}
      />
    </Field>
  );
}

interface PinnedProviderFieldProps {
  value: string;
  /** What an empty choice is called. */
  none: string;
  onChange: (provider: string) => void;
}

/** One that all audio of a profile comes from, whatever the route says. */
export function PinnedProviderField({ value, none, onChange }: PinnedProviderFieldProps) {
  // The empty choice comes first and stands for no pinning. The entry base44 is taken out of the
  // shared provider list, so it cannot be pinned here.
  return (
    <Field label="钉住供应商">
      <Select
        title="钉住后，该档案只走这一家，不再故障转移（合成失败就是失败）。适合对话角色——中途换供应商等于换了个说话人。留空＝跟随用途的链路。"
        options={[
          { value: "", label: none },
          ...TTS_PROVIDERS.filter((provider) => provider.value !== "base44"),
        ]}
        value={value}
        onValueChange={onChange}
      />
    </Field>
  );
}

interface VoiceFieldProps {
  provider: VoiceProvider;
  placeholder?: string;
  value: string;
  onChange: (voice: string) => void;
}

export function VoiceField({ provider, placeholder, value, onChange }: VoiceFieldProps) {
  // A fresh id for each field, since an input finds its datalist by id and several such fields may
  // be on one page. The hook is called for all providers, as hooks must not depend on a condition.
  const listId = useId();
  // Just this provider gets the list of suggestions. They are no restriction: any other name of up
  // to 200 characters can be typed.
  const isOwn = provider.id === "direct_openai";
  return (
    <Field label={provider.label}>
      <Input
        autoComplete="off"
        maxLength={200}
        placeholder={placeholder}
        list={isOwn ? listId : undefined}
        value={value}
        onChange={({ target }) => onChange(target.value)}
      />
      {isOwn && (
        <datalist id={listId}>
          {OPENAI_VOICE_SUGGESTIONS.map((voice) => (
            <option key={voice} value={voice}>
              {voice}
            </option>
          ))}
        </datalist>
      )}
    </Field>
  );
}
