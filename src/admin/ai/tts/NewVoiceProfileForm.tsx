/*
 * Collects the settings of a new voice profile and creates it. The fields are held as strings in
 * one state object, checked at each render, and turned into the request on submit. The submit
 * button is enabled only while the check finds no problem, and the form is emptied once the
 * creation is done.
 */
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { voiceProfileWrite } from "../api/ttsRouting";
import { PinnedProviderField, SpeedField, VoiceField, type VoiceProvider } from "./ProfileFields";
import { newProfileProblem } from "./routes";

/**
 * Serves both as the first state and as the reset value, so it must not be changed in place; edits
 * to voices copy the record. The speed is a string because that is what the input gives, and a
 * half-typed number has to survive a render.
 */
const EMPTY = {
  profile_key: "",
  speed: "1.0",
  pinned_provider: "",
  voices: {} as Record<string, string>,
};

interface NewVoiceProfileFormProps {
  /** Keys of the profiles that there are. */
  taken: readonly string[];
  /**
   * Decides which voice fields are shown, and its ids go to the check as well, so the two agree.
   */
  voiceProviders: readonly VoiceProvider[];
}

export function NewVoiceProfileForm({ taken, voiceProviders }: NewVoiceProfileFormProps) {
  const [form, setForm] = useState(EMPTY);
  // Merges one level deep. A change to voices must bring the whole record, or the voices of the
  // other providers would be lost.
  const change = (changes: Partial<typeof EMPTY>) => setForm({ ...form, ...changes });
  const creation = useAction(voiceProfileWrite, {
    done: "声音档案已创建",
    failed: errorFirst("无法创建声音档案"),
    // Runs after the creation and not at submit, so the entries are still there while the request
    // is under way.
    onDone: () => setForm(EMPTY),
  });
  // Null means the form can be sent. A problem without text disables the button silently, and
  // isMistake decides whether the text appears in red or as a muted hint.
  const problem = newProfileProblem(
    form,
    taken,
    voiceProviders.map(({ id }) => id),
  );
  const create = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // The later properties override the spread ones: the key loses its outer spaces and the speed
    // "1.0" becomes the number 1. The pinned provider and the voices go as they are.
    creation.run({
      ...form,
      profile_key: form.profile_key.trim(),
      speed: Number(form.speed),
      generation_version: "v1",
    });
  };
  return (
    <form onSubmit={create} className="space-y-3 rounded-xl border border-dashed border-input p-4">
      <SectionHead title="新建声音档案" />
      <div className="grid gap-3 md:grid-cols-3">
        <TextField
          label="标识"
          maxLength={61}
          isCode
          placeholder="dialogue_male_us"
          value={form.profile_key}
          onText={(text) => change({ profile_key: text })}
        />
        <SpeedField value={form.speed} onChange={(speed) => change({ speed })} />
        <PinnedProviderField
          none="不钉住"
          value={form.pinned_provider}
          onChange={(pinned_provider) => change({ pinned_provider })}
        />
        {voiceProviders.map((provider) => (
          <VoiceField
            key={provider.id}
            provider={provider}
            value={form.voices[provider.id] ?? ""}
            onChange={(voice) => change({ voices: { ...form.voices, [provider.id]: voice } })}
          />
        ))}
      </div>
      <Button type="submit" busy={creation.busy} disabled={problem !== null}>
        创建
      </Button>
      {problem?.text && (
        <p
          className={
            problem.isMistake ? "text-sm text-destructive" : "text-sm text-muted-foreground"
          }
        >
          {problem.text}
        </p>
      )}
    </form>
  );
}
