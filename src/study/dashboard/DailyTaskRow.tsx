import { Circle, CircleCheck } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { DailyTask } from "@/study/api/growth";
import { cn } from "@/ui/cn";
import { Progress } from "@/ui/Progress";

export function DailyTaskRow({ task }: { task: DailyTask }) {
  const { t } = useI18n();
  const { task_name, completed } = task;
  const progress = task.progress_value ?? 0;
  const target = task.target_value ?? 0;
  const Icon = completed ? CircleCheck : Circle;
  const percent = target > 0 ? (100 * progress) / target : 0;

  return (
    <li>
      <div className="mb-2 flex items-center gap-2 text-sm">
        <Icon
          aria-hidden
          className={cn("size-5 shrink-0", completed ? "text-success" : "text-muted-foreground/50")}
        />
        <span className={cn("min-w-0", completed && "text-muted-foreground line-through")}>
          {task_name}
        </span>
        {task.reward_amount > 0 && (
          <span className="font-medium text-warning tabular-nums">+{task.reward_amount}</span>
        )}
        <span className="ml-auto shrink-0 text-muted-foreground tabular-nums">
          {t("dashboard.dailyTasks.progressFraction", { progress, target })}
        </span>
      </div>
      <Progress
        aria-label={task_name}
        value={completed ? 100 : percent}
        tone={completed ? "success" : "primary"}
        className="h-1.5"
      />
    </li>
  );
}
