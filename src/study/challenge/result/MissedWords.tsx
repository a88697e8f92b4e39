import { BookPlus, Check } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import type { ChallengeResultQuestion } from "@/study/api/challengeResults";
import { useAdditionOffer } from "@/study/wordbook/useAdditionOffer";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { defaultWordbookWrite } from "@/words/api/wordbooks";
import { LONG_LABEL } from "../ChallengeStatusCard";
import { keepDashes } from "../keepDashes";
import { MissedQuestionCard } from "./MissedQuestionCard";
import { getWordIds } from "./resultQuestions";

interface MissedWordsProps {
  questions: readonly ChallengeResultQuestion[];
  /** Opens the upgrade offer when the error leads to a membership, and tells whether it did. */
  onExplanationRefused: (error: unknown) => boolean;
}

export function MissedWords(props: MissedWordsProps) {
  const { questions, onExplanationRefused } = props;
  const { t, tn } = useI18n();
  const email = useAuth().user?.email ?? "";
  const addition = useAction(defaultWordbookWrite(email), {
    done: t("challengeResult.addWordsSuccess"),
    failed: t("challengeResult.addWordsFailed"),
    onFailed: useAdditionOffer(),
  });
  const { added_word_ids = [], already_existed_word_ids = [] } = addition.result ?? {};
  const wordIds = getWordIds(questions);
  const isDone = wordIds.every(
    (id) => added_word_ids.includes(id) || already_existed_word_ids.includes(id),
  );

  return (
    <section className="flex flex-col gap-4">
      <SectionHead
        title={tn("challengeResult.wrongWordsHeading", questions.length)}
        description={t("challengeResult.wrongWordsHelper")}
      />
      <ul className="flex flex-col gap-3">
        {questions.map((question, index) => (
          <MissedQuestionCard
            key={question.question_id ?? index}
            question={question}
            onMembershipError={onExplanationRefused}
          />
        ))}
      </ul>
      {wordIds.length > 0 && (
        <div className="flex flex-col gap-2">
          <Button
            size="lg"
            className={LONG_LABEL}
            busy={addition.busy}
            disabled={isDone}
            onClick={() => addition.run(wordIds)}
          >
            {isDone ? <Check aria-hidden /> : <BookPlus aria-hidden />}
            {isDone
              ? t("challengeResult.addWordsButtonDone")
              : tn("challengeResult.addWordsButton", wordIds.length)}
          </Button>
          <p className="text-center text-sm text-muted-foreground">
            {keepDashes(t("challengeResult.addWordsHelper"))}
          </p>
        </div>
      )}
    </section>
  );
}
