import { CircleCheck, CircleX } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { ReinforcementAnswer, ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { cn } from "@/ui/cn";
import { getCorrectOption } from "./practiceQuestion";
import { scrollToNew } from "./scrollToNew";

interface AnswerFeedbackProps {
  question: ReinforcementPracticeQuestion;
  answer: ReinforcementAnswer;
  /** The offer to explain more. */
  children: ReactNode;
}

export function AnswerFeedback({ question, answer, children }: AnswerFeedbackProps) {
  const { t } = useI18n();
  const Icon = answer.correct ? CircleCheck : CircleX;
  return (
    <div className="flex flex-col gap-2 border-t border-border pt-4">
      <output
        ref={scrollToNew}
        className={cn(
          "flex scroll-mb-44 items-start gap-2 font-medium md:scroll-mb-24",
          answer.correct ? "text-success" : "text-destructive",
        )}
      >
        <Icon aria-hidden className="mt-0.5 size-5 shrink-0" />
        {answer.correct
          ? t("review.reinforcement.correct")
          : t("review.reinforcement.incorrect", { answer: getCorrectOption(question) })}
      </output>
      {question.explanation && (
        <p className="text-sm whitespace-pre-line">
          <span className="text-muted-foreground">
            {t("review.reinforcement.explanationLabel")}
          </span>
          {question.explanation}
        </p>
      )}
      {children}
    </div>
  );
}
