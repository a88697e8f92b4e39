/*
 * Edits a role's prompt of one type and saves each change as a new version. The draft starts from
 * the enabled version; typing and the variable buttons both change it through one function, which
 * also discards the preview. Preview and save are separate requests, and each compares or marks
 * the text it was sent with, because the draft may have moved on by the time the reply arrives.
 * Whether the draft is dirty is passed up to the parent.
 */
import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { Textarea } from "@/ui/Textarea";
import { useDraft } from "@/ui/useDraft";
import {
  promptPreview,
  promptVariablesQuery,
  promptWrite,
  type VoiceRolePrompt,
} from "../api/voiceRoles";

interface RolePromptEditorProps {
  profileId: string;
  promptType: string;
  /** All versions of all types. */
  prompts: readonly VoiceRolePrompt[];
  /** Told whether there is something that has not been saved. */
  onDirty: (isDirty: boolean) => void;
}

export function RolePromptEditor(props: RolePromptEditorProps) {
  const { profileId, promptType, prompts, onDirty } = props;
  // The parent passes prompts of all types, so this filter keeps another type's versions out of
  // the history count and the search for the active one.
  const versions = prompts.filter(({ prompt_type }) => prompt_type === promptType);
  // The first enabled version counts. With none the draft starts empty and the header says "未设置",
  // even if disabled versions exist.
  const active = versions.find(({ enabled }) => enabled === true);
  const draft = useDraft({ text: active?.prompt_text ?? "" });
  const { text } = draft.value;
  const { isDirty } = draft;
  // Reported from an effect, because setting the parent's state during this render is not allowed.
  // onDirty should keep its identity between renders, as the parent's state setter does; a new
  // function each time would run the effect again after every render.
  useEffect(() => onDirty(isDirty), [isDirty, onDirty]);
  // Null hides the preview panel. An empty rendering still opens it, since the object is what
  // counts and not its text.
  const [preview, setPreview] = useState<{ text: string; tokens: number } | null>(null);
  const { data: variables = [] } = useQuery(promptVariablesQuery());
  const rendering = useAction(promptPreview, {
    failed: errorFirst("预览失败"),
    onDone: ({ rendered, estimated_tokens }, sent) => {
      // What has been typed since is not what was rendered.
      if (sent.promptText === text)
        setPreview({ text: rendered ?? "", tokens: estimated_tokens ?? 0 });
    },
  });
  const saving = useAction(promptWrite, {
    // A reply without a version number gets the plain message instead of one with a gap in it.
    done: ({ version }) => (version ? `已保存为第 ${version} 版` : "已保存"),
    failed: errorFirst("保存失败"),
    // Uses the text from the request, so edits made while saving still count as unsaved and keep
    // the question on leaving in place.
    onDone: (_reply, { promptText }) => draft.markSaved({ text: promptText }),
  });
  // Every change by hand has to go through here, or a preview would stay on screen next to a text
  // it was not rendered from. A variable button drops trailing space and adds a line: "Hi  " with
  // the variable x becomes "Hi", a line break and "{{x}}".
  const edit = (next: string) => {
    draft.change({ text: next });
    setPreview(null);
  };
  // Names the version in force, with a dash if it has no number. The header adds the history count
  // from two versions up, and that count includes the active one.
  const state = active ? `第 ${active.version ?? "—"} 版生效` : "未设置";

  return (
    <Card>
      <CardContent className="space-y-4">
        <p className="flex justify-between gap-4 text-sm">
          <strong>{promptType === "system" ? "Prompt" : promptType}</strong>
          <span className="text-muted-foreground">
            {state + (versions.length > 1 ? ` · 历史 ${versions.length} 版` : "")}
          </span>
        </p>
        <p className="text-sm text-muted-foreground">
          排布建议：越稳定的内容放越上面（人设、背景、规则），越常改动的放越下面（变量、近期指令）——开头稳定可命中模型缓存，更快也更省。
        </p>
        <Textarea
          rows={12}
          aria-label="Prompt"
          value={text}
          onChange={({ target }) => edit(target.value)}
        />
        {variables.length > 0 && (
          <div className="space-y-2 text-sm">
            <p className="text-muted-foreground">
              可用变量（点击插入到末尾；建议放在 prompt 末尾，人设正文保持稳定可缓存）：
            </p>
            <div className="flex flex-wrap gap-2">
              {variables.map(({ name, label, description, implemented }) => (
                <button
                  key={name}
                  type="button"
                  title={[label, description].filter(Boolean).join("：")}
                  onClick={() => edit(`${text.trimEnd()}\n{{${name}}}`)}
                  className={cn(
                    "touch-target rounded-full border px-2.5 py-0.5 font-mono text-xs",
                    implemented === false
                      ? "border-dashed border-input text-muted-foreground"
                      : "border-primary/40 bg-primary/8 text-primary",
                  )}
                >
                  {`{{${name}}}${implemented === false ? "（预留）" : ""}`}
                </button>
              ))}
            </div>
          </div>
        )}
        {preview && (
          <div className="rounded-xl border border-border p-3 text-sm">
            <p className="flex items-center justify-between gap-3 text-muted-foreground">
              {`预览（用你自己账号的数据渲染） · 预计 ${preview.tokens} tokens`}
              <Button variant="ghost" size="sm" onClick={() => setPreview(null)}>
                关闭
              </Button>
            </p>
            <pre className="max-h-72 overflow-auto font-sans whitespace-pre-wrap">
              {preview.text}
            </pre>
          </div>
        )}
        <div className="flex flex-wrap items-center justify-end gap-2.5">
          <span className="mr-auto text-xs text-muted-foreground">
            保存会新建一个版本，旧版保留但停用
          </span>
          {text.includes("{{") && (
            <Button
              variant="outline"
              busy={rendering.busy}
              onClick={() => rendering.run({ promptText: text, profileId })}
            >
              预览变量
            </Button>
          )}
          <Button
            once
            busy={saving.busy}
            disabled={!text.trim()}
            onClick={() => saving.run({ profileId, promptType, promptText: text })}
          >
            保存新版本
          </Button>
        </div>
      </CardContent>
    </Card>
  );
}
