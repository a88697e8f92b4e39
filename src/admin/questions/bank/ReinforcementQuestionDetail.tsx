/*
 * Shows one question read-only in an OpenedPanel, with the short values in a row and the long
 * texts in a definition list. The stored options go through parseQuestionOptions first, and each
 * result becomes a list item. It holds no state: the parent passes the question and takes the
 * panel away when onClose is called.
 */
import type { ReactNode } from "react";
import type { ReinforcementQuestion } from "../api/bankQuestions";
import { parseQuestionOptions } from "../model/bankQuestionRules";
import { OpenedPanel } from "./OpenedPanel";

/**
 * Line breaks within a text are kept by whitespace-pre-line, and break-words wraps a long unbroken
 * text within its column.
 */
function Block({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className="min-w-0">
      <dt className="text-xs text-muted-foreground">{name}</dt>
      <dd className="mt-0.5 break-words whitespace-pre-line">{children}</dd>
    </div>
  );
}

interface ReinforcementQuestionDetailProps {
  question: ReinforcementQuestion;
  onClose: () => void;
}

export function ReinforcementQuestionDetail(props: ReinforcementQuestionDetailProps) {
  const { question, onClose } = props;
  // The names serve as React keys too, so each must occur once. An empty word_text shows as "-".
  const facts = [
    ["word", question.word_text || "-"],
    ["type", question.question_type],
    ["exam", question.exam_profile],
    ["level", question.learner_level],
    ["source", question.source_type],
    ["status", question.quality_status],
  ];
  return (
    <OpenedPanel title="题目详情" onClose={onClose}>
      <ul className="flex flex-wrap gap-x-5 gap-y-1 text-sm">
        {facts.map(([name, value]) => (
          <li key={name}>
            <span className="text-muted-foreground">{name}:</span>
            {value}
          </li>
        ))}
      </ul>
      <dl className="grid gap-x-6 gap-y-3 text-sm md:grid-cols-2">
        <Block name="prompt">{question.prompt}</Block>
        <Block name="options">
          <ul className="list-disc pl-5">
            {parseQuestionOptions(question.options).map((option) => (
              <li key={option}>{option}</li>
            ))}
          </ul>
        </Block>
        <Block name="correct_answer">{question.correct_answer}</Block>
        <Block name="explanation">{question.explanation || "-"}</Block>
      </dl>
    </OpenedPanel>
  );
}
