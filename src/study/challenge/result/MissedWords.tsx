import { useMutation, useQueryClient } from "@tanstack/react-query";
import { BookPlus, Check } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import type { ChallengeResultQuestion } from "@/study/api/challengeResults";
import { readableMessage } from "@/session/readableMessage";
import { addWordsToDefaultWordbook, dailyLimitUpsellText } from "@/study/api/wordbooks";
import { Button } from "@/ui/Button";
import { LONG_LABEL } from "../ChallengeStatusCard";
import { keepDashes } from "../keepDashes";
import { MissedQuestionCard } from "./MissedQuestionCard";
import { getWordIds } from "./resultQuestions";

interface MissedWordsProps {
  questions: readonly ChallengeResultQuestion[];
  showUpsell: (description: string) => void;
  /** Opens the upgrade offer when the error leads to a membership, and tells whether it did. */
  offerUpgrade: (error: unknown) => boolean;
  onExplanationRefused: (error: unknown) => boolean;
}

export function MissedWords(props: MissedWordsProps) {
  const { questions, showUpsell, offerUpgrade, onExplanationRefused } = props;
  const { t, tn } = useI18n();
  const email = useAuth().user?.email ?? "";
  const queryClient = useQueryClient();
  const [addedIds, setAddedIds] = useState<readonly string[]>([]);
  const wordIds = getWordIds(questions);
  const isDone = wordIds.every((id) => addedIds.includes(id));

  const addition = useMutation({
    mutationFn: () => addWordsToDefaultWordbook(email, wordIds),
    onSuccess: ({ added_word_ids, already_existed_word_ids }) => {
      setAddedIds([...added_word_ids, ...already_existed_word_ids]);
      toast.success(t("challengeResult.addWordsSuccess"));
      for (const changed of ["vocabularyWords", "writableWordbooks", "dashboard-stats"]) {
        void queryClient.invalidateQueries({ queryKey: [changed] });
      }
    },
    onError: (error) => {
      const limitText = dailyLimitUpsellText(error, { t, tn });
      if (limitText !== null) showUpsell(limitText);
      else if (!offerUpgrade(error)) {
        toast.error(readableMessage(error, t("challengeResult.addWordsFailed")));
      }
    },
  });

  return (
    <section className="flex flex-col gap-4">
      <div>
        <h2 className="text-lg font-semibold">
          {tn("challengeResult.wrongWordsHeading", questions.length)}
        </h2>
        <p className="text-sm text-muted-foreground">{t("challengeResult.wrongWordsHelper")}</p>
      </div>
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
            busy={addition.isPending}
            disabled={isDone}
            onClick={() => addition.mutate()}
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
