/*
 * Reads and changes the settings of AI tasks, with their models and prompt versions, and the
 * quotas of the discussion AI. Tasks and quotas have a backend service and a query each. A write
 * names the query of its own group as stale instead of patching the cached data. Publishing a
 * prompt and rolling one back also tell whether a gate was passed.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

/**
 * The fields come after the action here, so a field called `action` would replace it. None of the
 * field types below has one.
 */
const call = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("manageAITaskConfig", { action, ...fields }, example);

const model = {
  ...maybe({
    model_id: "",
    provider_key: "",
    provider_name: "",
    model: "",
    endpoint_type: "",
    structured_output_mode: "",
  }),
};
/** Goes back whole, with everything that the backend has put in it. */
export type AITaskModel = typeof model & {
  enabled?: boolean;
  /** Once edited, the text as it was typed. */
  temperature?: number | string | null;
  /**
   * Like the temperature, this can be text. It is sent as it stands: a typed "2048" goes out as a
   * string.
   */
  max_tokens?: number | string | null;
  timeout_ms?: number | string | null;
  extra_params?: unknown;
};

const promptVersion = {
  version: "",
  ...maybe({
    status: "",
    system_prompt: "",
    user_prompt_template: "",
    change_note: "",
    notes: "",
    updated_at: "",
    updated_by: "",
  }),
};
export type AITaskPromptVersion = typeof promptVersion & { is_current?: boolean };

const task = {
  id: "",
  task_key: "",
  ...maybe({
    task_name: "",
    ai_call_key: "",
    prompt_key: "",
    default_model_id: "",
    current_prompt_version: "",
    required_prompt_variables: [""],
    models: [model],
    prompt_versions: [promptVersion],
  }),
};
/**
 * Both lists are typed anew, because the samples hold neither the flags nor the fields that can be
 * a number or a text.
 */
export type AITaskConfig = Omit<typeof task, "models" | "prompt_versions"> & {
  models?: AITaskModel[] | null;
  /** The newest last. */
  prompt_versions?: AITaskPromptVersion[] | null;
};

export const aiTasksQuery = () =>
  queryOptions({
    queryKey: ["ai-task-configs"],
    staleTime: 0,
    queryFn: async (): Promise<AITaskConfig[]> =>
      (await call("list", {}, { tasks: [task] })).tasks ?? [],
  });

const staleTasks = () => [["ai-task-configs"]];

/**
 * Null says that the reply carried no task. The list query is named as stale all the same.
 */
export const taskModelWrite = write(
  async (fields: { task_key: string; model: AITaskModel }): Promise<AITaskConfig | null> =>
    (await call("save_model", fields, { task })).task ?? null,
  staleTasks,
);

interface ModelOfTask {
  task_key: string;
  model_id: string;
}
export const taskModelDeletion = write(
  (fields: ModelOfTask) => call("delete_model", fields),
  staleTasks,
);
export const defaultModelWrite = write(
  (fields: ModelOfTask) => call("set_default_model", fields),
  staleTasks,
);

interface NewPrompt {
  system_prompt: string;
  user_prompt_template: string;
  change_note: string;
}
export const taskPromptWrite = write(
  (fields: { task_key: string; prompt: NewPrompt }) => call("save_prompt", fields),
  staleTasks,
);

interface PromptMove {
  task_key: string;
  version: string;
  change_note: string;
}
interface GateReply {
  gate: { ok?: boolean } | null;
}
export const taskPromptPublication = write(async (fields: PromptMove) => {
  // Only an explicit true counts as passed. A null gate, or one without `ok`, does not.
  const { gate } = await call<GateReply>("publish_prompt", fields);
  return { isPassed: gate?.ok === true };
}, staleTasks);
export const taskPromptRollback = write(async (fields: PromptMove) => {
  // The other way round from publishing: only an explicit false counts as not passed. A reply of
  // `{ gate: null }` therefore gives true here and false there.
  const { gate } = await call<GateReply>("rollback_prompt", fields);
  // This reply need not speak of the gate.
  return { isPassed: gate?.ok !== false };
}, staleTasks);

const quota = maybe({
  tiers: [{ tier_code: "", ...maybe({ tier_name: "", daily_limit: 0 }) }],
  carry_days: 0,
  max_balance: 0,
});
export type DiscussionAiQuotaSettings = typeof quota;

export const discussionQuotaQuery = () =>
  queryOptions({
    queryKey: ["discussion-ai-quota"],
    staleTime: 0,
    queryFn: async (): Promise<DiscussionAiQuotaSettings> => {
      // One of the two is enough to accept the reply. The days are compared with null and not
      // tested for truth, because 0 is a real setting: 0 days without tiers passes.
      const stored = await callService("manageDiscussionAiQuota", { action: "get" }, quota);
      // Taken for empty ones, they would be saved as "no days" and "no limit".
      if (!stored.tiers && stored.carry_days == null) throw new Error("回复中没有额度设置");
      return stored;
    },
  });

/**
 * A save carries all three settings, also those that were not edited. A tier goes by its code,
 * without its name.
 */
interface QuotaFields {
  tiers: { tier_code: string; daily_limit: number }[];
  carry_days: number;
  /** Null: without a limit. */
  max_balance: number | null;
}
export const discussionQuotaWrite = write(
  (fields: QuotaFields) => callService("manageDiscussionAiQuota", { action: "set", ...fields }),
  () => [["discussion-ai-quota"]],
);
