import { useQuery } from "@tanstack/react-query";
import { Plus, Sprout } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dashboardStatsQuery } from "@/study/api/reviewSchedule";
import { AddWordToWordbookDialog } from "@/study/wordbook/AddWordToWordbookDialog";
import { useDefaultWordbook } from "@/study/wordbook/useDefaultWordbook";
import { Button } from "@/ui/Button";
import { Card } from "@/ui/Card";
import { EmptyState } from "@/ui/EmptyState";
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
  const enabled = email !== "";
  const stats = useQuery({ ...dashboardStatsQuery(email), enabled });
  const studyTime = useQuery({ ...studyTimeQuery(email), enabled });
  const wordbook = useDefaultWordbook({ staleTime: 60_000 });
  // The dialog belongs to the page: the empty state goes away with the first word that is added.
  const [isAdding, setAdding] = useState(false);
  const addWord = () => setAdding(true);

  const failed = [stats, studyTime, wordbook].filter((query) => query.isLoadingError);
  const hasNoWords = stats.data && !stats.data.total_words_in_plan;

  return (
    <div className="flex flex-col gap-3 md:gap-4 md:pt-6">
      <DashboardGreeting stats={stats.data} isLoading={stats.isPending} />
      {failed.length > 0 && (
        <LoadErrorNotice
          busy={failed.some((query) => query.isFetching)}
          onRetry={() => failed.forEach((query) => void query.refetch())}
        >
          {t("challengeResult.loadFailed")}
        </LoadErrorNotice>
      )}
      {hasNoWords && (
        <Card>
          <EmptyState
            icon={<Sprout />}
            title={t("dashboard.empty.title")}
            description={t("dashboard.empty.description")}
            action={
              <Button variant="outline" disabled={!wordbook.data} onClick={addWord}>
                <Plus aria-hidden />
                {t("dashboard.empty.addWords")}
              </Button>
            }
          />
        </Card>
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
