/*
 * Shows how a finished talk ended and offers the way on. The state decides the reason lines and
 * which button stands beside the exit: while canContinue holds, one that goes on with the same
 * run, otherwise one that puts the session back to idle for a new talk. Nothing is kept here;
 * presses go to the session or to onExit.
 */
import { useI18n } from "@/i18n/I18nProvider";
import type { Locale } from "@/i18n/locale";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import type { TutorSession } from "./createTutorSession";
import { canContinue, type TutorState } from "./tutorState";

interface EndedPanelProps {
  state: TutorState;
  session: TutorSession;
  onExit: () => void;
}

/**
 * Keyed by Locale, so a language added there does not compile until it has its text here.
 */
const PAGE_LEFT: Record<Locale, string> = {
  en: "You left this page, so the conversation stopped. Anything you had begun to say was not sent.",
  "zh-CN": "你离开了这个页面，对话就停下了。没说完的话没有发送。",
  "zh-TW": "你離開了這個頁面，對話就停下了。沒說完的話沒有送出。",
};

export function EndedPanel({ state, session, onExit }: EndedPanelProps) {
  const { t, locale } = useI18n();
  // runEnd and endedReason are independent, and both lines can show: a talk stopped by leaving the
  // page may be found revoked when the page is shown again.
  const { runEnd, endedReason, isRunBusy } = state;
  return (
    <div className="space-y-3">
      <div className="text-center">
        <p className="font-semibold">{t("voice.tutor.endedTitle")}</p>
        {runEnd === "superseded" && (
          <p className="text-sm text-muted-foreground">{t("voice.tutor.endedSuperseded")}</p>
        )}
        {endedReason && (
          <p className="text-sm text-muted-foreground">
            {endedReason === "pageLeft" ? PAGE_LEFT[locale] : t("voice.tutor.endedPointsExhausted")}
          </p>
        )}
      </div>
      <div className="flex gap-3">
        <Button variant="ghost" onClick={singly(onExit)}>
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
