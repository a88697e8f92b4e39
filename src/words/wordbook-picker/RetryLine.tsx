import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

interface RetryLineProps {
  text: string;
  busy: boolean;
  onRetry: () => void;
}

export function RetryLine({ text, busy, onRetry }: RetryLineProps) {
  const { t } = useI18n();
  return (
    <p
      role="alert"
      className="flex flex-wrap items-center gap-x-3 gap-y-1 text-sm text-destructive"
    >
      {text}
      <Button variant="outline" size="sm" disabled={busy} onClick={onRetry}>
        {busy ? t("library.addToWordbook.retrying") : t("common.retry")}
      </Button>
    </p>
  );
}
