import { useI18n } from "@/i18n/I18nProvider";
import { splitDurationMs } from "../score";

/** A time in words, such as "1m 5s"; null when it is not known. */
export function useDurationText() {
  const { t } = useI18n();
  return (ms: number | null | undefined): string | null => {
    const parts = splitDurationMs(ms);
    if (!parts) return null;
    return parts.minutes > 0
      ? t("challengeResult.durationMinuteSecond", parts)
      : t("challengeResult.durationSecond", { seconds: parts.seconds });
  };
}
