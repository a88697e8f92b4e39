/*
 * Generates questions for one word from templates and saves them, in a card that opens and closes.
 * The panel holds only whether it is open; the form within stays mounted and owns the inputs, the
 * run and its result. On submit the typed count is brought into range and everything goes to
 * templateGenerationWrite. What that brings back is listed below the button as saved and skipped
 * questions.
 */
import { useId, useState, type FormEvent } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { readNumber } from "@/admin/kit/readNumber";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { SectionHead } from "@/ui/SectionHead";
import { EXAM_PROFILES, LEARNER_LEVELS } from "../model/bankQuestionValues";
import type { TemplateQuestionType } from "./templateDrafts";
import { templateGenerationWrite, type TemplateGenerationResult } from "./templateRun";
import { ValueField } from "./ValueField";

/**
 * Sets the order of the checkboxes. The order sent with a run is that of questionTypes in the
 * form.
 */
const TYPES: readonly TemplateQuestionType[] = [
  "en_to_cn",
  "cn_to_en",
  "sense_discrimination",
  "collocation_choice",
  "example_meaning_choice",
  "synonym_choice",
  "antonym_choice",
  "word_family_choice",
  "word_structure_choice",
];

/**
 * Both the number the field starts with and the one that replaces an unreadable entry.
 */
const DEFAULT_COUNT = 5;
const MOST = 20;

/** An empty or unreadable number stands for the default. */
function readCount(typed: string): number {
  // Only a missing number takes the default, so a 0 counts as typed and is raised to 1. Thus 7.9
  // becomes 7, 50 becomes 20, and no number at all becomes 5.
  const count = Math.trunc(readNumber(typed) ?? DEFAULT_COUNT);
  return Math.min(MOST, Math.max(1, count));
}

/**
 * Closing hides the form with the hidden attribute instead of unmounting it, so a run in progress
 * keeps its place to report to. The button names the form by id for aria-controls, which works
 * since the element exists in both states.
 */
export function TemplateGeneratorPanel() {
  const [isOpen, setIsOpen] = useState(false);
  const formId = useId();
  return (
    <Card className="py-3 md:py-3">
      <CardContent>
        <SectionHead
          title="生成模板题"
          description="使用现有 WordV2、WordSense 和 advanced_content，不调用 AI。"
          className="items-center"
          actions={
            <Button
              variant="outline"
              size="sm"
              aria-expanded={isOpen}
              aria-controls={formId}
              onClick={() => setIsOpen(!isOpen)}
            >
              {isOpen ? "收起" : "展开"}
            </Button>
          }
        />
        {/* Closed, it keeps what was typed and what a run has brought. */}
        <div id={formId} hidden={!isOpen} className="pt-3">
          <GeneratorForm isShown={isOpen} />
        </div>
      </CardContent>
    </Card>
  );
}

/**
 * isShown decides only how a failure is reported; the inputs and the run go on the same when the
 * panel is closed.
 */
function GeneratorForm({ isShown }: { isShown: boolean }) {
  const [wordOrId, setWordOrId] = useState("");
  const [examProfile, setExamProfile] = useState("general");
  const [learnerLevel, setLearnerLevel] = useState("intermediate");
  // Kept as text, so that the field can be empty for a moment while a number is typed. It becomes
  // a number on submit.
  const [count, setCount] = useState(String(DEFAULT_COUNT));
  const [questionTypes, setQuestionTypes] = useState<readonly TemplateQuestionType[]>([
    "en_to_cn",
    "cn_to_en",
  ]);
  // Set only when a run is done, so the former result stays in sight while the next one runs and
  // also when that one fails.
  const [result, setResult] = useState<TemplateGenerationResult | null>(null);
  // The alert for the problem lies within the hidden part while the panel is closed, so inline
  // holds only while it can be seen.
  const generation = useAction(templateGenerationWrite, {
    failed: messageFirst("生成失败"),
    inline: isShown,
    onDone: setResult,
  });
  const start = (event: FormEvent) => {
    event.preventDefault();
    // The min and max of the field guide only the input in the browser; the range from 1 to 20 is
    // enforced here.
    const maxQuestions = readCount(count);
    generation.run({ wordOrId, examProfile, learnerLevel, questionTypes, maxQuestions });
  };
  // Works on the latest list, not on that of the last render. A type ticked again goes to the end:
  // unticking and ticking en_to_cn turns en_to_cn, cn_to_en into cn_to_en, en_to_cn.
  const tick = (type: TemplateQuestionType, on: boolean) =>
    setQuestionTypes((types) => (on ? [...types, type] : types.filter((other) => other !== type)));

  return (
    <form onSubmit={start} className="space-y-3">
      <div className="grid gap-3 sm:grid-cols-[2fr_1fr_1fr_6rem]">
        <TextField
          label="单词"
          placeholder="word 或 word_id"
          value={wordOrId}
          onText={setWordOrId}
        />
        <ValueField
          label="exam_profile"
          values={EXAM_PROFILES}
          value={examProfile}
          onValue={setExamProfile}
        />
        <ValueField
          label="learner_level"
          values={LEARNER_LEVELS}
          value={learnerLevel}
          onValue={setLearnerLevel}
        />
        <TextField
          label="最多题数"
          type="number"
          min={1}
          max={MOST}
          value={count}
          onText={setCount}
        />
      </div>
      <fieldset aria-label="题型" className="flex flex-wrap gap-x-5">
        {TYPES.map((type) => (
          <Checkbox
            key={type}
            label={type}
            checked={questionTypes.includes(type)}
            onCheckedChange={(on) => tick(type, on)}
          />
        ))}
      </fieldset>
      <Button type="submit" once busy={generation.busy} disabled={!wordOrId.trim()}>
        {generation.busy ? "生成中..." : "生成并保存模板题"}
      </Button>
      {generation.problem && <Alert variant="destructive">{generation.problem}</Alert>}
      {result && <GenerationResult {...result} />}
    </form>
  );
}

/**
 * A type is named once for each question saved with it, so repeats are possible, and "-" stands
 * for none. The skipped entries appear as JSON with their reasons, and aria-live has screen
 * readers announce the outcome.
 */
function GenerationResult({ saved, skipped }: TemplateGenerationResult) {
  const types = saved.map(({ question_type }) => question_type).join(", ");
  return (
    <div aria-live="polite" className="space-y-1 text-sm">
      <p className="font-medium">{`成功保存：${saved.length}；跳过：${skipped.length}`}</p>
      <p>{`生成题型：${types || "-"}`}</p>
      {skipped.length > 0 && (
        <pre
          // Scrolls by keyboard too.
          // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex
          tabIndex={0}
          className="max-h-48 overflow-auto rounded-lg bg-muted p-3 font-mono text-xs"
        >
          {JSON.stringify(skipped, null, 2)}
        </pre>
      )}
    </div>
  );
}
