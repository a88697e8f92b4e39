/*
 * Edits an existing mail provider, or creates one when no provider is given. The record is turned
 * into form text by toForm, edited as a draft, and turned back into typed fields by toFields on
 * submit. The API key goes one way only: it starts empty, and a blank one is left out of an
 * update. While saving, the fields are locked, and the editor closes through the action's
 * onReread.
 */
import type { FormEvent } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { readNumber } from "@/admin/kit/readNumber";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { useKeptFocus } from "@/ui/useKeptFocus";
import {
  providerCreation,
  providerWrite,
  type EmailProvider,
  type ProviderFields,
} from "../api/adminEmail";

const SMTP2GO_API_BASE_URL = "https://api.smtp2go.com/v3";
/**
 * Serves in both directions: for a record without a priority, and for a priority field that cannot
 * be read as a number.
 */
const DEFAULT_PRIORITY = 100;

/**
 * Every field gets a defined value, so the inputs are controlled from the start. Using ?? keeps a
 * priority of 0 and an empty base URL as they are; only null or undefined take the default. The
 * key is always "", even where a credential is configured.
 */
const toForm = (provider: EmailProvider | undefined) => ({
  provider_key: provider?.provider_key ?? "",
  display_name: provider?.display_name ?? "",
  sender_email: provider?.sender_email ?? "",
  sender_name: provider?.sender_name ?? "",
  api_base_url: provider?.api_base_url ?? SMTP2GO_API_BASE_URL,
  priority: String(provider?.priority ?? DEFAULT_PRIORITY),
  api_key: "",
  enabled: provider?.enabled === true,
});
type ProviderForm = ReturnType<typeof toForm>;

/**
 * Takes api_key and priority out of the form first, so that the spread carries neither the raw
 * priority text nor an empty key. "20" is sent as 20, an emptied field as 100, and a key of spaces
 * counts as none.
 */
function toFields({ api_key, priority, ...form }: ProviderForm): ProviderFields {
  const key = api_key.trim();
  return {
    ...form,
    // 0 would make it the first choice for all mail.
    priority: readNumber(priority) ?? DEFAULT_PRIORITY,
    ...(key && { api_key: key }),
  };
}

interface EmailProviderEditorProps {
  /** None: a new one. */
  provider?: EmailProvider;
  /**
   * Also called by the cancel and clear buttons, so the caller must unmount the editor here for
   * the typed values to go.
   */
  onClose: () => void;
}

export function EmailProviderEditor({ provider, onClose }: EmailProviderEditorProps) {
  // What was not changed here follows the record: it may have been switched off since.
  const { value: form, change } = useDraft(toForm(provider));
  // The presence of a provider picks the action and its message. It must not change during the
  // life of one editor, as submit and the key field rely on it too.
  const save = useAction(provider ? providerWrite : providerCreation, {
    done: provider ? "Provider 已保存" : "已添加 Email Provider",
    failed: messageFirst("操作失败"),
    onReread: onClose,
  });
  // Saving disables the fieldset, and a disabled field cannot hold the focus. For that reason
  // keepFocus is called in submit before the save starts, while the field is still enabled.
  const keepFocus = useKeptFocus(save.busy);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    keepFocus();
    // A creation always carries api_key, if only as "". The default stands before the spread, so a
    // typed key wins. An update without a typed key has no such property, in line with the
    // placeholder that says blank leaves it unchanged.
    save.run(provider ? toFields(form) : { api_key: "", ...toFields(form) });
  };
  const input = textFieldsOf(form, change);
  // The key is not required, so a provider can be stored before its credential is known.
  const isComplete = form.provider_key && form.display_name && form.sender_email;

  // The provider key is fixed once the record exists, because the other actions address the record
  // by it. The provider type is display only: its select is disabled and its value is not part of
  // the form. Limits such as the priority's range of 0 to 10000 are checked by the browser at
  // submit.
  return (
    <Card>
      <CardContent>
        <form onSubmit={submit} className="space-y-4">
          <SectionHead
            title={
              provider ? `编辑 ${provider.display_name || provider.provider_key}` : "新增 Provider"
            }
            actions={
              provider && (
                <Button variant="ghost" size="sm" onClick={onClose}>
                  取消
                </Button>
              )
            }
          />
          {/* What is typed while it saves would be lost when the editor closes. */}
          <fieldset disabled={save.busy} className="min-w-0 space-y-4">
            <div className="grid gap-4 md:grid-cols-2">
              {input("provider_key", "Provider Key", {
                placeholder: "smtp2go_primary",
                disabled: provider !== undefined,
              })}
              {input("display_name", "显示名称", { placeholder: "SMTP2GO 主发送" })}
              <Field label="Provider Type">
                <Select
                  disabled
                  options={[{ value: "smtp2go", label: "SMTP2GO" }]}
                  value="smtp2go"
                  onValueChange={() => {}}
                />
              </Field>
              {input("sender_email", "Sender Email", {
                type: "email",
                placeholder: "no-reply@example.com",
              })}
              {input("sender_name", "Sender Name", { placeholder: "QuillMere" })}
              {input("api_base_url", "API Base URL", {
                type: "url",
                placeholder: SMTP2GO_API_BASE_URL,
              })}
              {input("priority", "Priority（数值越小越优先）", {
                type: "number",
                min: 0,
                max: 10_000,
                step: 1,
              })}
              {input("api_key", "API Key（只写入，不回显）", {
                type: "password",
                autoComplete: "new-password",
                placeholder: provider?.credential_configured
                  ? "已配置；留空保持不变"
                  : "输入 SMTP2GO API Key",
              })}
            </div>
            <Checkbox
              label="创建/保存后启用为全局发送 Provider"
              checked={form.enabled}
              onCheckedChange={(enabled) => change({ enabled })}
            />
          </fieldset>
          <div className="flex justify-end gap-2.5">
            {!provider && (
              <Button variant="outline" onClick={onClose}>
                清空
              </Button>
            )}
            <Button type="submit" busy={save.busy} disabled={!isComplete}>
              保存
            </Button>
          </div>
        </form>
      </CardContent>
    </Card>
  );
}
