import { fields, list, text } from "../../readers";
import type { WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { Context, FunctionTable } from "../types";

/** Its tasks answer as if no administrator had written their prompts yet. */
const WITHOUT_PROMPT = "glacier";
/** Its tasks fail inside a successful reply. */
const WITHOUT_ANSWER = "zest";

export const textTasksFunctions: FunctionTable = {
  generateText: (payload, context) => {
    context.requireUser();
    const task_key = text(payload.task_key);
    const variables = fields(payload.prompt_variables);
    const word = text(variables.word_text).toLowerCase();
    if (!word || !Object.hasOwn(tasks, task_key)) {
      throw new Refusal(400, { error: `Unknown text task ${task_key}` });
    }
    if (word === WITHOUT_PROMPT) {
      const code = "PROMPT_NOT_CONFIGURED";
      throw new Refusal(409, { error: code, code, task_key });
    }
    if (word === WITHOUT_ANSWER) {
      return { ok: false, error: "The model gave no answer", error_code: "EMPTY_COMPLETION" };
    }
    const record = context.world.records("WordV2").find({ word });
    return { content: tasks[task_key]?.({ word, variables, record, context }) };
  },
};

interface Task {
  word: string;
  variables: Record<string, unknown>;
  record: WordRecord | undefined;
  context: Context;
}

const tasks: Record<string, (task: Task) => unknown> = {
  word_import_draft: ({ word, context }) => {
    context.requireAdmin();
    return {
      word,
      translation: `n. ${word}（示例释义）`,
      difficulty: "intermediate",
      tags: ["AI"],
      meanings: [
        {
          part_of_speech: "n",
          definition_en: `a sample meaning of "${word}"`,
          translation_zh: `${word}（示例释义）`,
          usage_percent: 100,
          examples: [
            {
              example_en: `The word "${word}" came up in class.`,
              example_zh: `课上讲到了“${word}”这个词。`,
            },
          ],
        },
      ],
      audio_script: explanation(word, []),
    };
  },

  generate_text: ({ word, variables, record }) => {
    const senses = readSenses(variables.senses_json);
    const meaning = senses[0]?.meaning || word;
    const examples = record?.detail_content?.meanings?.flatMap((entry) => entry.examples) ?? [];
    return {
      advanced_content: {
        structure: {
          parts: [{ type_zh: "词根", part: word, meaning_zh: meaning }],
          logic_zh: `整体记忆：${word} 的核心是“${meaning}”。`,
        },
        collocations: senses.map((sense) => ({
          sense_pos: sense.pos,
          sense_zh: sense.meaning,
          items: [{ phrase: `… ${word} …`, meaning_zh: sense.meaning }],
        })),
        curated_examples: examples.map((example) => ({ ...example, source: "AI" })),
        semantic_evolution: {
          modern_meaning_zh: senses.map((sense) => sense.meaning).join("；"),
          core_memory_zh: `想到 ${word}，先想到“${meaning}”。`,
        },
      },
    };
  },

  audio_script_generation: ({ word, variables }) =>
    explanation(word, readSenses(variables.word_senses_json)),
};

function explanation(word: string, senses: { meaning: string }[]): string {
  const meanings = senses.map(({ meaning }) => `“${meaning}”`).join("，也可以表示");
  return `今天我们来讲 ${word}。${meanings ? `它最常见的意思是${meanings}。` : ""}试着用它造一个句子吧。`;
}

function readSenses(json: unknown): { pos: string; meaning: string }[] {
  const senses = list(JSON.parse(text(json) || "[]")).map(fields);
  return senses.map((sense) => ({ pos: text(sense.pos), meaning: text(sense.meaning_zh) }));
}
