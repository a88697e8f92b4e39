import { RotateCw } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "./Alert";
import { Button } from "./Button";

interface LoadErrorNoticeProps {
  /** The text: what could not be loaded, and why. */
  children: ReactNode;
  onRetry: () => void;
  busy?: boolean;
  className?: string;
}

export function LoadErrorNotice({ children, onRetry, busy, className }: LoadErrorNoticeProps) {
  const { t } = useI18n();
  return (
    <Alert
      variant="destructive"
      className={className}
      action={
        <Button variant="outline" size="sm" busy={busy} onClick={onRetry}>
          <RotateCw aria-hidden />
          {t("common.retry")}
        </Button>
      }
    >
      {children}
    </Alert>
  );
}
