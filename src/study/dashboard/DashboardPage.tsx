import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { askAhead } from "@/api/queryClient";
import type { AuthUser } from "@/session/authApi";
import { useAuth } from "@/session/AuthProvider";
import { dailyTasksQuery, growthFlagsQuery, pointsEnabledQuery } from "@/study/api/growth";
import { dashboardStatsQuery } from "@/study/api/reviewSchedule";
import { hasKeptRatings } from "@/study/review/keptRatings";
import { AddWordToWordbookDialog } from "@/study/wordbook/AddWordToWordbookDialog";
import { useDefaultWordbook } from "@/study/wordbook/useDefaultWordbook";
import { Parts } from "@/ui/ErrorBoundary";
import { FailedLoads } from "@/ui/Loaded";
import { writableWordbooksQuery } from "@/words/api/wordbooks";
import { DailyTasksCard } from "./DailyTasksCard";
import { DashboardGreeting } from "./DashboardGreeting";
import { DashboardStats } from "./DashboardStats";
import { PointsSummaryCard } from "./PointsSummaryCard";
import { studyTimeQuery } from "./studyTime";
import { WordbookSummaryCard } from "./WordbookSummaryCard";

export default function DashboardPage() {
  const email = useAuth().user?.email ?? "";
  // An app that was left open overnight must not greet with yesterday's numbers.
  const options = { enabled: email !== "", refetchOnWindowFocus: true };
  const stats = useQuery({ ...dashboardStatsQuery(email), ...options });
  const studyTime = useQuery({ ...studyTimeQuery(email), ...options });
  const wordbook = useDefaultWordbook({ staleTime: 60_000 });
  useEffect(() => {
    if (!hasKeptRatings(email)) return;
    // Sends what a closed page has left: the numbers lack these ratings.
    import("@/study/review/reviewSaves")
      .then(({ getReviewSaves }) => getReviewSaves(email))
      .catch(() => undefined);
  }, [email]);
  // The dialog stands here because one of its buttons goes away with the first word added.
  const [isAdding, setAdding] = useState(false);
  const addWord = () => setAdding(true);

  return (
    <div className="flex flex-col gap-3 md:gap-4 md:pt-6">
      <Parts>
        <DashboardGreeting
          stats={stats.data}
          isLoading={stats.isPending}
          onAddWords={wordbook.data ? addWord : null}
        />
        <FailedLoads queries={[stats, studyTime, wordbook]} />
        <DashboardStats stats={stats.data} studyTime={studyTime.data} />
        <div className="grid gap-3 md:gap-4 lg:auto-cols-fr lg:grid-flow-col">
          <Parts>
            <WordbookSummaryCard wordbook={wordbook.data} onAddWord={addWord} />
            <PointsSummaryCard />
          </Parts>
        </div>
        <DailyTasksCard />
        {wordbook.data && (
          <AddWordToWordbookDialog
            open={isAdding}
            onOpenChange={setAdding}
            vocabularyId={wordbook.data.id}
          />
        )}
      </Parts>
    </div>
  );
}

DashboardPage.askFirst = async (session: Promise<AuthUser | null>) => {
  const user = await session;
  if (!user?.email) return;
  await Promise.all([
    askAhead(dashboardStatsQuery(user.email)),
    askAhead(writableWordbooksQuery(user.email)),
    askAhead(pointsEnabledQuery()),
    user.is_demo ? askAhead(growthFlagsQuery()) : askAhead(dailyTasksQuery(user.email)),
    askAhead(studyTimeQuery(user.email)),
  ]);
};
