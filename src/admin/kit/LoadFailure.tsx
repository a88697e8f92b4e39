import type { Load } from "@/ui/load";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";

interface LoadFailureProps {
  query: Load<unknown>;
  failed: (error: Error) => string;
}

/** Says that something could not be read, or not again: what stays in sight would pass for the present state. */
export function LoadFailure({ query, failed }: LoadFailureProps) {
  const { data, error, isFetching, refetch } = query;
  if (!error) return null;
  return (
    <LoadErrorNotice busy={isFetching} onRetry={() => void refetch()}>
      {data === undefined ? failed(error) : `显示的可能不是最新内容：${failed(error)}`}
    </LoadErrorNotice>
  );
}
