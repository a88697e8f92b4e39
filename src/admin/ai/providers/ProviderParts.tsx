/*
 * Holds the pieces that provider cards and add forms are built from: head, credential badge,
 * capability choice, delete button, add form, and the hooks and helpers behind them. The hooks
 * keep their state in whichever component calls them, which then passes it down, so a card can see
 * unsaved input that a child displays. Writes go through useAction with the shared failure text.
 * The capability draft is tied to the stored set it began from and is dropped once that set
 * changes.
 */
import { useState, type FormEvent, type ReactNode } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { PillButton } from "@/admin/kit/TogglePill";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "@/ui/doublePress";
import { SectionHead } from "@/ui/SectionHead";
import {
  capabilitiesWrite,
  providerDeletion,
  providerName,
  type AIProvider,
  type ProviderConnectionTestResult,
  type ProviderFields,
} from "../api/providers";
import { PROVIDER_CAPABILITIES, sameCapabilitySet } from "./providerKinds";

export const failed = errorFirst("操作失败");

interface ProviderHeadProps {
  provider: AIProvider;
  /** Chips behind the name. */
  chips: ReactNode;
  /** The switch and the addresses of a card are saved one after the other. */
  saving: ReturnType<typeof useAction<ProviderFields, unknown>>;
}

/** Name, key and switch of a provider. */
export function ProviderHead({ provider, chips, saving }: ProviderHeadProps) {
  // A missing flag counts as off, which also keeps the checkbox controlled from the first render.
  const { provider_key, enabled = false } = provider;
  return (
    <SectionHead
      title={
        <>
          {providerName(provider)}
          <Badge variant="outline" className="font-mono">
            {provider_key}
          </Badge>
          {chips}
        </>
      }
      actions={
        <Checkbox
          label="启用"
          className="shrink-0"
          checked={enabled}
          disabled={saving.busy}
          // Whoever presses everything twice would have it back where it was.
          onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
          onCheckedChange={(isOn) => saving.run({ provider_key, enabled: isOn })}
        />
      }
    />
  );
}

export function CredentialBadge({ credential_state, masked_api_key }: AIProvider) {
  if (credential_state === "configured") {
    return <Badge variant="success">{`已配置 ${masked_api_key ?? ""}`}</Badge>;
  }
  // The badge asks for the key to be saved again, so this state must not fall through to the plain
  // "not configured" one below.
  if (credential_state === "migration_required") {
    return <Badge variant="warning">需迁移：请重新保存 API Key</Badge>;
  }
  return <Badge variant="outline">未配置</Badge>;
}

/** The stored capabilities and the choice among them; a newly stored set begins it anew. */
export function useCapabilities({ provider_key, capabilities }: AIProvider) {
  const stored = capabilities ?? [];
  // Sorted before joining, so the order in which the backend lists them does not matter: ["tts",
  // "stt"] and ["stt", "tts"] both give "stt,tts". Only a real change of the set resets the draft.
  const storedSet = stored.toSorted().join();
  const [draft, setDraft] = useState({ storedSet, chosen: stored });
  // Forgotten, and not only out of sight: the same set may be stored again.
  if (draft.storedSet !== storedSet) setDraft({ storedSet, chosen: stored });
  // The state set above only arrives with the next render, so this pass must not use the outdated
  // choice.
  const chosen = draft.storedSet === storedSet ? draft.chosen : stored;
  return {
    provider_key,
    chosen,
    isDirty: !sameCapabilitySet(chosen, stored),
    // Writes the current storedSet along with the choice; with any other value the next render
    // would discard the toggle. A capability already chosen is taken out, so none is added twice.
    toggle: (capability: string) =>
      setDraft({
        storedSet,
        chosen: chosen.includes(capability)
          ? chosen.filter((other) => other !== capability)
          : [...chosen, capability],
      }),
  };
}

interface CapabilityChoiceProps {
  label: string;
  capabilities: ReturnType<typeof useCapabilities>;
  onDone?: () => void;
}

