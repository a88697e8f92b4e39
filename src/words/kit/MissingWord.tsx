import type { UseQueryResult } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";

interface MissingWordProps {
  /** The settled query that has no word. */
  query: UseQueryResult<unknown>;
  /** Says that there is no such word. */
  notFound: string;
}

/** Tells a word that does not exist from one that could not be read. */
export function MissingWord({ query, notFound }: MissingWordProps) {
  const { t } = useI18n();
  const { error, isFetching, refetch } = query;
  if (!error || errorStatus(error) === 404) {
    return <EmptyState icon={<SearchX />} title={notFound} />;
  }
  return (
    <LoadErrorNotice onRetry={() => void refetch()} busy={isFetching}>
      {t("wordDetail.vocabularyMembership.loadFailed")}
    </LoadErrorNotice>
  );
}
