import type { ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { resolveOptionDisplayConfig } from "@/study/questions/optionDisplay";
import { optionLetter } from "@/study/questions/OptionList";
import { cleanQuestionText, promptRevealsAnswer } from "./questionKind";

type Question = ReinforcementPracticeQuestion;

export const getQuestionId = (question: Question): string =>
  question.id || question.question_id || "";

export const getStem = (question: Question): string =>
  question.rendered_stem || question.prompt || "";

export const getShownOptions = (question: Question): readonly string[] =>
  question.shuffled_options ?? question.options ?? [];

export const getCorrectOption = (question: Question): string =>
  question.correct_answer || question.correct_option || "";

export function filterRenderableQuestions(questions: readonly Question[]): Question[] {
  return questions.filter((question) => {
    if (question.invalid_for_render !== true && !promptRevealsAnswer(question)) return true;
    console.warn("[ReviewReinforcementPractice] skipped invalid render question", {
      question_id: getQuestionId(question),
      skill_type: question.skill_type || "",
    });
    return false;
  });
}

/** The question as the AI reads it that explains an answer. */
export function buildRenderedQuestionText(question: Question): string {
  if (question.rendered_question_text) return question.rendered_question_text;
  const hasLetters = resolveOptionDisplayConfig(question).label_style === "letter";
  const options = getShownOptions(question).map((option, index) =>
    hasLetters ? `${optionLetter(index)}. ${option}` : option,
  );
  return [cleanQuestionText(getStem(question)), ...options].filter(Boolean).join("\n\n");
}
