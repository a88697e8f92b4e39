/*
 * Lists the identifying facts of a question type as label and value pairs, with a dash for a value
 * that is missing, so the grid keeps its shape before a type is chosen.
 */
import type { QuestionType } from "../api/questionTypes";

export function QuestionTypeInfo({ type }: { type: QuestionType | undefined }) {
  // The labels double as React keys and must stay distinct.
  const facts = [
    ["题型名称", type?.name_cn],
    ["stable_key", type?.stable_key],
    ["Handler", type?.handler_key],
    ["Parser", type?.parser_key],
    ["Renderer", type?.renderer_key],
    ["Grader", type?.grader_key],
    ["questions_per_item", type?.questions_per_item],
    ["状态", type?.status],
  ] as const;
  return (
    <dl className="grid grid-cols-2 gap-x-4 gap-y-2 text-sm lg:grid-cols-[repeat(4,auto)]">
      {facts.map(([label, value]) => (
        <div key={label} className="min-w-0">
          <dt className="text-xs text-muted-foreground">{label}</dt>
          <dd className="break-words">{value || "—"}</dd>
        </div>
      ))}
    </dl>
  );
}
