import { useEffect, useRef } from "react";
import { toast } from "sonner";
import { queryClient } from "@/api/queryClient";
import { useI18n } from "@/i18n/I18nProvider";
import { dailyTasksQuery, pointBalancesQuery, type DailyTasksReply } from "@/study/api/growth";

/** Announces each award once, though the backend may report it with several replies. */
export function useAwardToasts(
  email: string,
  awards: DailyTasksReply["new_awards"] | undefined,
): void {
  const { t } = useI18n();
  const announced = useRef(new Set<string>());
  useEffect(() => {
    if (!awards?.length) return;
    for (const { task_code, amount } of awards) {
      if (announced.current.has(task_code)) continue;
      announced.current.add(task_code);
      toast.success(t("dashboard.dailyTasks.taskCompleteToast", { amount }));
      // They may have been read just before the award.
      void queryClient.invalidateQueries({ queryKey: pointBalancesQuery(email).queryKey });
    }
    // The next visit begins with the reply kept from this one.
    queryClient.setQueryData(
      dailyTasksQuery(email).queryKey,
      (reply) => reply && { ...reply, new_awards: [] },
    );
  }, [email, awards, t]);
}
