/*
 * Draws the top row of the practice page: the way back, the title with the place in the queue, and
 * the wallet balance. With an empty queue the place is left out.
 */
import { ArrowLeft } from "lucide-react";
import type { ComponentProps } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { WalletBalance } from "../wallet/WalletBalance";
import type { VoicePracticeState } from "./practiceState";

/**
 * What is not taken for the queue is handed on to `WalletBalance`, so a change to its props needs
 * no change here.
 */
type CoachHeaderProps = Pick<VoicePracticeState, "queue" | "queueIndex"> &
  ComponentProps<typeof WalletBalance>;

export function CoachHeader({ queue, queueIndex, ...wallet }: CoachHeaderProps) {
  const { t } = useI18n();
  // The index counts from zero: 2 in a queue of 5 reads "3 / 5", and an index of 5, past the end,
  // stays at "5 / 5".
  return (
    <header className="flex min-h-11 items-center gap-3">
      <Button asChild variant="ghost" size="icon" className="-mr-2 -ml-2.5">
        <Link to="/voice" aria-label={t("common.back")}>
          <ArrowLeft aria-hidden />
        </Link>
      </Button>
      <div className="min-w-0 flex-1">
        <h1 className="truncate font-title text-xl/6 font-semibold max-[24rem]:text-lg/6">
          {t("voice.title")}
        </h1>
        {queue.length > 0 && (
          <p className="text-xs text-muted-foreground tabular-nums">
            {`${Math.min(queueIndex + 1, queue.length)} / ${queue.length}`}
          </p>
        )}
      </div>
      {/* The date comes a moment after a new balance, which must not move for that. */}
      <div className="h-10 whitespace-nowrap">
        <WalletBalance {...wallet} />
      </div>
    </header>
  );
}