export function CapabilityChoice({ label, capabilities, onDone }: CapabilityChoiceProps) {
  const { provider_key, chosen, isDirty, toggle } = capabilities;
  // Sends the whole chosen list, which may be empty, and not the difference from the stored one.
  // Nothing is reset here: isDirty turns false once the provider prop carries the new set.
  const saving = useAction(capabilitiesWrite, {
    done: "能力已保存",
    failed,
    onDone: () => onDone?.(),
  });
  return (
    <div className="space-y-2">
      <p className="text-sm font-medium">{label}</p>
      <div className="flex flex-wrap items-center gap-2">
        {PROVIDER_CAPABILITIES.map((capability) => (
          <PillButton
            key={capability.value}
            on={chosen.includes(capability.value)}
            onClick={() => toggle(capability.value)}
          >
            {capability.label}
          </PillButton>
        ))}
        <Button
          variant="outline"
          size="sm"
          busy={saving.busy}
          disabled={!isDirty}
          onClick={() => saving.run({ provider_key, capabilities: chosen })}
        >
          保存能力
        </Button>
      </div>
    </div>
  );
}

/** Built-in providers stay. */
export function DeleteProviderButton({ provider }: { provider: AIProvider }) {
  const { provider_key, is_builtin } = provider;
  const deletion = useAction(providerDeletion, { done: "Provider 已删除", failed });
  // Stands below useAction because hooks must run in the same order on every render, even for a
  // provider that gets no button.
  if (is_builtin) return null;
  // A declined question ends the expression before the deletion is run.
  const ask = () =>
    window.confirm(`确认删除 Provider「${providerName(provider)}」及其凭证？`) &&
    deletion.run(provider_key);
  return (
    <Button
      variant="ghost"
      size="sm"
      className="text-destructive"
      busy={deletion.busy}
      onClick={ask}
    >
      删除 Provider
    </Button>
  );
}

/** Tells what a connection test has brought: for `done`. */
export const tellTest =
  (passed: string) =>
  ({ ok, normalized_error_code }: ProviderConnectionTestResult) => {
    if (ok) return passed;
    // The request itself went through and only its result is negative, so `failed` does not cover
    // this case; the error is told here and null is returned in place of a success text.
    void say("error", `连接测试失败：${normalized_error_code || "未知"}`);
    return null;
  };

/** Added under a taken key, a provider of another kind would get the credential that is stored there. */
export function refuseTakenKey(
  providers: readonly AIProvider[],
  typed: string,
  adapter: string,
): boolean {
  // Compared in trimmed lower case: " Main " is looked up as "main". Stored keys are taken as they
  // are.
  const key = typed.trim().toLowerCase();
  // The same key with the same adapter is let through. If "main" is stored for gemini, adding
  // "main" as speechify is refused, but adding it as gemini is not.
  const isTaken = providers.some(
    (provider) => provider.provider_key === key && provider.adapter !== adapter,
  );
  if (isTaken) void say("error", `标识 ${key} 已被另一个 Provider 使用，请换一个标识`);
  // True means the user has been told and the caller should stop before writing.
  return isTaken;
}

interface AddFormProps {
  title: string;
  /**
   * Judged by the caller, which owns the fields passed as children; false disables the submit
   * button.
   */
  isComplete: boolean;
  busy: boolean;
  onAdd: () => void;
  children: ReactNode;
  note?: ReactNode;
}

export function AddForm({ title, isComplete, busy, onAdd, children, note }: AddFormProps) {
  const add = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    onAdd();
  };
  return (
    <form onSubmit={add} className="space-y-4 rounded-2xl border border-dashed border-input p-5">
      <SectionHead title={title} />
      <div className="grid gap-4 md:grid-cols-2">{children}</div>
      {note && <p className="text-sm text-muted-foreground">{note}</p>}
      <Button type="submit" busy={busy} disabled={!isComplete}>
        添加
      </Button>
    </form>
  );
}

/** A typed secret. It leaves the page's memory once it has been sent. */
export function useSecret() {
  const [secret, setSecret] = useState("");
  return { secret, setSecret, forgetSecret: () => setSecret("") };
}
