/*
 * Puts the list of mail templates beside an editor and keeps the choice between them. A click
 * stores the template, remounts the editor and rereads the list; the editor then gets the list's
 * version of it, or the stored one if the list has none. Adding a template is the same path with
 * null. The address for test mails is held here, above the editor, so it outlives each remount.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { memo, useCallback, useState } from "react";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner, Spinner } from "@/ui/Spinner";
import { emailTemplatesQuery } from "../api/adminEmail";
import type { EmailTemplate } from "../api/readEmail";
import { BESIDE_COLUMN } from "../besideColumn";
import { EmailActionUnavailableAlert } from "../EmailActionUnavailableAlert";
import { TemplateEditor } from "./TemplateEditor";

interface TemplateListProps {
  /** Undefined until they are known: only then may there be none. */
  templates: readonly EmailTemplate[] | undefined;
  /**
   * Separate from templates being undefined, which is also the case after a failed load; then no
   * spinner should turn.
   */
  isPending: boolean;
  /**
   * Undefined while a new template is written, so that no entry is marked.
   */
  selected: string | undefined;
  /**
   * Must keep its identity between renders, or memo would redraw the list on every render of the
   * tab.
   */
  onSelect: (template: EmailTemplate) => void;
}

/** A hundred entries, which typing in the editor beside them does not concern. */
const TemplateList = memo(({ templates, isPending, selected, onSelect }: TemplateListProps) => {
  // The count and the "none yet" text both depend on templates being known, so a failed load is
  // not shown as an empty list. Marking goes by identity rather than by object, and so survives a
  // reread that brings new objects.
  return (
    <section className={cn(BESIDE_COLUMN, "space-y-3")}>
      <SectionHead title="模板列表" actions={templates && <Badge>{templates.length}</Badge>} />
      {isPending && <Spinner />}
      {templates?.length === 0 && (
        <p className="text-sm text-muted-foreground">暂无 Template；可以直接创建第一个模板。</p>
      )}
      <ul className="space-y-2 max-lg:max-h-[40dvh] max-lg:overflow-y-auto">
        {templates?.map((template) => (
          <li key={template.identity}>
            <button
              type="button"
              aria-current={template.identity === selected}
              onClick={() => onSelect(template)}
              className={cn(
                "w-full rounded-lg border border-border bg-card p-3 text-left hover:bg-accent/50",
                template.identity === selected && "border-primary bg-primary/6",
              )}
            >
              <span className="flex items-start justify-between gap-2">
                <span className="min-w-0 font-medium wrap-anywhere">{template.title}</span>
                <Badge variant={template.enabled ? "success" : "outline"}>
                  {template.enabled ? "Enabled" : "Disabled"}
                </Badge>
              </span>
              <span className="block font-mono text-xs wrap-anywhere text-muted-foreground">
                {template.identity || "未命名 key"}
              </span>
              <span className="block text-xs text-muted-foreground">
                {`${template.category} · v${template.version}`}
              </span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
});

export function EmailTemplatesTab() {
  const list = useQuery({ ...emailTemplatesQuery(), ...SAVED_WHOLE });
  // isFetched turns true after the first attempt, whether it succeeded or failed, and stays so.
  // The full-page spinner therefore appears only once, and a new template can be written even when
  // the list could not be loaded.
  const { data: templates, isPending, isFetched, error, refetch } = list;
  // The template as it was picked or last saved; null means a new one.
  const [chosen, setChosen] = useState<EmailTemplate | null>(null);
  const [testAddress, setTestAddress] = useState("");
  // Each choice begins with new test values, also the choice of the same template.
  const [turn, setTurn] = useState(0);
  // Stable because React Query keeps refetch the same between renders, which is what lets the
  // memoized list skip its redraw.
  const select = useCallback(
    (next: EmailTemplate | null) => {
      // React batches both updates, so the editor remounts once, already with the new choice.
      // Counting up from the last value makes the key differ even when the same template is chosen
      // again.
      setChosen(next);
      setTurn((last) => last + 1);
      // The list may be hours old, and a save sends the whole template.
      if (next) void refetch();
    },
    [refetch],
  );
  // The reread version wins over the copy that was clicked: if version 3 was chosen and the list
  // now holds version 4, the editor gets 4. The copy serves while the list lacks that identity,
  // such as right after a first save. With nothing chosen the result is null.
  const template = templates?.find(({ identity }) => identity === chosen?.identity) ?? chosen;

  // Saving goes to setChosen and not to select, so the turn stays the same and the editor keeps
  // its state, test values included. Only choosing an entry or starting a new template replaces
  // the editor.
  return (
    <div className="space-y-5">
      <SectionHead
        title="Email Templates"
        description="集中管理 Subject、HTML、Plain Text 和变量；Preview 使用隔离 iframe，避免后台预览执行模板脚本。"
        actions={
          <Button onClick={() => select(null)}>
            <Plus aria-hidden />
            新增 Template
          </Button>
        }
      />
      <Alert title="Template 预览怎么用">
        ① 编辑 HTML Body 源码；② 在下方“测试变量”填写 JSON；③ 点击“生成可视化预览”；④
        在右侧大窗口查看最终邮件外观。Preview 只渲染，不会发送邮件。
      </Alert>
      {/* Read again after a failure, the list must not take the editor away. */}
      {!isFetched ? (
        <PageSpinner label="正在读取 Templates…" className="min-h-60" />
      ) : (
        <>
          {error && (
            <EmailActionUnavailableAlert action="listTemplates" error={error} onRetry={refetch} />
          )}
          <div className="grid items-start gap-6 lg:grid-cols-[16rem_minmax(0,1fr)] xl:grid-cols-[18rem_minmax(0,1fr)]">
            <TemplateList
              {...{ templates, isPending }}
              selected={template?.identity}
              onSelect={select}
            />
            <TemplateEditor
              key={turn}
              template={template}
              onSaved={setChosen}
              onNew={() => select(null)}
              testAddress={testAddress}
              onTestAddress={setTestAddress}
            />
          </div>
        </>
      )}
    </div>
  );
}
