import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { fetchRealtimeSessionReport, submitRealtimeSessionFeedback } from "../api/realtimeReport";
import { SessionReportCard } from "../report/SessionReportCard";
import { getRealtimeErrorKey } from "./realtimeErrors";
import type { TalkView } from "./talkView";
import { TalkWords } from "./TalkWords";

/** After a talk, also one that broke off. */
export function EndedTalk({ state, session, texts, onExit }: TalkView & { onExit: () => void }) {
  const { t } = useI18n();
  const { error } = state;
  return (
    <div className="flex min-h-0 flex-1 flex-col">
      <TalkWords session={session}>
        <SessionReportCard
          runToken={state.runToken ?? ""}
          variant="rtv"
          fetchReport={fetchRealtimeSessionReport}
          submitFeedback={submitRealtimeSessionFeedback}
        />
      </TalkWords>
      <BottomBar className="space-y-3">
        {error ? (
          <Alert variant="destructive">{t(getRealtimeErrorKey(error.code))}</Alert>
        ) : (
          <p className="text-center font-semibold">{t(`${texts}.endedTitle`)}</p>
        )}
        <div className="flex gap-3">
          <Button variant="ghost" onClick={singly(onExit)}>
            {t(`${texts}.exit`)}
          </Button>
          <Button className="flex-1" onClick={() => session.startOver()}>
            {t(`${texts}.${error ? "retry" : "talkAgain"}`)}
          </Button>
        </div>
      </BottomBar>
    </div>
  );
}
