import type { ReactNode, Ref } from "react";
import type { ReinforcementAnswer, ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { resolveOptionDisplayConfig } from "@/study/questions/optionDisplay";
import { OptionList, type QuestionOption } from "@/study/questions/OptionList";
import { getOptionSlotRef } from "@/study/questions/optionSlot";
import { QuestionStem } from "@/study/questions/QuestionStem";
import { Badge } from "@/ui/Badge";
import { cn } from "@/ui/cn";
import { getCorrectOption, getShownOptions, getStem } from "./practiceQuestion";
import { getQuestionTypeBadge } from "./questionKind";

interface QuestionCardProps {
  question: ReinforcementPracticeQuestion;
  answer: ReinforcementAnswer | null;
  onChoose: (optionIndex: number) => void;
  /** Takes the focus when the question appears. */
  ref: Ref<HTMLElement>;
  /** What follows the options. */
  children: ReactNode;
}

const OPTION_LOOKS = {
  open: "active:scale-[0.99]",
  right: "border-success/60 bg-success/10 text-success after:content-['✓']",
  wrong: "border-destructive/50 bg-destructive/8 text-destructive after:content-['✕']",
  other: "opacity-75",
};

/** The room for the mark is there from the start, so that no line breaks anew with the answer. */
const MARK_PLACE =
  "relative pr-10 after:absolute after:top-1/2 after:right-4 after:-translate-y-1/2";

export function QuestionCard({ question, answer, onChoose, ref, children }: QuestionCardProps) {
  const badge = getQuestionTypeBadge(question);
  const correctOption = getCorrectOption(question);
  const options = getShownOptions(question).map((text, index) => ({
    key: getOptionSlotRef(index) || String(index),
    text,
  }));

  const config = resolveOptionDisplayConfig(question);
  const markPlace = config.layout === "compact" ? "after:hidden" : MARK_PLACE;

  const judge = ({ key, text }: QuestionOption): keyof typeof OPTION_LOOKS => {
    if (!answer) return "open";
    if (text === correctOption) return "right";
    return key === answer.selected_option_ref ? "wrong" : "other";
  };

  return (
    <section
      ref={ref}
      tabIndex={-1}
      // On wide screens the answer has its room from the start: the buttons below stay where they are.
      className="flex flex-col gap-5 rounded-3xl border border-border bg-card p-5 shadow-md outline-none md:grow md:p-8"
    >
      <div className="flex flex-col gap-3">
        {badge && <Badge variant="secondary">{badge}</Badge>}
        <QuestionStem text={getStem(question)} className="text-xl leading-relaxed font-medium" />
      </div>
      <OptionList
        options={options}
        config={config}
        chosen={answer?.selected_option_ref ?? null}
        disabled={answer !== null}
        stateClass={(option) => cn(markPlace, OPTION_LOOKS[judge(option)])}
        onChoose={(_option, index) => onChoose(index)}
      />
      {children}
    </section>
  );
}
