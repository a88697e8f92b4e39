import { RotateCw } from "lucide-react";
import { useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import type { ReviewSaveEntry } from "./reviewItem";
import type { ReviewSaves } from "./reviewSaves";

/** The saves that failed, each to be tried again. */
export function FailedSaves({
  saves,
  onRetry,
}: {
  saves: ReviewSaves;
  onRetry: (entries: readonly ReviewSaveEntry[]) => void;
}) {
  const { t, tn } = useI18n();
  const { failed } = useSyncExternalStore(saves.subscribe, saves.getQueue);
  if (failed.length === 0) return null;
  return (
    <Alert
      variant="destructive"
      title={tn("review.error.saveFailedCount", failed.length)}
      className="[&>div]:basis-full"
    >
      <ul className="mt-1 max-h-28 divide-y divide-border overflow-y-auto">
        {failed.map((entry) => (
          <li key={entry.saveId} className="flex items-center gap-3">
            <span className="min-w-0 flex-1 truncate font-word text-base text-foreground">
              {entry.item.word.word || entry.saveId}
            </span>
            <Button variant="ghost" size="sm" onClick={() => onRetry([entry])}>
              {t("common.retry")}
            </Button>
          </li>
        ))}
      </ul>
      <Button variant="outline" size="sm" className="mt-2" onClick={() => onRetry(failed)}>
        <RotateCw aria-hidden />
        {t("review.retryAll")}
      </Button>
    </Alert>
  );
}

/** Keeps its height while nothing is being saved, so that nothing jumps under the thumb. */
export function SavingLine({ saves }: { saves: ReviewSaves }) {
  const { tn } = useI18n();
  const { pending } = useSyncExternalStore(saves.subscribe, saves.getQueue);
  return (
    <p
      aria-live="polite"
      className="-my-2.5 h-5 text-center text-xs text-muted-foreground tabular-nums"
    >
      {pending.length > 0 && tn("review.savingInBackground", pending.length)}
    </p>
  );
}
