import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import type { Load } from "@/ui/load";

/** A failed part of a small dialog, in one line. */
export function RetryLine({ query, text }: { query: Load<unknown>; text: string }) {
  const { t } = useI18n();
  const { isFetching, refetch } = query;
  return (
    <p
      role="alert"
      className="flex flex-wrap items-center gap-x-3 gap-y-1 text-sm text-destructive"
    >
      {text}
      <Button variant="outline" size="sm" disabled={isFetching} onClick={() => void refetch()}>
        {isFetching ? t("library.addToWordbook.retrying") : t("common.retry")}
      </Button>
    </p>
  );
}
