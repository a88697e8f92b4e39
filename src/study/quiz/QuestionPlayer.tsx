import { ArrowLeft, ArrowRight } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { useAction } from "@/session/useAction";
import {
  quizResultWrite,
  type ReinforcementPracticeQuestion,
  type ReinforcementResultSummary,
} from "@/study/api/reinforcement";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { Progress } from "@/ui/Progress";
import { AnswerExplanation } from "./AnswerExplanation";
import { AnswerFeedback } from "./AnswerFeedback";
import {
  buildReinforcementAnswer,
  FIRST_QUESTION,
  getShownAnswer,
  goBack,
  goNext,
  summarizeAnswers,
  upsertAnswer,
} from "./practiceProgress";
import { QuestionCard } from "./QuestionCard";
import { getLimitUpsellText, getSubmitErrorText, isAlreadySubmitted } from "./reinforcementTexts";
import { useExplanations } from "./useExplanations";

interface QuestionPlayerProps {
  /** At least one. */
  questions: readonly ReinforcementPracticeQuestion[];
  sessionId: string;
  onFinished: (summary: ReinforcementResultSummary) => void;
  /** The backend has the answers; only its reply never came. */
  onAlreadySubmitted: () => void;
}

/** One question at a time, right or wrong at once; all answers are sent at the end. */
export function QuestionPlayer(props: QuestionPlayerProps) {
  const { questions, sessionId, onFinished, onAlreadySubmitted } = props;
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const email = useAuth().user?.email ?? "";
  const [progress, setProgress] = useState(FIRST_QUESTION);
  const submission = useAction(quizResultWrite(sessionId, email), {
    onDone: ({ result_summary }, answers) => onFinished(summarizeAnswers(answers, result_summary)),
    onFailed: (error) => {
      const offer = getLimitUpsellText(error, t);
      if (offer !== null) offerMembership(offer);
      if (isAlreadySubmitted(error)) onAlreadySubmitted();
      return offer !== null;
    },
    failed: (error) => getSubmitErrorText(error, t),
    inline: true,
  });
  const explanations = useExplanations(sessionId, () =>
    offerMembership(t("review.reinforcement.explanationMembershipRequired")),
  );
  useLearningActivity({ activityType: "reinforcement", enabled: true, sourceRef: sessionId });

  const question = questions[progress.index] ?? {};
  const answer = getShownAnswer(progress, question);
  const isLast = progress.index === questions.length - 1;

  const give = (optionIndex: number | null) =>
    setProgress({ ...progress, pending: buildReinforcementAnswer(question, optionIndex) });

  const advance = () => {
    if (!answer) return;
    if (!isLast) return setProgress(goNext(progress, answer));
    const answers = upsertAnswer(progress.answers, answer);
    setProgress({ ...progress, answers, pending: null });
    submission.run(answers);
  };

  const card = useRef<HTMLElement>(null);
  const nextButton = useRef<HTMLButtonElement>(null);
  const isAnswered = answer !== null;
  useEffect(() => {
    window.scrollTo(0, 0);
    card.current?.focus({ preventScroll: true });
  }, [progress.index]);
  useEffect(() => {
    // The pressed option is off now: the keyboard goes on with what comes next.
    if (isAnswered) nextButton.current?.focus({ preventScroll: true });
  }, [isAnswered]);

  const counter = t("review.reinforcement.questionCounter", {
    current: progress.index + 1,
    total: questions.length,
  });
  return (
    <>
      <header className="flex items-center gap-3">
        <Button asChild variant="ghost" size="icon" className="-ml-2.5">
          <Link to="/review" aria-label={t("common.back")}>
            <ArrowLeft aria-hidden />
          </Link>
        </Button>
        <Progress
          value={((progress.index + (isAnswered ? 1 : 0)) / questions.length) * 100}
          aria-label={counter}
        />
        <p className="shrink-0 text-sm font-medium text-muted-foreground tabular-nums">{counter}</p>
      </header>

      <QuestionCard ref={card} question={question} answer={answer} onChoose={give}>
        {answer && (
          <AnswerFeedback question={question} answer={answer}>
            <AnswerExplanation
              explanation={explanations.getExplanation(question, answer)}
              onToggle={() => void explanations.toggleExplanation(question, answer)}
            />
          </AnswerFeedback>
        )}
      </QuestionCard>

      <BottomBar className="flex flex-col gap-2">
        {isLast && submission.problem && (
          <p role="alert" className="text-center text-sm text-destructive">
            {submission.problem}
          </p>
        )}
        <div className="flex gap-2.5">
          <Button
            variant="outline"
            size="lg"
            className="px-4"
            disabled={submission.busy || progress.index === 0}
            onClick={() => setProgress(goBack(progress))}
          >
            {t("review.reinforcement.previousQuestion")}
          </Button>
          <Button
            variant="outline"
            size="lg"
            className="px-4"
            disabled={submission.busy || isAnswered}
            onClick={() => give(null)}
          >
            {t("common.skip")}
          </Button>
          <Button
            ref={nextButton}
            size="lg"
            className="flex-1 px-2 whitespace-nowrap"
            busy={submission.busy}
            disabled={!isAnswered}
            onClick={advance}
          >
            {isLast
              ? t("review.reinforcement.finishSubmit")
              : t("review.reinforcement.nextQuestion")}
            {!isLast && <ArrowRight aria-hidden className="hidden min-[24rem]:block" />}
          </Button>
        </div>
      </BottomBar>
    </>
  );
}
