/*
 * Edits the two prompt texts of a task and sends them on as a new draft, or puts a stored version
 * live. The version list comes from the task and may change at any render, while the chosen
 * version, the texts and the note are local state. Each render compares them to decide whether the
 * editor may move on to the newest version or must keep what is being written. Saving sends the
 * texts; publishing and rolling back send just a version and a note, so unsaved edits call for a
 * confirmation first.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import {
  taskPromptPublication,
  taskPromptRollback,
  taskPromptWrite,
  type AITaskConfig,
} from "../api/tasks";
import { fillPromptPreview } from "./taskModel";

interface PromptTexts {
  system: string;
  user: string;
}
/**
 * Compares by content, since textsOf makes a new object at each call and identity would never
 * match.
 */
const isSame = (a: PromptTexts, b: PromptTexts) => a.system === b.system && a.user === b.user;

export function TaskPromptEditor({ task }: { task: AITaskConfig }) {
  const { task_key, current_prompt_version: current } = task;
  const versions = task.prompt_versions ?? [];
  const find = (version: string | undefined) => versions.find((entry) => entry.version === version);
  // An unknown or missing version gives two empty strings, so a task without versions starts with
  // empty fields and counts as unedited until something is typed.
  const textsOf = (version: string | undefined): PromptTexts => ({
    system: find(version)?.system_prompt ?? "",
    user: find(version)?.user_prompt_template ?? "",
  });
  // Both conditions count: an entry marked published that is not the current version is passed
  // over, and so is a current version with another status.
  const published = versions.find(
    ({ status, version }) => status === "published" && version === current,
  )?.version;
  // The last draft in list order wins. For v1 published, v2 draft and v3 draft this is v3, and the
  // editor opens on it rather than on v1.
  const draft = versions.findLast(({ status }) => status === "draft")?.version;
  const newest = draft ?? published;

  const [chosen, setChosen] = useState(newest);
  const [texts, setTexts] = useState(() => textsOf(newest));
  const [note, setNote] = useState("");
  // A snapshot made when the preview button is pressed. It does not follow later typing, and an
  // empty string hides the block.
  const [preview, setPreview] = useState("");
  const selected = find(chosen);
  const hasNote = note.trim() !== "";
  // Measured against the stored texts of the chosen version at each render, so typing a change and
  // undoing it by hand counts as unedited again.
  const isEdited = !isSame(texts, textsOf(chosen));

  // A key for comparison, never shown. It changes when either part does, for example from "v1
  // undefined" to "v1 v2" when a first draft appears.
  const latest = `${current} ${draft}`;
  // What the editor last started from. It lags behind latest for as long as unsaved work holds the
  // editor back, so the move can still happen at a later render.
  const [begun, setBegun] = useState({ latest, newest });
  // A note or another chosen version counts as work too, even if the texts are as stored.
  const isTouched = isEdited || hasNote || chosen !== begun.newest;
  /** Texts that have been saved, or given up for the version that went live. */
  const [settled, setSettled] = useState<PromptTexts | null>(null);
  /** Those that stood here when a version was sent to go live: what is typed later on stays. */
  const [replaced, setReplaced] = useState<PromptTexts | null>(null);
  // The second half covers texts that equal the latest draft although no success was recorded for
  // them, as when a save was stored but its reply got lost. After a normal save the first half
  // applies: the texts equal settled, the list brings v2, and the editor moves to it. If more was
  // typed in between, neither holds and the typing stays.
  const isSettled =
    (settled && isSame(texts, settled)) || (isEdited && isSame(texts, textsOf(draft)));
  // A new draft or another published version begins anew, unless a colleague's would replace what is
  // being chosen or written here.
  if (latest !== begun.latest && (!isTouched || isSettled)) {
    // State is set during rendering, so React renders again before showing anything. This call
    // ends the repetition, as begun.latest then equals latest. Leaving it out would loop.
    setBegun({ latest, newest });
    setSettled(null);
    setChosen(newest);
    setTexts(textsOf(newest));
    setNote("");
    setPreview("");
  }

  const saving = useAction(taskPromptWrite, {
    done: "Prompt 已保存为新版本",
    failed: errorFirst("Prompt 保存失败"),
    // Taken from the request and not from texts, so the comparison is with what was really sent.
    onDone: (_reply, { prompt }) =>
      setSettled({ system: prompt.system_prompt, user: prompt.user_prompt_template }),
  });
  const publication = useAction(taskPromptPublication, {
    // The reply can arrive without the gate being passed. That case is announced as an error here,
    // and null takes the place of the success message.
    done: ({ isPassed }) => {
      if (isPassed) return "Prompt 已发布；门禁 通过";
      void say("error", "Prompt 已发布；门禁 未通过");
      return null;
    },
    failed: errorFirst("Prompt 发布门禁未通过"),
    onDone: () => setSettled(replaced),
  });
  const rollback = useAction(taskPromptRollback, {
    done: ({ isPassed }) => {
      if (isPassed) return "已复制旧版本并通过门禁发布";
      void say("error", "Prompt 回滚发布失败；门禁 未通过");
      return null;
    },
    failed: errorFirst("Prompt 回滚发布失败"),
    // Uses the texts noted by publish, as the stored version will replace those and nothing typed
    // since.
    onDone: () => setSettled(replaced),
  });
  /** The version goes live as it is stored, and then takes the place of these texts. */
  const publish = (way: typeof publication | typeof rollback) => {
    const question = "编辑器中的修改尚未保存为草稿，不会随该版本发布，并且会丢失。仍要发布吗？";
    // Asked before any state changes, so cancelling leaves the editor just as it was. Unedited
    // texts go ahead without a question.
    if (isEdited && !window.confirm(question)) return;
    setReplaced(texts);
    // The texts are not part of the request. Both buttons that lead here need a selected version,
    // so the empty string merely satisfies the type.
    way.run({ task_key, version: chosen ?? "", change_note: note });
  };
  // One request at a time: any of the three disables the fields and the save, publish and rollback
  // buttons. The preview needs no request and stays available.
  const isBusy = saving.busy || publication.busy || rollback.busy;

  return (
    <section className="space-y-4">
      <SectionHead
        title="任务 Prompt 配置"
        description="保存只创建草稿；发布必须通过 schema、变量、能力、usage 与价格门禁。"
      />
      <p className="text-sm">
        {`已发布：${published ?? "无"}`}
        {draft && `　草稿：${draft}`}
      </p>
      {/* The new version takes the place of these texts. */}
      <fieldset disabled={isBusy} className="min-w-0 space-y-4">
        <Select
          aria-label="Prompt 版本"
          placeholder="无"
          options={versions.map(({ version, status }) => ({
            value: version,
            label: `${version} · ${status || "archived"}`,
          }))}
          value={chosen ?? ""}
          onValueChange={(version) => {
            // The version and its texts must change together; with the old texts left in place the
            // editor would count as edited. The note is kept.
            setChosen(version);
            setTexts(textsOf(version));
          }}
        />
        <Field label="系统 Prompt">
          <Textarea
            rows={6}
            className="font-mono text-sm"
            value={texts.system}
            onChange={({ target }) => setTexts({ ...texts, system: target.value })}
          />
        </Field>
        <Field label="用户 Prompt 模板">
          <Textarea
            rows={8}
            className="font-mono text-sm"
            value={texts.user}
            onChange={({ target }) => setTexts({ ...texts, user: target.value })}
          />
        </Field>
        <TextField
          label="变更说明（必填）"
          placeholder="说明为何修改或回滚"
          value={note}
          onText={setNote}
        />
      </fieldset>
      <div className="flex flex-wrap items-center gap-2 text-sm">
        正式变量
        {(task.required_prompt_variables ?? []).map((name) => (
          <Badge key={name} variant="outline" className="font-mono">{`{{${name}}}`}</Badge>
        ))}
      </div>
      <div className="flex flex-wrap gap-2.5">
        <Button
          once
          busy={saving.busy}
          disabled={!hasNote || isBusy}
          onClick={() =>
            saving.run({
              task_key,
              prompt: {
                system_prompt: texts.system,
                user_prompt_template: texts.user,
                change_note: note,
              },
            })
          }
        >
          保存为草稿
        </Button>
        <Button
          variant="outline"
          busy={publication.busy}
          disabled={selected?.status !== "draft" || !hasNote || isBusy}
          onClick={() => publish(publication)}
        >
          发布所选草稿
        </Button>
        <Button
          variant="outline"
          busy={rollback.busy}
          disabled={!selected || selected.status === "draft" || !hasNote || isBusy}
          onClick={() => publish(rollback)}
        >
          复制所选版本并发布（回滚）
        </Button>
        <Button
          variant="ghost"
          onClick={() => setPreview(fillPromptPreview(texts.system, texts.user))}
        >
          预览
        </Button>
      </div>
      {preview && (
        <pre className="max-h-96 overflow-auto rounded-lg bg-neutral-900 p-4 text-xs whitespace-pre-wrap text-neutral-100">
          {preview}
        </pre>
      )}
    </section>
  );
}
