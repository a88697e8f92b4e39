/*
 * Offers the three ways on from a score. Trying again has the coach open a new round for the same
 * target, going on takes the next one in the queue, and looking around is left to the caller.
 */
import { ArrowRight, RotateCcw } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import type { Coach } from "./createCoach";

interface ResultActionsProps {
  coach: Coach;
  /**
   * Changes only the label of the button for going on; the coach's `next` is the same for both
   * kinds.
   */
  isSentence: boolean;
  onLookAround: () => void;
}

/** What one does with a score: go on, or do better. */
export function ResultActions({ coach, isSentence, onLookAround }: ResultActionsProps) {
  const { t } = useI18n();
  return (
    <div className="grid animate-fade-in grid-cols-2 gap-x-3 gap-y-1.5">
      <Button variant="outline" size="lg" className="px-3" onClick={singly(coach.tryAgain)}>
        <RotateCcw aria-hidden />
        {t("voice.tryAgain")}
      </Button>
      <Button size="lg" className="px-3" onClick={singly(coach.next)}>
        {t(isSentence ? "voice.nextSentence" : "voice.nextWord")}
        <ArrowRight aria-hidden />
      </Button>
      <Button variant="ghost" className="col-span-2" onClick={singly(onLookAround)}>
        {t("chat.lookAround")}
      </Button>
    </div>
  );
}
