import { queryOptions } from "@tanstack/react-query";
import type { Translate } from "@/i18n/I18nProvider";
import { getTimeZone } from "@/platform/timeZone";
import { getMyLearningActivitySummary } from "@/session/activity/activityService";

export const studyTimeQuery = (email: string) =>
  queryOptions({
    queryKey: ["learning-activity-summary", email, getTimeZone()],
    queryFn: () => getMyLearningActivitySummary(email),
    staleTime: 60_000,
  });

export function formatStudyTime(seconds: number | undefined, t: Translate): string {
  const whole = Math.max(0, Math.round(seconds ?? 0));
  return whole > 0 && whole < 60
    ? t("dashboard.studyTime.lessThanAMinute")
    : t("dashboard.studyTime.minutes", { minutes: Math.floor(whole / 60) });
}
