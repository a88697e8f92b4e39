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
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageHeader } from "@/ui/PageHeader";
import { PageSpinner } from "@/ui/Spinner";
import type { VocabularyList } from "@/words/api/records";
import { useEnrollment } from "./useEnrollment";

export default function VocabularyDetailPage() {
  const { t } = useI18n();
  const { slug = "" } = useParams();
  const vocabulary = useQuery(vocabularyBySlugQuery(slug));

  if (vocabulary.isPending) return <PageSpinner />;
  return (
    <div className="mx-auto max-w-3xl pt-safe-5 md:pt-10">
      {vocabulary.data && <Vocabulary key={vocabulary.data.id} list={vocabulary.data} />}
      {vocabulary.data === null && (
        <EmptyState
          icon={<SearchX />}
          title={t("library.notFound")}
          action={
            <Button asChild>
              <Link to="/library">{t("library.backToList")}</Link>
            </Button>
          }
        />
      )}
      {vocabulary.isLoadingError && (
        <LoadErrorNotice onRetry={() => void vocabulary.refetch()}>
          {t("challengeResult.loadFailed")}
        </LoadErrorNotice>
      )}
    </div>
  );
}

function Vocabulary({ list }: { list: VocabularyList }) {
  const { t, tn } = useI18n();
  const words = useVocabularyWordPage(list.id, list.cached_word_count);

  return (
    <>
      <PageHeader
        backTo="/library"
        title={list.name}
        description={tn("learn.selector.wordCount", list.cached_word_count ?? 0)}
        actions={<JoinButton list={list} />}
      />
      <VocabularyWordList
        page={words}
        searchPlaceholder={t("library.searchPlaceholder")}
        emptyState={<EmptyState icon={<BookOpen />} title={t("library.noWordsInVocab")} />}
      />
    </>
  );
}

function JoinButton({ list }: { list: VocabularyList }) {
  const { t, tn } = useI18n();
  const navigate = useNavigate();
  const { enrollingId, enroll, upsellDialog } = useEnrollment();
  const [isEnrolled, setEnrolled] = useState(false);

  const join = async () => {
    const enrollment = await enroll(list);
    if (!enrollment) return;
    const { copy, added, skipped } = enrollment;
    if (copy) saveLearnSelection(copy);
    setEnrolled(true);
    if (added > 0) {
      const suffix = skipped > 0 ? tn("library.enrollSuccessSkippedSuffix", skipped) : "";
      toast.success(tn("library.enrollSuccessBase", added) + suffix);
    } else {
      toast.info(tn("library.enrollAllAlready", skipped));
    }
    void navigate("/learn");
  };

  return (
    <>
      <Button busy={enrollingId !== null} disabled={isEnrolled} onClick={() => void join()}>
        {isEnrolled ? <Check aria-hidden /> : <Plus aria-hidden />}
        {t(isEnrolled ? "library.enrolled" : "library.joinLearningPlan")}
      </Button>
      {upsellDialog}
    </>
  );
}
