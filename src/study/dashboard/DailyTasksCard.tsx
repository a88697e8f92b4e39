import { useQuery } from "@tanstack/react-query";
import { ListTodo } from "lucide-react";
import { useEffect, useRef } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dailyTasksQuery, growthFlagsQuery, type DailyTasksReply } from "@/study/api/growth";
import { Badge } from "@/ui/Badge";
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from "@/ui/Card";
import { DailyTaskRow } from "./DailyTaskRow";
import { DEMO_DAILY_TASKS } from "./demoSamples";

/** Nothing while the tasks are off or have not arrived. */
export function DailyTasksCard() {
  const { user, isDemoSession } = useAuth();
  if (isDemoSession) return <DemoTasks />;
  return user ? <OwnTasks email={user.email} /> : null;
}

function DemoTasks() {
  const { t } = useI18n();
  const { data: flags } = useQuery(growthFlagsQuery());
  if (!flags?.daily_tasks_enabled) return null;
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <ListTodo aria-hidden className="size-5 text-primary" />
          {t("dashboard.dailyTasks.title")}
          <Badge>{t("growth.demoPreviewBadge")}</Badge>
        </CardTitle>
        <CardDescription>{t("dashboard.dailyTasks.demoHint")}</CardDescription>
      </CardHeader>
      <TaskList>
        {DEMO_DAILY_TASKS.map(({ nameKey, ...task }) => (
          <DailyTaskRow key={task.task_code} task={{ ...task, task_name: t(nameKey) }} />
        ))}
      </TaskList>
    </Card>
  );
}

function OwnTasks({ email }: { email: string }) {
  const { t } = useI18n();
  const { data } = useQuery({ ...dailyTasksQuery(email), refetchOnWindowFocus: true });
  useAwardToasts(data?.new_awards);

  const tasks = data?.tasks ?? [];
  if (!data?.enabled || tasks.length === 0) return null;
  const rewards = (data.total_reward_summary ?? []).map(
    ({ amount, type_name }) => `${amount.toLocaleString()} ${type_name}`,
  );
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2">
          <ListTodo aria-hidden className="size-5 text-primary" />
          {t("dashboard.dailyTasks.title")}
        </CardTitle>
        {rewards.length > 0 && (
          <CardDescription>
            {t("dashboard.dailyTasks.rewardSummary", { summary: rewards.join(" + ") })}
          </CardDescription>
        )}
        <span className="text-sm text-muted-foreground tabular-nums">
          {t("dashboard.dailyTasks.completedFraction", {
            done: tasks.filter((task) => task.completed).length,
            total: tasks.length,
          })}
        </span>
      </CardHeader>
      <TaskList>
        {tasks.map((task) => (
          <DailyTaskRow key={task.task_code} task={task} />
        ))}
      </TaskList>
    </Card>
  );
}

function TaskList({ children }: { children: React.ReactNode }) {
  return (
    <CardContent>
      <ul className="grid gap-x-8 gap-y-4 lg:grid-cols-3">{children}</ul>
    </CardContent>
  );
}

/** The backend may report an award with several replies. */
function useAwardToasts(awards: DailyTasksReply["new_awards"] | undefined): void {
  const { t } = useI18n();
  const announced = useRef(new Set<string>());
  useEffect(() => {
    for (const { task_code, amount } of awards ?? []) {
      if (announced.current.has(task_code)) continue;
      announced.current.add(task_code);
      toast.success(t("dashboard.dailyTasks.taskCompleteToast", { amount }));
    }
  }, [awards, t]);
}
