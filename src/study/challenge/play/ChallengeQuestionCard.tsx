import { type MouseEvent, useEffect, useRef, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { ChallengeQuestion } from "@/study/api/challenges";
import { resolveChallengeOptionDisplayConfig } from "@/study/questions/optionDisplay";
import { OptionList } from "@/study/questions/OptionList";
import { QuestionStem } from "@/study/questions/QuestionStem";
import { ignoreDoublePress, isDoublePress } from "@/ui/doublePress";
import { Progress } from "@/ui/Progress";
import { Spinner } from "@/ui/Spinner";
import { percentOf } from "../score";

export interface ChosenOption {
  text: string;
  /** Its place in the order shown. */
  position: number;
  /** From the first sight of the question to the choice. */
  elapsedMs: number;
}

/** Nobody has seen a question sooner than this: the press was meant for the one before. */
const FIRST_SIGHT_MS = 200;

interface ChallengeQuestionCardProps {
  question: ChallengeQuestion;
  index: number;
  total: number;
  /** An answer is on its way. */
  grading: boolean;
  /** Why the last answer was not taken. */
  problem: MessageKey | null;
  onSelect: (option: ChosenOption) => void;
}

/** One question; mount it anew for the next one. */
export function ChallengeQuestionCard(props: ChallengeQuestionCardProps) {
  const { question, index, total, grading, problem, onSelect } = props;
  const { t } = useI18n();
  const [shownAt] = useState(Date.now);
  // On the clock of the presses: a busy phone tells of one long after it.
  const [seenFrom] = useState(() => performance.now() + FIRST_SIGHT_MS);
  const [chosen, setChosen] = useState<string | null>(null);
  const heading = useRef<HTMLDivElement>(null);

  // The last question has taken the focus with it, and long options may have been scrolled to.
  useEffect(() => {
    if (index === 0) return;
    window.scrollTo({ top: 0 });
    heading.current?.focus({ preventScroll: true });
  }, [index]);

  /** An answer is final, and options come under the finger that has just answered, or begun. */
  const guardAnswer = (event: MouseEvent) => {
    const isUnseen = event.timeStamp < seenFrom || isDoublePress(event);
    // The keyboard's clicks have no detail; its focus does not stay on an option.
    if (event.detail > 0 && isUnseen) event.stopPropagation();
    else ignoreDoublePress(event);
  };

  const options = (question.options ?? []).map((text, position) => ({
    key: String(position),
    text,
  }));
  const counter = t("challengePlay.questionCounter", { current: index + 1, total });

  return (
    <section className="flex w-full flex-col gap-6">
      <div className="flex flex-col gap-2.5">
        <p className="flex h-5 items-center justify-between text-sm text-muted-foreground tabular-nums">
          {counter}
          {grading && (
            <span className="animate-late-in">
              <Spinner />
            </span>
          )}
        </p>
        <Progress value={percentOf(index, total)} aria-label={counter} />
      </div>
      <div
        ref={heading}
        tabIndex={-1}
        className="animate-fade-in rounded-3xl border border-border bg-card p-6 shadow-sm outline-none md:p-8"
      >
        <QuestionStem
          text={question.rendered_stem ?? ""}
          className="text-xl leading-relaxed font-semibold"
        />
      </div>
      <div onClickCapture={guardAnswer}>
        <OptionList
          options={options}
          config={resolveChallengeOptionDisplayConfig(question)}
          chosen={grading ? chosen : null}
          disabled={grading}
          stateClass={({ key }) =>
            grading && key === chosen
              ? "border-primary bg-primary/8"
              : "bg-card active:scale-[0.99]"
          }
          onChoose={({ key, text }, position) => {
            setChosen(key);
            onSelect({ text, position, elapsedMs: Math.max(0, Date.now() - shownAt) });
          }}
        />
      </div>
      {problem && (
        <p role="alert" className="text-center text-sm text-destructive">
          {t(problem)}
        </p>
      )}
    </section>
  );
}
