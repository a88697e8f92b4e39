import { Sparkles } from "lucide-react";
import { unhurriedWrite } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import type { ChallengeResultQuestion } from "@/study/api/challengeResults";
import { explainReviewQuestion } from "@/study/api/reviewExplanation";
import { ExplanationText } from "@/study/questions/ExplanationText";
import { QuestionStem } from "@/study/questions/QuestionStem";
import { Button } from "@/ui/Button";
import { getPosLabel } from "@/words/api/pos";

interface MissedQuestionCardProps {
  question: ChallengeResultQuestion;
  /** Takes over an error that leads to a membership, and tells whether it did. */
  onMembershipError: (error: unknown) => boolean;
}

export function MissedQuestionCard({ question, onMembershipError }: MissedQuestionCardProps) {
  const { t, locale } = useI18n();
  const { word, rendered_stem, correct_answer, sense_explanation, question_id } = question;
  const given = question.answered ? question.selected_answer?.trim() : "";
  const shownAnswer = given || t("challengeResult.notAnswered");
  const shortPos = (pos: string) => getPosLabel(pos, locale).short;

  const explanation = useAction(unhurriedWrite(explainReviewQuestion), {
    failed: t("challengeResult.explainFailed"),
    onFailed: onMembershipError,
    inline: true,
  });
  const explain = () =>
    explanation.run({
      questionId: question_id ?? undefined,
      correctAnswer: correct_answer ?? "",
      selectedAnswer: shownAnswer,
      renderedQuestionText: rendered_stem ?? "",
    });

  return (
    <li className="flex flex-col gap-3 rounded-2xl border border-border p-4">
      {word && (
        <div>
          <p className="flex flex-wrap items-baseline justify-between gap-x-3">
            <strong className="font-word text-lg">{word.word}</strong>
            <span className="text-sm text-muted-foreground">
              {word.phonetic && `/${word.phonetic}/ `}
              {word.pos && shortPos(word.pos)}
            </span>
          </p>
          {word.meaning_cn && <p className="text-sm">{word.meaning_cn}</p>}
        </div>
      )}
      <div className="flex flex-col gap-2 rounded-xl bg-muted/70 px-3.5 py-3 text-sm">
        {rendered_stem && <QuestionStem text={rendered_stem} className="text-muted-foreground" />}
        <p>
          {t("challengeResult.yourAnswerPrefix")}
          <span className="text-destructive">{shownAnswer}</span>
        </p>
        <p>
          {t("challengeResult.correctAnswerPrefix")}
          <span className="font-medium text-success">{correct_answer}</span>
        </p>
      </div>
      {sense_explanation?.pos && (
        <p className="rounded-xl bg-warning/10 px-3.5 py-3 text-sm">
          {/* "adj." at the end of a sentence brings a full stop along. */}
          {t("challengeResult.senseExplanation", { pos: shortPos(sense_explanation.pos) }).replace(
            "..",
            ".",
          )}
        </p>
      )}
      {explanation.result === undefined && rendered_stem && correct_answer && (
        <Button variant="outline" size="sm" busy={explanation.busy} onClick={explain}>
          <Sparkles aria-hidden />
          {t("challengeResult.explainButton")}
        </Button>
      )}
      {(explanation.busy || explanation.result) && (
        <ExplanationText
          className="rounded-xl bg-muted/70 px-3.5 py-3 text-sm"
          text={explanation.result ?? ""}
        />
      )}
      {explanation.problem && (
        <p role="alert" className="text-sm text-destructive">
          {explanation.problem}
        </p>
      )}
    </li>
  );
}
