import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";

interface QuizNoticeProps {
  /** None: trying again would change nothing. */
  onRetry?: (() => void) | undefined;
  children: string;
}

/** Why there is no question to answer, and the ways on. */
export function QuizNotice({ onRetry, children }: QuizNoticeProps) {
  const { t } = useI18n();
  return (
    <StatusCard
      tone={onRetry ? "destructive" : "info"}
      title={<span className="font-sans text-lg font-medium">{children}</span>}
      onRetry={onRetry}
      actions={
        <Button asChild variant={onRetry ? "outline" : "default"}>
          <Link to="/review">{t("common.back")}</Link>
        </Button>
      }
    />
  );
}
