import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";

interface SourceNoticeProps {
  children: ReactNode;
  /** Something is on its way. */
  busy?: boolean;
  onRetry?: () => void;
}

/** What a source's card says instead of data. */
export function SourceNotice({ children, busy = false, onRetry }: SourceNoticeProps) {
  const { t } = useI18n();
  return (
    <output className="flex flex-wrap items-center justify-center gap-x-3 gap-y-2 py-2 text-center text-muted-foreground">
      {busy && !onRetry && <Spinner />}
      <span>{children}</span>
      {onRetry && (
        <Button variant="outline" size="sm" busy={busy} onClick={onRetry}>
          {t("common.retry")}
        </Button>
      )}
    </output>
  );
}
