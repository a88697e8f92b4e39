import type { ReactElement, ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { Load } from "./load";
import { LoadErrorNotice } from "./LoadErrorNotice";
import { PageSpinner } from "./Spinner";

interface LoadedProps<Data> {
  query: Load<Data>;
  /** The shape of what will come. */
  waiting?: ReactNode;
  /** What a failure reads like, or what stands in the notice's place. */
  failed?: string | ((error: Error) => string | ReactElement);
  /** In place of a missing record or a list without entries. */
  empty?: ReactNode;
  children: (data: NonNullable<Data>) => ReactNode;
}

/**
 * Waiting, failed, empty or there. What is there stays in sight while it is read again, and also
 * when that fails.
 */
export function Loaded<Data>({ query, waiting, failed, empty, children }: LoadedProps<Data>) {
  const { data, error } = query;
  if (data === undefined) {
    if (!error) return waiting ?? <PageSpinner />;
    const notice = typeof failed === "function" ? failed(error) : failed;
    if (notice && typeof notice !== "string") return notice;
    return <FailedLoads queries={[query]}>{notice}</FailedLoads>;
  }
  const isEmpty = data === null || (Array.isArray(data) && data.length === 0);
  return isEmpty && empty !== undefined ? empty : children(data as NonNullable<Data>);
}

interface FailedLoadsProps {
  queries: readonly Load<unknown>[];
  children?: string | undefined;
}

/** One notice for all that could not be loaded, on a screen that shows the rest. */
export function FailedLoads({ queries, children }: FailedLoadsProps) {
  const { t } = useI18n();
  const failed = queries.filter(({ data, error }) => data === undefined && error);
  if (failed.length === 0) return null;
  return (
    <LoadErrorNotice
      busy={failed.some(({ isFetching }) => isFetching)}
      onRetry={() => failed.forEach(({ refetch }) => void refetch())}
    >
      {children ?? t("challengeResult.loadFailed")}
    </LoadErrorNotice>
  );
}
