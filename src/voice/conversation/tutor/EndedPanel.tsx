import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import type { TutorSession } from "./createTutorSession";
import { canContinue, type TutorState } from "./tutorState";

interface EndedPanelProps {
  state: TutorState;
  session: TutorSession;
  onExit: () => void;
}

const ENDED_REASONS = {
  pageLeft: "voice.tutor.endedPageLeft",
  pointsExhausted: "voice.tutor.endedPointsExhausted",
} as const;

export function EndedPanel({ state, session, onExit }: EndedPanelProps) {
  const { t } = useI18n();
  const { runEnd, endedReason, isRunBusy } = state;
  return (
    <div className="space-y-3">
      <div className="text-center">
        <p className="font-semibold">{t("voice.tutor.endedTitle")}</p>
        {runEnd === "superseded" && (
          <p className="text-sm text-muted-foreground">{t("voice.tutor.endedSuperseded")}</p>
        )}
        {endedReason && (
          <p className="text-sm text-muted-foreground">{t(ENDED_REASONS[endedReason])}</p>
        )}
      </div>
      <div className="flex gap-3">
        <Button variant="ghost" onClick={onExit}>
          {t("voice.tutor.exit")}
        </Button>
        {canContinue(state) ? (
          <Button
            className="flex-1"
            busy={isRunBusy}
            // When the run is over, "Talk again" comes to the same place, and would hide the report.
            onClick={singly(() => void session.continue(), IMPATIENT_PRESS_MS)}
          >
            {t("voice.tutor.continueSession")}
          </Button>
        ) : (
          <Button className="flex-1" onClick={() => session.talkAgain()}>
            {t("voice.tutor.talkAgain")}
          </Button>
        )}
      </div>
    </div>
  );
}
