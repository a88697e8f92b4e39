import { useRef, useState, type FormEvent } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { SandboxedHtml } from "@/admin/kit/SandboxedHtml";
import { textFieldsOf } from "@/admin/kit/TextField";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";
import { useDraft } from "@/ui/useDraft";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import {
  templatePreview,
  templateTest,
  templateWrite,
  type TemplateTarget,
} from "../api/adminEmail";
import type { EmailTemplate, TemplatePreview } from "../api/readEmail";
import { inBrackets } from "../inBrackets";
import {
  EMAIL_TEMPLATE_DEFAULTS,
  emailTemplateFormToPayload,
  emailTemplateToForm,
  type TemplateForm,
} from "./templateForm";
import { buildSampleTemplateVariables, parseJsonObjectText } from "./templateVariables";
import { TestVariables } from "./TestVariables";
import { wrapEmailPreviewHtml } from "./wrapEmailPreviewHtml";

interface TemplateEditorProps {
  /** Null: a new one. */
  template: EmailTemplate | null;
  onSaved: (template: EmailTemplate) => void;
  onNew: () => void;
  /** Stays the same from one template to the next. */
  testAddress: string;
  onTestAddress: (address: string) => void;
}

export function TemplateEditor(props: TemplateEditorProps) {
  const { template, onSaved, onNew, testAddress, onTestAddress } = props;
  // What was not changed here follows the record: a colleague may work on its text meanwhile.
  const draft = useDraft(template ? emailTemplateToForm(template) : EMAIL_TEMPLATE_DEFAULTS);
  const { value: form, change: onChange } = draft;
  useLeaveGuard(draft.isDirty, "Template 有未保存修改，确认离开吗？");
  const sent = useRef(form);
  const [values, setValues] = useState(() => buildSampleTemplateVariables(form.variables));
  const [preview, setPreview] = useState<TemplatePreview | null>(null);
  const saving = useAction(templateWrite, {
    done: (_saved, { ref }) => (ref ? "Template 已更新" : "Template 已创建"),
    failed: messageFirst("Template 保存失败"),
    onDone: (saved) => {
      draft.markSaved(sent.current);
      onSaved(saved);
    },
  });
  const rendering = useAction(templatePreview, {
    done: "Preview 已生成",
    failed: messageFirst("Template Preview 失败"),
    onDone: setPreview,
  });
  const test = useAction(templateTest, {
    done: (messageId) => `Template 测试发送成功${inBrackets(messageId)}`,
    failed: messageFirst("Template Test Send 失败"),
  });
  const isBusy = saving.busy || rendering.busy || test.busy;

  const save = (event: FormEvent) => {
    event.preventDefault();
    const fields = emailTemplateFormToPayload(form);
    if (!fields.template_key || !fields.display_name || !fields.subject) {
      return void say("error", "请填写 Template Key、显示名称和 Subject");
    }
    sent.current = form;
    return saving.run({ ref: template?.ref ?? null, fields });
  };

  /** What a preview or a test is of, and its values; null once the reason against it has been said. */
  const prepare = () => {
    const variables = parseJsonObjectText(values);
    const target: TemplateTarget | null = template
      ? template.ref
      : { template: emailTemplateFormToPayload(form) };
    if (variables && target) return { target, variables };
    void say("error", variables ? "请先选择或保存一个 Template" : "测试变量必须是 JSON 对象");
    return null;
  };
  const render = () => {
    const prepared = prepare();
    if (prepared) rendering.run(prepared);
  };
  const sendTest = () => {
    const recipient_email = testAddress.trim();
    if (!recipient_email) return void say("error", "请输入测试收件地址");
    const prepared = prepare();
    return prepared && test.run({ ...prepared, recipient_email });
  };

  const input = textFieldsOf(form, onChange);
  const source = (field: keyof Omit<TemplateForm, "enabled">, label: string, example: string) => (
    <Field label={label}>
      <Textarea
        rows={5}
        spellCheck={false}
        className="font-mono text-sm"
        placeholder={example}
        value={form[field]}
        onChange={({ target }) => onChange({ [field]: target.value })}
      />
    </Field>
  );

  return (
    <div className="min-w-0 space-y-5">
      <form onSubmit={save} className="min-w-0 space-y-4">
        <SectionHead
          title={template ? `编辑 ${template.identity}` : "Template 编辑器"}
          actions={
            template && (
              <Button variant="outline" size="sm" onClick={onNew}>
                新建模式
              </Button>
            )
          }
        />
        <div className="grid gap-4 md:grid-cols-3">
          {input("template_key", "Internal Key", {
            placeholder: "email_verification",
            disabled: template !== null || saving.busy,
          })}
          {input("display_name", "Display Name", { placeholder: "邮箱验证" })}
          {input("category", "Category", { placeholder: "transactional" })}
        </div>
        <Checkbox
          label="启用 Template"
          checked={form.enabled}
          onCheckedChange={(enabled) => onChange({ enabled })}
        />
        {input("subject", "Subject", { placeholder: "验证您的 {{user_name}} 邮箱" })}
        {source("html_body", "HTML Body（源码）", "<h1>...</h1>")}
        <figure className="space-y-2">
          <p className="flex items-center gap-2 text-sm font-medium">
            HTML Body（可视化预览）
            <Badge variant={preview?.html ? "success" : "outline"}>
              {preview?.html ? "已生成" : "待生成"}
            </Badge>
          </p>
          {preview?.html ? (
            <SandboxedHtml
              title="Template HTML visual preview"
              html={wrapEmailPreviewHtml(preview.html)}
            />
          ) : (
            <p className="rounded-lg border border-dashed border-input px-4 py-10 text-center text-sm text-muted-foreground">
              请先在下方填写测试变量，再点击“生成可视化预览”。
            </p>
          )}
          <figcaption className="text-xs text-muted-foreground">
            按邮件阅读宽度显示渲染后的 HTML
          </figcaption>
        </figure>
        {source("text_body", "Plain-text Body", "您好，{{user_name}}…")}
        {source(
          "variables",
          "Template Variables（逗号/换行或 JSON）",
          'verifyUrl, expiryHours 或 [{"key":"verifyUrl","required":true}]',
        )}
        <Button type="submit" busy={saving.busy} disabled={isBusy}>
          {saveLabel(saving.busy, template !== null)}
        </Button>
      </form>
      <TestVariables
        declaration={form.variables}
        values={values}
        onValues={setValues}
        disabled={isBusy}
        address={testAddress}
        onAddress={onTestAddress}
        isSending={test.busy}
        onSend={sendTest}
        isRendering={rendering.busy}
        onRender={render}
      />
      <Card>
        <CardContent className="space-y-3">
          <SectionHead title="渲染结果" />
          {preview ? (
            <dl className="space-y-3 text-sm">
              <dt className="text-xs text-muted-foreground">Subject</dt>
              <dd className="font-medium">{preview.subject || "—"}</dd>
              <dt className="text-xs text-muted-foreground">Plain Text</dt>
              <dd className="whitespace-pre-wrap">{preview.text || "—"}</dd>
            </dl>
          ) : (
            <p className="text-sm text-muted-foreground">填写正确变量后点击 Preview</p>
          )}
        </CardContent>
      </Card>
    </div>
  );
}

function saveLabel(isSaving: boolean, isStored: boolean): string {
  if (isSaving) return "保存中…";
  return isStored ? "保存修改" : "创建 Template";
}
