/*
 * Holds the rules about task models and prompt previews that need no component: the starting
 * values of a new model, its title, the search for the id that the server gave it, and the text
 * for its credentials. The preview replaces variables in a template with fixed sample values, in a
 * single pass, and leaves unknown names visible. All functions here are pure and cope with missing
 * providers or names.
 */
import { providerName, type AIProvider } from "../api/providers";
import type { AITaskModel } from "../api/tasks";

/** A new entry, for the first provider that can serve texts. */
export function defaultTaskModel(taskKey: string, providers: readonly AIProvider[]): AITaskModel {
  // With [a unusable, b usable] this is b, and with [a unusable] alone it is a. An empty list
  // gives undefined, for which the fallbacks below stand ready.
  const provider = providers.find(({ usable_for_text }) => usable_for_text) ?? providers[0];
  // Senses of many words at once are long, and take their time.
  const isLong = taskKey === "wordsense_generation";
  // The empty model_id marks the entry as not yet stored, and the save logic relies on that. The
  // model name is left empty for the user to fill in, so the title shows 未指定模型 until then.
  return {
    model_id: "",
    provider_key: provider?.provider_key ?? "deepseek",
    provider_name: provider ? providerName(provider) : "DeepSeek",
    model: "",
    endpoint_type: "chat_completions",
    structured_output_mode: "json_schema",
    enabled: true,
    temperature: 0.3,
    max_tokens: isLong ? 20_000 : 2000,
    timeout_ms: isLong ? 600_000 : 60_000,
    extra_params: {},
  };
}

/**
 * An empty provider name falls back to the key, as does a missing one. With the key "b", no name
 * and no model the title is "b / 未指定模型".
 */
export const modelTitle = ({ provider_name, provider_key, model }: AITaskModel) =>
  `${provider_name || (provider_key ?? "")} / ${model || "未指定模型"}`;

/**
 * What makes two entries alike when a new one is looked for: provider key and model name, without
 * the spaces around the name. Sent as "m " and stored as "m", it is still found. An older entry
 * with the same pair is ruled out by its id, which was known before.
 */
const nameOf = ({ provider_key, model }: AITaskModel) => `${provider_key} ${model?.trim() ?? ""}`;

/** The id of an entry that had none when it was sent: that of its like which was not there before. */
export const createdId = (
  sent: AITaskModel,
  models: readonly AITaskModel[],
  idsBefore: readonly AITaskModel["model_id"][],
) =>
  models.find((model) => !idsBefore.includes(model.model_id) && nameOf(model) === nameOf(sent))
    ?.model_id;

/** How the provider of a model stands. */
export function credentialText(providers: readonly AIProvider[], key: string | null | undefined) {
  // A null or undefined key finds no provider, which reads the same as a key that is not in the
  // list.
  const provider = providers.find(({ provider_key }) => provider_key === key);
  if (!provider) return "Provider 未配置";
  return provider.has_api_key ? "Key 已设置" : "Key 未设置";
}

const toJson = (value: unknown) => JSON.stringify(value, null, 2);

/**
 * Shared by the two sense samples below, so that both describe the same word; the longer one adds
 * the English meanings.
 */
const ADJECTIVE = { pos: "adj", meaning_cn: "美国的，美洲的" };
const NOUN = { pos: "n", meaning_cn: "美国人，美洲人" };

/** What the variables of a prompt may look like when it is used. */
const SAMPLE_PROMPT_VARIABLES = new Map<string, string | number>([
  ["word", "American"],
  ["word_text", "American"],
  ["pos", "adj"],
  [
    "context",
    toJson({
      translation: "a. 美国的，美洲的\nn. 美国人，美洲人",
      definition:
        "adj. relating to the United States or the Americas; n. a person from the United States or the Americas",
      wordv2_pos: "adj:70 n:30",
      frq: 1200,
      bnc: 1500,
      collins: 3,
      oxford: 1,
      tag: "cet4 cet6",
    }),
  ],
  ["existing_senses", "[]"],
  ["target_language", "zh-CN"],
  ["final_rating", 2],
  ["rating_label", "有点印象"],
  ["training_goal", "strengthen_weak_memory"],
  ["question_type_quota", JSON.stringify({ basic_meaning_choice: 1 })],
  ["target_difficulty_levels", "[1,2]"],
  ["target_sense_ids", JSON.stringify(["sense_1"])],
  ["generation_count", 1],
  [
    "user_question",
    "This weekend’s fixtures have dominant new-age winners take on long-time underdogs. 这句话什么意思？",
  ],
  ["senses_json", toJson([ADJECTIVE, NOUN])],
  [
    "word_senses_json",
    toJson([
      { ...ADJECTIVE, meaning_en: "relating to the United States or the Americas" },
      { ...NOUN, meaning_en: "a person from the United States or the Americas" },
    ]),
  ],
  ["pack_title_zh", "听不懂、请重复、确认理解"],
  ["pack_title_en", "Clarification & Confirmation"],
  ["pack_description", "所有场景的底层通用能力"],
  ["roles_list", "- learner：学习者\n- partner：对方"],
  ["situations_brief", "1. 请求重复与放慢语速\n2. 数字、时间与细节确认"],
  ["expression_checklist", "- Sorry, could you say that again?\n- Did you say fifteen or fifty?"],
  ["sentence_target", "50"],
  ["dialogue_target", "6"],
]);

/**
 * Names are letters, digits and underscores, with optional spaces inside the braces. The lookup
 * uses ?? so that an empty or zero sample would still be inserted. An unknown name comes back
 * without its spaces: {{ unknown }} becomes {{unknown}}. Because the replacement is a function, a
 * $ in a sample has no special meaning, and braces inside a sample are not filled again.
 */
const fill = (template: string) =>
  template.replace(/{{\s*(\w+)\s*}}/g, (_, name: string) =>
    String(SAMPLE_PROMPT_VARIABLES.get(name) ?? `{{${name}}}`),
  );

/**
 * The texts are filled separately and joined by an empty line, system first. The line break is
 * there even if one of them is empty.
 */
export const fillPromptPreview = (system: string, user: string) =>
  `${fill(system)}\n\n${fill(user)}`;
