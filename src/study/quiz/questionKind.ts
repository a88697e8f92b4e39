import type { ReinforcementPracticeQuestion } from "@/study/api/reinforcement";

const QUESTION_KIND_MAP = new Map(
  Object.entries({
    cn_to_en: [
      "cn_to_en_choice",
      "zh_to_en_choice",
      "chinese_to_english_choice",
      "meaning_to_word_choice",
    ],
    en_to_cn: ["en_to_cn_choice", "meaning_choice_cn_v1"],
    en_to_en_definition: ["en_to_en_definition_choice"],
    word_meaning_in_sentence: ["word_meaning_in_sentence_choice"],
  }).flatMap(([kind, types]) => [kind, ...types].map((type) => [type, kind] as const)),
);

/** They name the form of the question and nothing about its content. */
const GENERIC_QUESTION_TYPE_LABELS = [
  "choice",
  "single_choice",
  "multiple_choice",
  "unresolved_choice",
  "meaning",
];

const NAMED_KINDS: [kind: string, names: string[]][] = [
  ["cn_to_en", ["中文选英文", "中文選英文", "chinese to english", "meaning to word"]],
  ["en_to_cn", ["英文选中文", "英文選中文", "english to chinese", "word to meaning"]],
];

export const cleanQuestionText = (text: string | null | undefined): string =>
  (text ?? "").replaceAll("**", "").replace(/\s+/g, " ").trim();

const lowerCase = (text: string | null | undefined) => cleanQuestionText(text).toLowerCase();

export function resolveQuestionKind(question: ReinforcementPracticeQuestion): string {
  const type = question.effective_question_type;
  const kind = lowerCase(question.semantic_kind || type?.semantic_kind);
  const key = lowerCase(
    type?.stable_key || question.skill_type || question.template_id || question.question_type,
  );
  const known = QUESTION_KIND_MAP.get(kind) ?? QUESTION_KIND_MAP.get(key);
  if (known) return known;

  const label = `${key} ${lowerCase(question.question_type_display || type?.display_name)}`;
  const named = NAMED_KINDS.find(([, names]) => names.some((name) => label.includes(name)));
  return named?.[0] ?? (kind || key);
}

/** An empty text: nothing worth showing. */
export function getQuestionTypeBadge(question: ReinforcementPracticeQuestion): string {
  const type = question.effective_question_type;
  const label = cleanQuestionText(
    question.question_type_display || type?.display_name || type?.stable_key || question.skill_type,
  );
  return GENERIC_QUESTION_TYPE_LABELS.includes(label.toLowerCase()) ? "" : label;
}

/** A question for the English word whose prompt holds that word asks for nothing. */
export function promptRevealsAnswer(question: ReinforcementPracticeQuestion): boolean {
  if (resolveQuestionKind(question) !== "cn_to_en") return false;
  const prompt = lowerCase(question.prompt);
  return [question.correct_answer || question.correct_option, question.word_text || question.word]
    .map(lowerCase)
    .some((answer) => answer !== "" && prompt.includes(answer));
}
