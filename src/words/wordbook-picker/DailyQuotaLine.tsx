import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { dailyAddWordsUsageQuery, dailyUsageText } from "@/study/api/wordbooks";
import { RetryLine } from "./RetryLine";

export function DailyQuotaLine({ email }: { email: string }) {
  const texts = useI18n();
  const { t } = texts;
  const usage = useQuery({ ...dailyAddWordsUsageQuery(email), enabled: email !== "" });

  if (usage.isError && !usage.data) {
    return (
      <RetryLine
        text={t("library.addToWordbook.quotaLoadFailed")}
        busy={usage.isFetching}
        onRetry={() => void usage.refetch()}
      />
    );
  }
  return (
    <p className="text-sm text-muted-foreground">
      {usage.data ? dailyUsageText(usage.data, texts) : t("library.addToWordbook.quotaLoading")}
    </p>
  );
}
