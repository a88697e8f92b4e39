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
      {/* One row on phones, however many there are: the word to rate must stay in sight. */}
      <div className="mt-2 flex items-start gap-2">
        <Button variant="outline" size="sm" onClick={() => onRetry(failed)}>
          <RotateCw aria-hidden />
          {t("review.retryAll")}
        </Button>
        <ul className="flex min-w-0 flex-1 gap-2 overflow-x-auto [scrollbar-width:none] max-md:mask-r-from-[calc(100%-1.5rem)] max-md:pr-6 md:max-h-24 md:flex-wrap">
          {failed.map((entry) => (
            <li
              key={entry.saveId}
              className="flex shrink-0 items-center rounded-lg bg-card pl-3 text-foreground"
            >
              <span className="max-w-40 truncate font-word text-base">
                {entry.item.word.word || entry.saveId}
              </span>
              <Button variant="ghost" size="sm" onClick={() => onRetry([entry])}>
                {t("common.retry")}
              </Button>
            </li>
          ))}
        </ul>
      </div>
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
      className="-my-3 h-4 text-center text-xs first:mt-0 text-muted-foreground tabular-nums"
    >
      {pending.length > 0 && tn("review.savingInBackground", pending.length)}
    </p>
  );
}
