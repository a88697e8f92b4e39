import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";

interface MissingTextProps {
  onLeave: () => void;
  /** It may only not have been found this time. */
  onRetry?: (() => void) | undefined;
  children: ReactNode;
}

/** In place of a text that was to be read. */
export function MissingText({ onLeave, onRetry, children }: MissingTextProps) {
  const { t } = useI18n();
  return (
    <StatusCard
      title={children}
      onRetry={onRetry}
      actions={
        <Button variant={onRetry ? "outline" : "default"} onClick={onLeave}>
          {t("chat.practice.backToCustom")}
        </Button>
      }
    />
  );
}
