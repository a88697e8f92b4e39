import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { Loaded } from "@/ui/Loaded";
import { dailyAddWordsUsageQuery } from "../api/wordbooks";
import { dailyUsageText } from "./quotaTexts";
import { RetryLine } from "./RetryLine";

export function DailyQuotaLine({ email }: { email: string }) {
  const texts = useI18n();
  const { t } = texts;
  const usage = useQuery({ ...dailyAddWordsUsageQuery(email), enabled: email !== "" });
  const line = (text: string | null) =>
    text && <p className="text-sm text-muted-foreground">{text}</p>;
  return (
    <Loaded
      query={usage}
      waiting={line(t("library.addToWordbook.quotaLoading"))}
      failed={() => <RetryLine query={usage} text={t("library.addToWordbook.quotaLoadFailed")} />}
    >
      {(quota) => line(dailyUsageText(quota, texts))}
    </Loaded>
  );
}
