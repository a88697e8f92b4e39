import { useQuery } from "@tanstack/react-query";
import { ListTodo } from "lucide-react";
import type { ReactNode } from "react";
import { formatNumber } from "@/i18n/formatNumber";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { dailyTasksQuery, growthFlagsQuery, type DailyTask } from "@/study/api/growth";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import { DailyTaskRow } from "./DailyTaskRow";
import { DEMO_DAILY_TASKS } from "./demoSamples";
import { useAwardToasts } from "./useAwardToasts";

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
    <TaskList
      remark={<Badge>{t("growth.demoPreviewBadge")}</Badge>}
      description={t("dashboard.dailyTasks.demoHint")}
      tasks={DEMO_DAILY_TASKS.map(({ nameKey, ...task }) => ({ ...task, task_name: t(nameKey) }))}
    />
  );
}

function OwnTasks({ email }: { email: string }) {
  const { t } = useI18n();
  const { data } = useQuery({ ...dailyTasksQuery(email), refetchOnWindowFocus: true });
  useAwardToasts(email, data?.new_awards);

  const tasks = data?.tasks ?? [];
  if (!data?.enabled || tasks.length === 0) return null;
  const rewards = (data.total_reward_summary ?? []).map(({ amount, type_name }) =>
    `${formatNumber(Number(amount))} ${type_name ?? ""}`.trim(),
  );
  return (
    <TaskList
      remark={t("dashboard.dailyTasks.completedFraction", {
        done: tasks.filter((task) => task.completed).length,
        total: tasks.length,
      })}
      description={
        rewards.length > 0 &&
        t("dashboard.dailyTasks.rewardSummary", { summary: rewards.join(" + ") })
      }
      tasks={tasks}
    />
  );
}

interface TaskListProps {
  /** Stands at the end of the title's row. */
  remark: ReactNode;
  description: ReactNode;
  tasks: readonly DailyTask[];
}

function TaskList({ remark, description, tasks }: TaskListProps) {
  const { t } = useI18n();
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          icon={<ListTodo />}
          title={t("dashboard.dailyTasks.title")}
          description={description}
          actions={
            <span className="shrink-0 text-sm/7 text-muted-foreground tabular-nums">{remark}</span>
          }
        />
        <ul className="grid gap-x-8 gap-y-4 lg:grid-cols-3">
          {tasks.map((task) => (
            <DailyTaskRow key={task.task_code} task={task} />
          ))}
        </ul>
      </CardContent>
    </Card>
  );
}
