import type { Load } from "@/ui/load";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";

interface StaleNoticeProps {
  query: Load<unknown>;
  failed: (error: Error) => string;
}

/** Says of what stays in sight that it could not be read again, where it would pass for the present state. */
export function StaleNotice({ query, failed }: StaleNoticeProps) {
  const { data, error, isFetching, refetch } = query;
  if (data === undefined || !error) return null;
  return (
    <LoadErrorNotice busy={isFetching} onRetry={() => void refetch()}>
      {`显示的可能不是最新内容：${failed(error)}`}
    </LoadErrorNotice>
  );
}
