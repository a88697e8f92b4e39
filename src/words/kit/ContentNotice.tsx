import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";

interface ContentNoticeProps {
  children: ReactNode;
  /** Something is on its way. */
  busy?: boolean;
  onRetry?: () => void;
  className?: string;
}

/** What a card or a dialog says instead of its content. */
export function ContentNotice({ children, busy = false, onRetry, className }: ContentNoticeProps) {
  const { t } = useI18n();
  return (
    <output
      className={cn(
        "flex flex-wrap items-center justify-center gap-x-3 gap-y-2 py-2 text-center text-muted-foreground",
        className,
      )}
    >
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
