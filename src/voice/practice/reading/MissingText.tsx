import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";

interface MissingTextProps {
  /** Where the text was looked for. */
  drafts: UseQueryResult;
  onLeave: () => void;
  /** Says that there is no such text any more. */
  children: ReactNode;
}

/** In place of a text that was to be read. */
export function MissingText({ drafts, onLeave, children }: MissingTextProps) {
  const { t } = useI18n();
  const isUnknown = drafts.isError && errorStatus(drafts.error) !== 404;
  return (
    <StatusCard
      title={isUnknown ? t("challengeResult.loadFailed") : children}
      onRetry={isUnknown ? () => void drafts.refetch() : undefined}
      actions={
        <Button variant={isUnknown ? "outline" : "default"} onClick={onLeave}>
          {t("chat.practice.backToCustom")}
        </Button>
      }
    />
  );
}
