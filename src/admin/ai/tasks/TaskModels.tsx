/*
 * Shows the models of a task beside a form for one of them, and runs the requests that save,
 * delete or make one the default. Picking a row, or adding a model, puts it into a draft that the
 * form edits; the list itself keeps showing what was read from the server. A new model has no id
 * until the server gives it one, so the ids known before its save are remembered and compared with
 * later lists to find it. While a request runs both halves are locked.
 */
import { Pencil, Plus } from "lucide-react";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { useDraft } from "@/ui/useDraft";
import type { AIProvider } from "../api/providers";
import {
  defaultModelWrite,
  taskModelDeletion,
  taskModelWrite,
  type AITaskConfig,
  type AITaskModel,
} from "../api/tasks";
import { createdId, credentialText, defaultTaskModel, modelTitle } from "./taskModel";
import { TaskModelForm } from "./TaskModelForm";

interface TaskModelListProps {
  task: AITaskConfig;
  /**
   * Needed for the credential badge of each row and for choosing the provider of a newly added
   * model.
   */
  providers: readonly AIProvider[];
  /** The id of the model in the form. */
  edited: string | null | undefined;
  /**
   * Receives a whole model rather than an id, because an added one has no id yet and is not in the
   * list.
   */
  onEdit: (model: AITaskModel) => void;
}

function TaskModelList({ task, providers, edited, onEdit }: TaskModelListProps) {
  const models = task.models ?? [];
  // The check for a filled model_id comes first because two missing ids would be equal: without
  // it, a task with no default could match an entry with no id and show it as the default.
  const usual = models.find(({ model_id }) => model_id && model_id === task.default_model_id);
  return (
    <section className="space-y-4">
      <SectionHead title="任务默认模型" description="选择该任务的默认模型（用于自动选择）" />
      <p className="flex items-center gap-2 text-sm wrap-anywhere">
        {usual ? (
          <>
            {modelTitle(usual)}
            <Badge variant="default">默认</Badge>
          </>
        ) : (
          "未设置"
        )}
      </p>
      <SectionHead
        title="可用模型列表"
        description="管理该任务可用的模型配置"
        actions={
          <Button
            variant="outline"
            size="sm"
            onClick={() => onEdit(defaultTaskModel(task.task_key, providers))}
          >
            <Plus aria-hidden />
            添加模型
          </Button>
        }
      />
      <ul className="space-y-2">
        {models.map((model) => (
          <li key={model.model_id}>
            <button
              type="button"
              onClick={() => onEdit(model)}
              className={cn(
                "flex w-full items-center gap-3 rounded-lg border border-border bg-card p-3 text-left text-sm hover:bg-accent/50",
                model.model_id === edited && "border-primary bg-primary/6",
              )}
            >
              <span
                aria-hidden
                className="grid size-8 shrink-0 place-items-center rounded-md bg-secondary font-semibold"
              >
                {(model.provider_name || "A").charAt(0)}
              </span>
              <span className="min-w-0 flex-1 space-y-1">
                <span className="block font-medium wrap-anywhere">{modelTitle(model)}</span>
                <span className="flex flex-wrap gap-1.5">
                  {model === usual && <Badge variant="default">默认</Badge>}
                  <Badge variant={model.enabled === false ? "outline" : "success"}>
                    {model.enabled === false ? "禁用" : "启用"}
                  </Badge>
                  <Badge>{credentialText(providers, model.provider_key)}</Badge>
                </span>
              </span>
              <Pencil aria-hidden className="size-4 text-muted-foreground" />
            </button>
          </li>
        ))}
      </ul>
      <p className="text-xs text-muted-foreground">默认模型会在自动生成任务中优先使用。</p>
    </section>
  );
}

interface TaskModelsProps {
  task: AITaskConfig;
  providers: readonly AIProvider[];
}

