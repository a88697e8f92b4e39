/*
 * Defines the built-in question types and turns each into two linked records: the type itself and
 * its first prompt version. A type's handler decides which parser reads the answers and which line
 * format the prompt asks for, so the two stay in step. The prompt text is put together from the
 * type's name, example and rules plus rules common to all types. Its double-brace placeholders are
 * left unfilled here.
 */
import { seedDates } from "./words";

/** What is the same for all types that are answered in one way. */
const HANDLERS = {
  choice_fixed_stem: {
    parser_key: "pipe_choice_v1",
    line: "code|correct_option|distractor_pool",
  },
  choice_with_context: {
    parser_key: "pipe_context_choice_v1",
    line: "code|context|target_text|correct_option|distractor_pool",
  },
  sentence_cloze_choice: {
    parser_key: "pipe_cloze_choice_v1",
    line: "code|sentence_with_blank|correct_option|distractor_pool",
  },
};

interface BuiltinType {
  stable_key: string;
  name_cn: string;
  name_en: string;
  /**
   * Picks the entry in `HANDLERS`, and with it both the parser and the answer line; several types
   * may share one handler.
   */
  handler_key: keyof typeof HANDLERS;
  /**
   * One answer line with its fields in the order of the handler's `line` and the wrong answers
   * split by `;;`. It is copied into the prompt unchanged, so it must change whenever that format
   * does.
   */
  example: string;
  /**
   * Rules for this type alone, written without numbers because `numbered` adds them when the
   * prompt is built.
   */
  rules: readonly string[];
}

const BUILTIN_QUESTION_TYPES: readonly BuiltinType[] = [
  {
    stable_key: "en_to_cn_choice",
    name_cn: "英文选中文义",
    name_en: "English to Chinese meaning",
    handler_key: "choice_fixed_stem",
    example: "01S1|备有|储存;;发行;;提供;;供应;;积累;;收藏",
    rules: [
      "correct_option 必须使用当前 item 的 meaning_cn。",
      "干扰项必须是合理但错误的中文释义。",
    ],
  },
  {
    stable_key: "cn_to_en_choice",
    name_cn: "中文选英文",
    name_en: "Chinese meaning to English",
    handler_key: "choice_fixed_stem",
    example: "01S1|stock|store;;supply;;issue;;offer;;collect;;reserve",
    rules: ["correct_option 必须使用当前 item 的 word。", "干扰项必须是英文单词。"],
  },
  {
    stable_key: "en_to_en_definition_choice",
    name_cn: "英文选英文义",
    name_en: "English to English definition",
    handler_key: "choice_fixed_stem",
    example:
      "01S1|supply with stock|sell at a discount;;move quickly;;make a decision;;keep secret;;give permission;;repair damage",
    rules: [
      "correct_option 必须使用当前 item 的 meaning_en 或简化英文释义。",
      "干扰项必须是英文释义。",
    ],
  },
  {
    stable_key: "context_sense_choice",
    name_cn: "例句语境义项选择",
    name_en: "Contextual sense choice",
    handler_key: "choice_with_context",
    example: "01S1|The house was full.|house|观众|房子;;住宅;;议院;;家族;;机构;;座位",
    rules: [
      "context 必须是包含目标词的自然英文句子。",
      "target_text 是目标词。",
      "correct_option 是目标词在该语境下的中文义项。",
    ],
  },
  {
    stable_key: "word_meaning_in_sentence_choice",
    name_cn: "句中词义选择",
    name_en: "Word meaning in sentence",
    handler_key: "choice_with_context",
    example: "01S1|The bank will finance the project.|bank|银行|河岸;;库存;;长椅;;坡地;;一排;;转弯",
    rules: [
      "context 必须是包含目标词的句子。",
      "target_text 是目标词。",
      "correct_option 是目标词在句中的意思。",
    ],
  },
  {
    stable_key: "sentence_cloze_choice",
    name_cn: "句子填空",
    name_en: "Sentence cloze choice",
    handler_key: "sentence_cloze_choice",
    example:
      "01S1|The museum ______ a fine art collection.|houses|stores;;issues;;offers;;stands;;faces;;reasons",
    rules: ["sentence_with_blank 必须包含 ______。", "correct_option 是填入空格的正确答案。"],
  },
  {
    stable_key: "collocation_cloze_choice",
    name_cn: "搭配填空",
    name_en: "Collocation cloze choice",
    handler_key: "sentence_cloze_choice",
    example: "01|She made a ______ decision.|firm|strong;;heavy;;deep;;wide;;large;;high",
    rules: [
      "sentence_with_blank 必须包含 ______。",
      "correct_option 是自然搭配中的正确单词或短语。",
    ],
  },
];

