import { WRITE_DEADLINE_MS, withDeadline } from "@/api/deadline";
import { queryKeys } from "@/api/queryKeys";
import { write } from "@/api/write";
import {
  reinforcementQuestions,
  reinforcementQuestionsQuery,
  type NormalizedQuestion,
} from "../api/bankQuestions";
import { validateReinforcementQuestion, type QuestionInput } from "./bankQuestionRules";
import { QUALITY_STATUSES } from "./bankQuestionValues";

const BANK = reinforcementQuestionsQuery().queryKey;

function checked(input: QuestionInput): NormalizedQuestion {
  const { errors, question } = validateReinforcementQuestion(input);
  if (errors.length > 0) throw new Error(errors.join("；"));
  return question;
}

export const createReinforcementQuestion = async (input: QuestionInput) =>
  reinforcementQuestions.create(checked(input));

/** What learners did while the editor was open stays counted: the backend keeps these fields. */
const KEPT_BY_BACKEND = [
  "id",
  "created_date",
  "updated_date",
  "usage_count",
  "correct_count",
  "wrong_count",
  "correct_rate",
];

async function updateReinforcementQuestion(id: string, input: QuestionInput) {
  const fields = Object.entries(checked(input)).filter(([name]) => !KEPT_BY_BACKEND.includes(name));
  return reinforcementQuestions.update(id, Object.fromEntries(fields));
}

async function setQuestionQualityStatus(id: string, quality_status: string) {
  if (!QUALITY_STATUSES.includes(quality_status)) throw new Error("quality_status 不合法");
  return reinforcementQuestions.update(id, { quality_status });
}

interface QuestionSave {
  /** None for a new question. */
  id: string | undefined;
  input: QuestionInput;
}

export const questionSaveWrite = write(
  ({ id, input }: QuestionSave) =>
    id ? updateReinforcementQuestion(id, input) : createReinforcementQuestion(input),
  ({ id }) => [BANK, ...(id ? [queryKeys.reinforcementQuestion(id)] : [])],
);

export const questionStatusWrite = {
  ...write(
    // Without an end it would hold up those behind it.
    ({ id, status }: { id: string; status: string }) =>
      withDeadline(setQuestionQualityStatus(id, status), WRITE_DEADLINE_MS),
    ({ id }) => [BANK, queryKeys.reinforcementQuestion(id)],
  ),
  // One after the other, so that the status pressed last is the one that stays.
  scope: { id: "questionStatus" },
};
