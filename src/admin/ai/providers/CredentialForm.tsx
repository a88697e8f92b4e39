import type { FormEvent, ReactNode } from "react";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import {
  credentialDeletion,
  credentialWrite,
  providerName,
  type AIProvider,
} from "../api/providers";
import { CredentialBadge, failed, type useSecret } from "./ProviderParts";

interface CredentialFormProps extends ReturnType<typeof useSecret> {
  provider: AIProvider;
  texts: {
    title: string;
    /** What the provider calls its key. */
    name: string;
    /** In the empty field while a key is stored. */
    replacing: string;
    save: string;
    replace: string;
    remove: string;
    /** What else to know before the key is deleted. */
    warning?: string;
  };
  onDone: () => void;
  /** More to do with a stored key. */
  actions?: ReactNode;
  note?: ReactNode;
}

/** Stores, replaces and deletes the key of a provider, which never comes back from the backend. */
export function CredentialForm(props: CredentialFormProps) {
  const { provider, texts, secret, setSecret, forgetSecret, onDone, actions, note } = props;
  const { provider_key, has_api_key } = provider;
  const { title, name, replacing, save, replace, remove, warning = "" } = texts;
  const writing = useAction(credentialWrite, {
    done: `${name} 已更换`,
    failed,
    onDone: () => {
      forgetSecret();
      onDone();
    },
  });
  const deletion = useAction(credentialDeletion, { done: `${name} 已删除`, failed, onDone });
  const submit = (event: FormEvent) => {
    event.preventDefault();
    writing.run({ provider_key, api_key: secret });
  };
  const ask = () =>
    window.confirm(`确认删除 ${providerName(provider)} 的 ${name}？${warning}`) &&
    deletion.run(provider_key);
  return (
    <form onSubmit={submit} className="space-y-2">
      <p className="flex items-center justify-between gap-3 text-sm font-medium">
        {title}
        <CredentialBadge {...provider} />
      </p>
      <div className="flex flex-wrap gap-2.5">
        <Input
          type="password"
          autoComplete="new-password"
          aria-label={`${name}：${provider_key}`}
          className="min-w-52 flex-1"
          // Another key typed during a save would go with the one that was sent.
          readOnly={writing.busy}
          placeholder={has_api_key ? replacing : `输入 ${name}`}
          value={secret}
          onChange={({ target }) => setSecret(target.value)}
        />
        <Button type="submit" variant="outline" busy={writing.busy} disabled={!secret.trim()}>
          {has_api_key ? replace : save}
        </Button>
        {has_api_key && (
          <>
            {actions}
            <Button
              variant="outline"
              className="text-destructive"
              busy={deletion.busy}
              onClick={ask}
            >
              {remove}
            </Button>
          </>
        )}
      </div>
      {note && <p className="text-xs text-muted-foreground">{note}</p>}
    </form>
  );
}
