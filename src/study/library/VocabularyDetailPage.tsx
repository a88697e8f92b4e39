import { useQuery } from "@tanstack/react-query";
import { BookOpen, Check, Plus, SearchX } from "lucide-react";
import { useState } from "react";
import { Link, useNavigate, useParams } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { vocabularyBySlugQuery } from "@/study/api/vocabularies";
import { saveLearnSelection } from "@/study/learn/learnSelection";
import { useVocabularyWordPage } from "@/study/vocabulary-words/useVocabularyWordPage";
import { VocabularyWordList } from "@/study/vocabulary-words/VocabularyWordList";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import type { VocabularyList } from "@/words/api/records";
import { useEnrollment } from "./useEnrollment";

export default function VocabularyDetailPage() {
  const { t, tn } = useI18n();
  const { slug = "" } = useParams();
  const vocabulary = useQuery(vocabularyBySlugQuery(slug));
  const list = vocabulary.data;
  return (
    <Page
      backTo="/library"
      title={list?.name ?? t("nav.library")}
      description={list && tn("learn.selector.wordCount", list.cached_word_count ?? 0)}
      actions={list && <JoinButton key={list.id} list={list} />}
    >
      <Loaded
        query={vocabulary}
        empty={
          <EmptyState
            icon={<SearchX />}
            title={t("library.notFound")}
            action={
              <Button asChild>
                <Link to="/library">{t("library.backToList")}</Link>
              </Button>
            }
          />
        }
      >
        {({ id }) => <Words key={id} vocabularyId={id} />}
      </Loaded>
    </Page>
  );
}

function Words({ vocabularyId }: { vocabularyId: string }) {
  const { t } = useI18n();
  return (
    <VocabularyWordList
      page={useVocabularyWordPage(vocabularyId)}
      searchPlaceholder={t("library.searchPlaceholder")}
      emptyState={<EmptyState icon={<BookOpen />} title={t("library.noWordsInVocab")} />}
    />
  );
}

function JoinButton({ list }: { list: VocabularyList }) {
  const { t, tn } = useI18n();
  const navigate = useNavigate();
  const [isEnrolled, setEnrolled] = useState(false);
  const enrollment = useEnrollment(({ copy, added, skipped }) => {
    if (copy) saveLearnSelection(copy);
    setEnrolled(true);
    if (added > 0) {
      const suffix = skipped > 0 ? tn("library.enrollSuccessSkippedSuffix", skipped) : "";
      toast.success(tn("library.enrollSuccessBase", added) + suffix);
    } else {
      toast.info(tn("library.enrollAllAlready", skipped));
    }
    void navigate("/learn");
  });

  return (
    <Button busy={enrollment.busy} disabled={isEnrolled} onClick={() => enrollment.run(list)}>
      {isEnrolled ? <Check aria-hidden /> : <Plus aria-hidden />}
      {t(isEnrolled ? "library.enrolled" : "library.joinLearningPlan")}
    </Button>
  );
}