/**
 * Added to each prompt after the type's own rules. The `;;` separator named here is also the one
 * used in the examples, so both have to change together.
 */
const COMMON_RULES = [
  "每个 item 生成 {{questions_per_item}} 道题。",
  "题目难度由系统保存为 {{difficulty_rank}}，不要在输出中包含 difficulty。",
  "distractor_pool 使用 ;; 分隔。",
  "distractor_pool 至少 3 个，目标 6 个。",
  "distractor_pool 不能包含 correct_option。",
  "不要输出解释。",
  "不要输出 Markdown、JSON、表格或标题。",
  "不要输出多余字段。",
];

/**
 * Counts from 1 on each call, so the type's rules and the common rules are numbered separately.
 */
const numbered = (lines: readonly string[]) => lines.map((line, index) => `${index + 1}. ${line}`);

/**
 * Each inner array is one block: its lines are joined by single line breaks, and the blocks by an
 * empty line. Only the name, answer line, example and rules are filled in. The requested answer
 * starts with a `BATCH|` line, followed by lines in the handler's format.
 */
const buildQuestionTypePrompt = ({ name_cn, handler_key, example, rules }: BuiltinType) =>
  [
    ["你是 QuillMere 的英语题目生成器。"],
    [`请根据下面的批次数据生成“${name_cn}”选择题。`],
    ["批次 ID：", "{{batch_id}}"],
    ["输入数据格式如下：", "code|word|pos|meaning_cn|meaning_en|collins,bnc,frq"],
    ["当前 batch item：", "{{batch_items}}"],
    ["批次补充要求：", "{{batch_added_prompt}}"],
    ["输出格式必须严格如下："],
    ["第一行：", "BATCH|{{batch_id}}"],
    ["后续每行：", HANDLERS[handler_key].line],
    ["示例：", example],
    ["题型规则：", ...numbered(rules), "生成要求：", ...numbered(COMMON_RULES)],
  ]
    .map((lines) => lines.join("\n"))
    .join("\n\n");

/**
 * Used by both seed functions below, so that a type's `current_prompt_version_id` matches the id
 * of its version: `en_to_cn_choice` gives `prompt_en_to_cn_choice_1`.
 */
const versionId = (stableKey: string) => `prompt_${stableKey}_1`;

/**
 * `example` and `rules` are taken out before the spread, so they reach the seeded data only inside
 * the prompt text. The renderer key is built from the handler's name, `choice_fixed_stem` becoming
 * `choice_fixed_stem_v1`, whereas the parser key is looked up in `HANDLERS`.
 */
export const seedQuestionTypes = () =>
  BUILTIN_QUESTION_TYPES.map(({ example: _example, rules: _rules, ...type }) => ({
    ...seedDates,
    ...type,
    id: `questiontype_${type.stable_key}`,
    parser_key: HANDLERS[type.handler_key].parser_key,
    renderer_key: `${type.handler_key}_v1`,
    grader_key: "single_choice_exact_v1",
    question_type: "choice",
    answer_mode: "single_choice",
    questions_per_item: 1,
    status: "active",
    current_prompt_version_id: versionId(type.stable_key),
    updated_at: "2026-07-01T08:00:00.000Z",
  }));

/**
 * `question_type_id` repeats the id pattern of `seedQuestionTypes` and must change with it.
 * `stable_key` names the version here, as in `en_to_cn_choice_v1_0_0`; the type's own key is in
 * `question_type_stable_key`.
 */
export const seedPromptVersions = () =>
  BUILTIN_QUESTION_TYPES.map((type) => ({
    ...seedDates,
    id: versionId(type.stable_key),
    question_type_id: `questiontype_${type.stable_key}`,
    question_type_stable_key: type.stable_key,
    stable_key: `${type.stable_key}_v1_0_0`,
    version_no: "v1.0.0",
    version_name: `${type.name_cn} - 基础版`,
    status: "active",
    prompt_template: buildQuestionTypePrompt(type),
    created_at: "2026-07-01T08:00:00.000Z",
    updated_at: "2026-07-01T08:00:00.000Z",
    published_at: "2026-07-01T08:00:00.000Z",
    created_by: "admin@example.com",
    updated_by: "admin@example.com",
  }));