/** The models of one task, and the form of one of them. */
export function TaskModels({ task, providers }: TaskModelsProps) {
  const { task_key } = task;
  const models = task.models ?? [];
  // What to show when nothing has been picked: the first entry of the list, or a blank new one if
  // the list is empty. The form therefore has a model at all times, also after the last one is
  // deleted.
  const first = (list: readonly AITaskModel[]) => list[0] ?? defaultTaskModel(task_key, providers);
  // Read once, when the component mounts. Later lists do not change what is picked; they reach the
  // form through the stored entry with the same id.
  const [picked, setPicked] = useState(() => first(models));
  // A save sends the whole model: what was not changed here follows it as it is read again.
  const stored = models.find((model) => model.model_id && model.model_id === picked.model_id);
  // The stored entry comes first so that the draft rests on the latest reading. The picked one
  // serves for a new model, whose empty id matches nothing, and for one that has gone from the
  // list.
  const draft = useDraft(stored ?? picked);
  const form = draft.value;
  /** The ids that there were when a new entry was sent. */
  const [idsBefore, setIdsBefore] = useState<AITaskModel["model_id"][] | null>(null);
  // The one way to put another model into the form. Clearing idsBefore matters here: an id that
  // turns up late for an earlier new entry must not be given to the model that is open now.
  const edit = (model: AITaskModel) => {
    setPicked(model);
    draft.reset();
    setIdsBefore(null);
  };
  const saving = useAction(taskModelWrite, {
    done: "模型配置已保存",
    failed: errorFirst("模型配置保存失败"),
    // The model is the one that the request carried, not the form as it stands when the reply
    // comes.
    onDone: (_reply, { model }) => draft.markSaved(model),
  });
  // Without its id the next save would make a second one. The reply may lack it, and a save that seems
  // to have failed may have been stored; the list that is read afterwards knows.
  const created =
    idsBefore && createdId(form, [...(saving.result?.models ?? []), ...models], idsBefore);
  // Sets state while rendering, which makes React render again at once. It does not loop, because
  // edit clears idsBefore and created is then null. With ids ["m1"] before and ["m1", "m2"] after,
  // and the same provider and model name on m2, the form goes on as m2 with its contents kept.
  if (created) edit({ ...form, model_id: created });
  const choice = useAction(defaultModelWrite, {
    done: "默认模型已更新",
    failed: errorFirst("默认模型设置失败"),
  });
  // Deleting asks for an id, so a new model that was never saved sends no request.
  const deletion = useAction(taskModelDeletion, {
    done: "模型已删除",
    failed: errorFirst("操作失败"),
    // The list held here may still contain the deleted entry, so it is filtered out before the
    // next one is chosen. Deleting m1 from [m1, m2] opens m2; deleting the last one opens a blank
    // model.
    onDone: (_reply, { model_id }) =>
      edit(first(models.filter((model) => model.model_id !== model_id))),
  });
  const { model_id } = form;
  // The ids are noted before the request starts, and just for an entry without one. They are kept
  // if the request fails, so that a later list can still reveal that the entry was stored.
  const save = () => {
    if (!model_id) setIdsBefore(models.map((model) => model.model_id));
    // Sends the whole form. An empty model_id marks it as new, a filled one as a change to that
    // entry.
    saving.run({ task_key, model: form });
  };
  return (
    <div className="grid items-start gap-8 lg:grid-cols-2">
      {/* A row still holds the model as it was before the save. */}
      <fieldset disabled={saving.busy || choice.busy || deletion.busy} className="min-w-0">
        <TaskModelList task={task} providers={providers} edited={model_id} onEdit={edit} />
      </fieldset>
      <TaskModelForm
        model={form}
        providers={providers}
        onChange={draft.change}
        isDefault={Boolean(model_id) && model_id === task.default_model_id}
        isSaving={saving.busy}
        onSave={save}
        isBusy={choice.busy || deletion.busy}
        onMakeDefault={() => model_id && choice.run({ task_key, model_id })}
        onDelete={() => model_id && deletion.run({ task_key, model_id })}
      />
    </div>
  );
}
