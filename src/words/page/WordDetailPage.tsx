import { useQuery } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import { useParams } from "react-router";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageSpinner } from "@/ui/Spinner";
import { wordQuery } from "../api/wordService";
import { BackButton } from "./BackButton";
import { WordDetail } from "./WordDetail";

export default function WordDetailPage() {
  const { id } = useParams();
  const { t } = useI18n();
  const { data: word, isPending, error, isFetching, refetch } = useQuery(wordQuery(id));

  if (isPending) return <PageSpinner />;
  return (
    <div className="mx-auto max-w-3xl space-y-4 pt-safe-4 pb-14 md:space-y-5 md:pt-8 md:pb-0">
      {word && <WordDetail key={word.id} word={word} />}
      {!word && error && errorStatus(error) !== 404 && (
        <LoadErrorNotice onRetry={() => void refetch()} busy={isFetching}>
          {t("wordDetail.vocabularyMembership.loadFailed")}
        </LoadErrorNotice>
      )}
      {!word && (!error || errorStatus(error) === 404) && (
        <EmptyState icon={<SearchX />} title={t("wordDetail.notFound")} />
      )}
      <BackButton />
    </div>
  );
}
