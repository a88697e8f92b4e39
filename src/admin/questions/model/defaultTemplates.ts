/*
 * Supplies the stem text and the option display forms that a question type starts with. The stem
 * text is looked up by the type's stable key, with one general text behind it, while the option
 * forms are the same for every type. Both builders return new objects on each call.
 */
import type { OptionDisplayTemplate, QuestionType, StemTemplate } from "../api/questionTypes";

const DEFAULT_STEM_TEXTS: Record<string, string> = {
  en_to_cn_choice: "请选择下列英文单词的正确中文意思：\n{word}",
  cn_to_en_choice: "请选择下列中文释义对应的英文单词：\n{meaning_cn}",
  en_to_en_definition_choice: "请选择下列英文单词的正确英文释义：\n{word}",
  context_sense_choice: "请根据下面句子，选择 {target_text} 在句中的正确中文意思：\n{context}",
  word_meaning_in_sentence_choice: "请选择 {target_text} 在句中的正确意思：\n{context}",
  sentence_cloze_choice: "请选择最合适的词填入空格：\n{sentence_with_blank}",
  collocation_cloze_choice: "请选择最自然的搭配填入空格：\n{sentence_with_blank}",
};
const ANY_STEM_TEXT = "请选择正确答案：\n{word}";

/**
 * Asking for an own property keeps a key such as "constructor" from finding what every object
 * inherits.
 */
export const defaultStemText = (stableKey: string): string =>
  Object.hasOwn(DEFAULT_STEM_TEXTS, stableKey)
    ? (DEFAULT_STEM_TEXTS[stableKey] ?? ANY_STEM_TEXT)
    : ANY_STEM_TEXT;

export function defaultStemTemplates(type: QuestionType | string): StemTemplate[] {
  // An empty key gives the id stem_default_1 and the general text; en_to_cn_choice gives
  // stem_en_to_cn_choice_1.
  const key = typeof type === "string" ? type : type.stable_key;
  const now = new Date().toISOString();
  return [
    {
      id: `stem_${key || "default"}_1`,
      text: defaultStemText(key),
      weight: 1,
      status: "active",
      created_at: now,
      updated_at: now,
    },
  ];
}

const form = (id: string, label_style: string, layout: string): OptionDisplayTemplate => ({
  id,
  label_style,
  layout,
  status: "active",
  weight: 1,
});

const DEFAULT_OPTION_DISPLAY_TEMPLATES = [
  form("opt_vertical", "letter", "vertical"),
  form("opt_two_column", "letter", "two_column"),
  form("opt_no_label", "none", "vertical"),
  form("opt_compact", "letter", "compact"),
  form("opt_card", "letter", "card"),
];

/**
 * A deep copy, since the array is shared by the whole module: a weight edited in it would show up
 * in later calls.
 */
export const defaultOptionDisplayTemplates = (): OptionDisplayTemplate[] =>
  structuredClone(DEFAULT_OPTION_DISPLAY_TEMPLATES);
