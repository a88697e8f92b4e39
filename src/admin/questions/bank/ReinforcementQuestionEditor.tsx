/*
 * Edits a new or an existing question through a form whose fields all hold text. toDraft makes
 * strings of the row, useDraft keeps them together with what was changed, and on submit applyDraft
 * builds the input from the row and the changes. The validation runs before the write, and any
 * error it finds stops the save. Errors of the validation and of the write share one alert beside
 * the button.
 */
import { useState, type FormEvent } from "react";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { TextField, type TextFieldProps } from "@/admin/kit/TextField";
import { asText } from "@/api/readLike";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Disclosure } from "@/ui/Disclosure";
import { Field } from "@/ui/Field";
import { Textarea } from "@/ui/Textarea";
import { useDraft } from "@/ui/useDraft";
import { BLANK_REINFORCEMENT_QUESTION, type ReinforcementQuestion } from "../api/bankQuestions";
import { validateReinforcementQuestion } from "../model/bankQuestionRules";
import {
  BANK_QUESTION_TYPES,
  EXAM_PROFILES,
  LEARNER_LEVELS,
  QUALITY_STATUSES,
  QUESTION_SOURCE_TYPES,
  SKILL_TYPES,
} from "../model/bankQuestionValues";
import { questionSaveWrite } from "../model/bankQuestionWrites";
import { OpenedPanel } from "./OpenedPanel";
import { applyDraft, toDraft, type DraftField } from "./questionDraft";
import { ValueField } from "./ValueField";

/**
 * Shown from the row and not from the draft, so they have no way into the changes. The literal
 * types let each name index the row directly.
 */
const RECORD_FIELDS = [
  "question_uid",
  "ai_provider",
  "ai_model",
  "generated_at",
  "prompt_version",
  "schema_version",
  "generation_mode",
  "generation_reason",
  "revision_group_id",
  "revision_number",
  "source_question_uid",
  "replaced_by_question_uid",
  "retired_at",
  "retired_reason",
] as const;

const GRID = "grid grid-cols-2 gap-3 md:grid-cols-4";

interface ReinforcementQuestionEditorProps {
  /** None for a new question. */
  question: ReinforcementQuestion | undefined;
  /**
   * Called by the close button, and also handed to the save action as onReread, so the editor can
   * close after saving without the user's doing.
   */
  onClose: () => void;
}

/**
 * The draft begins with the question of the first render. The page gives each opening its own key,
 * so that a draft is never carried over to another question.
 */
export function ReinforcementQuestionEditor(props: ReinforcementQuestionEditorProps) {
  const { question, onClose } = props;
  // The blank row only fills the fields. Whether the question is new is still read from question
  // itself, which decides the failure message and the id that is sent.
  const row = question ?? BLANK_REINFORCEMENT_QUESTION;
  const { value, change, changed } = useDraft(toDraft(row));
  const [errors, setErrors] = useState<readonly string[]>([]);
  const saving = useAction(questionSaveWrite, {
    done: "强化题已保存",
    // A new one would be made twice.
    failed: question ? messageFirst("保存失败") : unlessUnanswered(messageFirst("保存失败")),
    inline: true,
    onReread: onClose,
  });

  // Checks the draft and saves it when nothing is wrong. preventDefault keeps the browser from
  // submitting the form itself and loading the page anew.
  const save = (event: FormEvent) => {
    event.preventDefault();
    // The ratings go in as the full text of their field besides the changes, since one
    // comma-separated text such as "1,2" stands for several values.
    const input = applyDraft(row, changed, value.applicable_review_ratings);
    const { errors: found } = validateReinforcementQuestion(input);
    setErrors(found);
    // Dropped before the outcome is known: otherwise the message of an earlier failed save could
    // outlast a submission that stops at the validation.
    saving.forgetProblem();
    // Tests found and not errors, which keeps its old value until the next render. For a new
    // question the id is undefined.
    if (found.length === 0) saving.run({ id: question?.id, input });
  };

  // A one-line text field bound to the draft. The further props are spread last, so they can
  // replace the defaults, as the longer label of applicable_review_ratings does.
  const line = (field: DraftField, more?: Partial<TextFieldProps>) => (
    <TextField
      label={field}
      value={value[field]}
      onText={(text) => change({ [field]: text })}
      {...more}
    />
  );
  // The same binding for longer texts. The label can differ from the field name, as for options,
  // where it says that each line is one option.
  const area = (field: DraftField, rows: number, label: string = field) => (
    <Field label={label}>
      <Textarea
        rows={rows}
        value={value[field]}
        onChange={({ target }) => change({ [field]: target.value })}
      />
    </Field>
  );
  // A stored value that is missing from the list is still offered by ValueField, so opening an old
  // question does not change it.
  const choice = (field: DraftField, values: readonly string[]) => (
    <ValueField
      label={field}
      values={values}
      value={value[field]}
      onValue={(chosen) => change({ [field]: chosen })}
    />
  );
  // Validation errors come first, joined into one line. An empty list joins to "", which is falsy,
  // so only then does the problem of the save show.
  const problem = errors.join("；") || saving.problem;

  return (
    <OpenedPanel title="题目编辑" onClose={onClose}>
      <form
        onSubmit={save}
        // A field that the keyboard reaches must not stop behind the bar at the end.
        className="space-y-4 [&_:is(input,select,textarea)]:scroll-mb-[calc(var(--foot)+6rem)]"
      >
        {/* What is typed while it saves would be lost when the editor closes. */}
        <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
          <div className="grid gap-3 md:grid-cols-2">
            {area("prompt", 4)}
            {area("options", 4, "options（每行一个）")}
            {line("correct_answer")}
            {line("applicable_review_ratings", {
              label: "applicable_review_ratings（逗号分隔，如 1,2）",
            })}
            {area("explanation", 2)}
            {area("applicability_reason", 2)}
          </div>
          <div className={GRID}>
            {choice("question_type", BANK_QUESTION_TYPES)}
            {choice("skill_type", SKILL_TYPES)}
            {choice("exam_profile", EXAM_PROFILES)}
            {choice("learner_level", LEARNER_LEVELS)}
            {line("difficulty_level")}
            {choice("quality_status", QUALITY_STATUSES)}
            {choice("source_type", QUESTION_SOURCE_TYPES)}
            {line("source_module")}
            {line("word_text")}
            {line("word_id")}
            {line("sense_id")}
            {line("generated_by")}
            {line("sense_text_snapshot")}
            {line("meaning_cn_snapshot")}
            {line("vocabulary_id")}
            {line("vocabulary_name")}
          </div>
        </fieldset>
        <Disclosure title="生成与修订记录（只读）">
          <div className={GRID}>
            {RECORD_FIELDS.map((field) => (
              <TextField
                key={field}
                label={field}
                readOnly
                value={asText(row[field]) || (field === "question_uid" ? "legacy" : "")}
                onText={() => {}}
              />
            ))}
          </div>
        </Disclosure>
        <div className="sticky bottom-(--foot) z-1 -mb-2 flex flex-wrap items-center gap-3 border-t border-border bg-card py-3">
          <Button type="submit" busy={saving.busy}>
            {saving.busy ? "保存中..." : "保存题目"}
          </Button>
          {problem && (
            <Alert variant="destructive" className="flex-1 py-2">
              {problem}
            </Alert>
          )}
        </div>
      </form>
    </OpenedPanel>
  );
}
