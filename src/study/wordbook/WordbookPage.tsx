import { BookHeart, Plus } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useVocabularyWordPage } from "@/study/vocabulary-words/useVocabularyWordPage";
import { VocabularyWordList } from "@/study/vocabulary-words/VocabularyWordList";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageHeader } from "@/ui/PageHeader";
import { AddWordToWordbookDialog } from "./AddWordToWordbookDialog";
import { useDefaultWordbook } from "./useDefaultWordbook";

export default function WordbookPage() {
  const { t, tn } = useI18n();
  const query = useDefaultWordbook();
  const wordbook = query.data;
  const words = useVocabularyWordPage(wordbook?.id, wordbook?.word_count);
  const [isAdding, setAdding] = useState(false);

  const addButton = (
    <Button disabled={!wordbook} onClick={() => setAdding(true)}>
      <Plus aria-hidden />
      {t("wordbook.addWord")}
    </Button>
  );
  const emptyState = (
    <EmptyState
      icon={<BookHeart />}
      title={t("wordbook.empty.title")}
      description={t("wordbook.empty.description")}
    />
  );

  return (
    <div className="mx-auto max-w-3xl pt-safe-5 md:pt-10">
      <PageHeader
        backTo="/"
        className="flex-nowrap *:last:shrink-0"
        title={t("wordbook.title")}
        description={
          query.isPending
            ? t("wordbook.addWordDialog.loading")
            : wordbook && tn("learn.selector.wordCount", wordbook.word_count ?? 0)
        }
        actions={addButton}
      />
      {query.isLoadingError && (
        <LoadErrorNotice onRetry={() => void query.refetch()}>
          {t("challengeResult.loadFailed")}
        </LoadErrorNotice>
      )}
      {wordbook === null && emptyState}
      {!query.isLoadingError && wordbook !== null && (
        <VocabularyWordList
          page={words}
          searchPlaceholder={t("wordbook.searchPlaceholder")}
          emptyState={emptyState}
        />
      )}
      {wordbook && (
        <AddWordToWordbookDialog
          open={isAdding}
          onOpenChange={setAdding}
          vocabularyId={wordbook.id}
        />
      )}
    </div>
  );
}
