import { tierRecords } from "../../capabilities";
import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

interface Task extends Fields {
  task_key: string;
  models: Fields[];
  prompt_versions: Fields[];
}

const task = (task_key: string, task_name: string): Task => ({
  id: `task_${task_key}`,
  task_key,
  task_name,
  ai_call_key: `call.${task_key}`,
  prompt_key: `prompt.${task_key}`,
  default_model_id: `${task_key}_1`,
  current_prompt_version: "v1",
  required_prompt_variables: ["word"],
  models: [
    {
      model_id: `${task_key}_1`,
      provider_key: "openai",
      provider_name: "OpenAI",
      model: "gpt-4.1-mini",
      enabled: true,
      temperature: 0.3,
      max_tokens: 2000,
      timeout_ms: 60_000,
      extra_params: {},
    },
  ],
  prompt_versions: [
    {
      version: "v1",
      status: "published",
      system_prompt: "You write dictionary entries.",
      user_prompt_template: "Write the senses of {{word}}.",
      change_note: "首个版本",
      updated_at: "2026-05-01T08:00:00.000Z",
      updated_by: "admin@example.com",
      is_current: true,
    },
  ],
});

const tasks = worldState(() => [
  task("wordsense_generation", "义项生成"),
  task("discussion_ai_reply", "讨论区 AI 回复"),
  task("generate_text", "进阶内容生成"),
  task("audio_script_generation", "语音讲解文稿"),
  task("word_import_draft", "新单词草稿"),
]);

/** How many answers of the AI a learner may have a day. */
export const discussionQuota = worldState(() => ({
  tiers: tierRecords.map(({ tier_code, tier_name }, index) => ({
    tier_code,
    tier_name,
    daily_limit: [3, 20, 50][index] ?? 0,
  })),
  carry_days: 7 as unknown,
  max_balance: null as unknown,
}));

function taskOf({ task_key }: Payload, world: World): Task {
  const found = tasks(world).find((entry) => entry.task_key === task_key);
  if (!found) throw new Refusal(404, { error: "任务不存在" });
  return found;
}

const required = (note: unknown) => {
  if (!text(note).trim()) throw new Refusal(400, { error: "请填写变更说明" });
};

function addVersion(found: Task, fields: Fields, by: string): Fields {
  const version = `v${found.prompt_versions.length + 1}`;
  const entry = { ...fields, version, updated_at: new Date().toISOString(), updated_by: by };
  found.prompt_versions.push(entry);
  return entry;
}

function publish(found: Task, entry: Fields): void {
  const template = `${text(entry.system_prompt)}${text(entry.user_prompt_template)}`;
  if (!template.includes("{{word}}")) {
    throw new Refusal(422, { error: "发布门禁未通过：缺少变量 word" });
  }
  for (const other of found.prompt_versions) {
    other.is_current = other === entry;
    if (other.status === "published") other.status = "archived";
  }
  entry.status = "published";
  found.current_prompt_version = entry.version;
}

export const aiTasksFunctions: FunctionTable = {
  manageAITaskConfig: forAdministrators(
    byAction({
      list: (_payload, { world }) => ({ tasks: tasks(world) }),
      save_model: (payload, { world }) => {
        const found = taskOf(payload, world);
        const model = payload.model as Fields;
        const stored = found.models.find(({ model_id }) => model_id === model.model_id);
        if (stored) Object.assign(stored, model);
        else found.models.push({ ...model, model_id: world.newId("model") });
        return { task: found };
      },
      delete_model: (payload, { world }) => {
        const found = taskOf(payload, world);
        found.models = found.models.filter(({ model_id }) => model_id !== payload.model_id);
        return { task: found };
      },
      set_default_model: (payload, { world }) => {
        taskOf(payload, world).default_model_id = payload.model_id;
        return {};
      },
      save_prompt: (payload, { world, requireUser }) => {
        const prompt = payload.prompt as Fields;
        required(prompt.change_note);
        addVersion(taskOf(payload, world), { ...prompt, status: "draft" }, requireUser().email);
        return {};
      },
      publish_prompt: (payload, { world }) => {
        required(payload.change_note);
        const found = taskOf(payload, world);
        const entry = found.prompt_versions.find(({ version }) => version === payload.version);
        if (entry) publish(found, entry);
        return { gate: { ok: true } };
      },
      rollback_prompt: (payload, { world, requireUser }) => {
        required(payload.change_note);
        const found = taskOf(payload, world);
        const old = found.prompt_versions.find(({ version }) => version === payload.version);
        const fields = { ...old, change_note: payload.change_note };
        publish(found, addVersion(found, fields, requireUser().email));
        return { gate: { ok: true } };
      },
    }),
  ),
  manageDiscussionAiQuota: forAdministrators(
    byAction({
      get: (_payload, { world }) => discussionQuota(world),
      set: ({ tiers, carry_days, max_balance }, { world }) => {
        const settings = discussionQuota(world);
        for (const tier of settings.tiers) {
          const sent = (tiers as Fields[]).find(({ tier_code }) => tier_code === tier.tier_code);
          tier.daily_limit = Number(sent?.daily_limit);
        }
        Object.assign(settings, { carry_days, max_balance });
        return settings;
      },
    }),
  ),
};
