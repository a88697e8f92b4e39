import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dashboardStatsQuery } from "@/study/api/reviewSchedule";
import { AddWordToWordbookDialog } from "@/study/wordbook/AddWordToWordbookDialog";
import { useDefaultWordbook } from "@/study/wordbook/useDefaultWordbook";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { DailyTasksCard } from "./DailyTasksCard";
import { DashboardGreeting } from "./DashboardGreeting";
import { DashboardStats } from "./DashboardStats";
import { PointsSummaryCard } from "./PointsSummaryCard";
import { studyTimeQuery } from "./studyTime";
import { WordbookSummaryCard } from "./WordbookSummaryCard";

export default function DashboardPage() {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  // An app that was left open overnight must not greet with yesterday's numbers.
  const options = { enabled: email !== "", refetchOnWindowFocus: true };
  const stats = useQuery({ ...dashboardStatsQuery(email), ...options });
  const studyTime = useQuery({ ...studyTimeQuery(email), ...options });
  const wordbook = useDefaultWordbook({ staleTime: 60_000 });
  // The dialog stands here because one of its buttons goes away with the first word added.
  const [isAdding, setAdding] = useState(false);
  const addWord = () => setAdding(true);

  const failed = [stats, studyTime, wordbook].filter((query) => query.isLoadingError);

  return (
    <div className="flex flex-col gap-3 md:gap-4 md:pt-6">
      <DashboardGreeting
        stats={stats.data}
        isLoading={stats.isPending}
        onAddWords={wordbook.data ? addWord : null}
      />
      {failed.length > 0 && (
        <LoadErrorNotice onRetry={() => failed.forEach((query) => void query.refetch())}>
          {t("challengeResult.loadFailed")}
        </LoadErrorNotice>
      )}
      <DashboardStats stats={stats.data} studyTime={studyTime.data} />
      <div className="grid gap-3 md:gap-4 lg:auto-cols-fr lg:grid-flow-col">
        <WordbookSummaryCard wordbook={wordbook.data} onAddWord={addWord} />
        <PointsSummaryCard />
      </div>
      <DailyTasksCard />
      {wordbook.data && (
        <AddWordToWordbookDialog
          open={isAdding}
          onOpenChange={setAdding}
          vocabularyId={wordbook.data.id}
        />
      )}
    </div>
  );
}
