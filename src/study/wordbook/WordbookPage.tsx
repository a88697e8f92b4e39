import { BookHeart, Plus } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useVocabularyWordPage } from "@/study/vocabulary-words/useVocabularyWordPage";
import { VocabularyWordList } from "@/study/vocabulary-words/VocabularyWordList";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { AddWordToWordbookDialog } from "./AddWordToWordbookDialog";
import { useDefaultWordbook } from "./useDefaultWordbook";

export default function WordbookPage() {
  const { t, tn } = useI18n();
  const query = useDefaultWordbook();
  const wordbook = query.data;
  const words = useVocabularyWordPage(wordbook?.id);
  const [isAdding, setAdding] = useState(false);

  const emptyState = (
    <EmptyState
      icon={<BookHeart />}
      title={t("wordbook.empty.title")}
      description={t("wordbook.empty.description")}
    />
  );
  const list = (
    <VocabularyWordList
      page={words}
      searchPlaceholder={t("wordbook.searchPlaceholder")}
      emptyState={emptyState}
    />
  );

  return (
    <Page
      backTo="/"
      title={t("wordbook.title")}
      description={
        query.isPending
          ? t("wordbook.addWordDialog.loading")
          : wordbook && tn("learn.selector.wordCount", wordbook.word_count ?? 0)
      }
      actions={
        <Button disabled={!wordbook} onClick={() => setAdding(true)}>
          <Plus aria-hidden />
          {t("wordbook.addWord")}
        </Button>
      }
    >
      <Loaded query={query} waiting={list} empty={emptyState}>
        {() => list}
      </Loaded>
      {wordbook && (
        <AddWordToWordbookDialog
          open={isAdding}
          onOpenChange={setAdding}
          vocabularyId={wordbook.id}
        />
      )}
    </Page>
  );
}
