import type { MessageKey } from "@/i18n/translate";
import type { DailyTask } from "@/study/api/growth";

/** What the shared demonstration account shows in place of points and tasks of its own. */
export const DEMO_POINTS_TOTAL = 1280;

type DemoTask = Omit<DailyTask, "task_name"> & { nameKey: MessageKey };

export const DEMO_DAILY_TASKS: readonly DemoTask[] = [
  {
    task_code: "learn_new_words",
    nameKey: "dashboard.dailyTasks.demoSampleLearnNewWords",
    progress_value: 8,
    target_value: 10,
    completed: false,
    reward_amount: 10,
  },
  {
    task_code: "review_words",
    nameKey: "dashboard.dailyTasks.demoSampleReviewWords",
    progress_value: 20,
    target_value: 20,
    completed: true,
    reward_amount: 10,
  },
  {
    task_code: "reinforcement_sessions",
    nameKey: "dashboard.dailyTasks.demoSampleReinforcement",
    progress_value: 1,
    target_value: 1,
    completed: true,
    reward_amount: 5,
  },
];
