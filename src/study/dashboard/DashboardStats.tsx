import { CalendarDays, Clock, Layers, Trophy } from "lucide-react";
import { formatNumber } from "@/i18n/formatNumber";
import { useI18n } from "@/i18n/I18nProvider";
import type { DashboardStats as Stats } from "@/study/api/reviewSchedule";
import { StatTile } from "@/ui/StatTile";
import { formatStudyTime } from "./studyTime";

interface DashboardStatsProps {
  stats: Partial<Stats> | undefined;
  studyTime: { today_seconds?: number; week_seconds?: number } | undefined;
}

const UNKNOWN = "—";

/** How far the learner is. What has not arrived shows as a dash, never as 0. */
export function DashboardStats({ stats, studyTime }: DashboardStatsProps) {
  const { t } = useI18n();
  const total = stats?.total_words_in_plan ?? 0;
  const mastered = stats?.mastered_count ?? 0;

  return (
    <ul className="grid grid-cols-2 gap-3 md:gap-4 lg:grid-cols-4">
      <StatTile
        label={t("dashboard.stats.totalWords")}
        value={stats ? formatNumber(total) : UNKNOWN}
        hint={t("dashboard.stats.inYourPlan")}
        icon={<Layers />}
      />
      <StatTile
        label={t("dashboard.stats.mastered")}
        value={stats ? formatNumber(mastered) : UNKNOWN}
        hint={
          total > 0 &&
          t("dashboard.progress.percentMastered", { percent: Math.round((100 * mastered) / total) })
        }
        icon={<Trophy />}
        tint="bg-success/12 text-success"
      />
      <StatTile
        label={t("dashboard.studyTime.thisWeek")}
        value={studyTime ? formatStudyTime(studyTime.week_seconds, t) : UNKNOWN}
        hint={t("dashboard.studyTime.title")}
        icon={<CalendarDays />}
        tint="bg-warning/14 text-warning"
      />
      <StatTile
        label={t("dashboard.studyTime.today")}
        value={studyTime ? formatStudyTime(studyTime.today_seconds, t) : UNKNOWN}
        hint={t("dashboard.studyTime.title")}
        icon={<Clock />}
        tint="bg-info/12 text-info"
      />
    </ul>
  );
}
