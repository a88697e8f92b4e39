/*
 * Draws a whole tutor talk from the state of one session: a start page when idle, a spinner while
 * the microphone and the run are obtained, then the transcript above a bar. The buttons call the
 * session, the session changes its store, and the subscription draws the page again. The panel in
 * the bar follows the phase: talking, ended or error.
 */
import { useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { Alert } from "@/ui/Alert";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { ChatScrollArea } from "../../practice/chat/ChatScrollArea";
import { SessionReportCard } from "../report/SessionReportCard";
import { MicButton } from "../shared/MicButton";
import { TalkHeader } from "../shared/TalkHeader";
import { useScreenAwake } from "../shared/useScreenAwake";
import { EndedPanel } from "./EndedPanel";
import { ErrorPanel } from "./ErrorPanel";
import { TalkPanel } from "./TalkPanel";
import { TalkTranscript } from "./TalkTranscript";
import { canContinue, hasSpoken, TALKING_PHASES, type TutorState } from "./tutorState";
import { useTutorSession } from "./useTutorSession";

interface VoiceTutorSessionProps {
  roleProfileId: string;
  onExit: () => void;
}

/** A talk without hands: the tutor speaks, listens, and notices when an answer is over. */
export function VoiceTutorSession({ roleProfileId, onExit }: VoiceTutorSessionProps) {
  const { t } = useI18n();
  const session = useTutorSession(roleProfileId);
  // React compares what get returns by identity. The session builds a new state object for each
  // update and does not change the old one, so a change is noticed.
  const state = useSyncExternalStore(session.state.subscribe, session.state.get);
  const { phase, transcript, listenEpoch, runToken, isRunBusy } = state;
  const isTalking = TALKING_PHASES.includes(phase);
  const isEnded = phase === "ended";

  useLearningActivity({
    activityType: "voice",
    enabled: isTalking,
    sourceRef: "speaking_training",
    spoken: transcript.length,
  });

  useScreenAwake(isTalking);

  // The session is closed first: the microphone goes off, the voice falls silent, and work still
  // on its way can no longer change the talk once the page is left.
  const exit = () => {
    session.close();
    onExit();
  };
  // A talk that has ended or failed may still hold an open run, so the button stays there for it:
  // end() revokes the run.
  const canEnd = isTalking || phase === "error" || canContinue(state);
  const header = (
    <TalkHeader
      roleProfileId={roleProfileId}
      title={t("voice.tutor.title")}
      exitLabel={t("voice.tutor.exit")}
      onExit={exit}
    >
      {canEnd && (
        <Button variant="outline" size="sm" disabled={isRunBusy} onClick={() => void session.end()}>
          {t("voice.tutor.endSession")}
        </Button>
      )}
    </TalkHeader>
  );

  if (phase === "idle") {
    return (
      <Page width="task" fills="window">
        {header}
        <div className="flex flex-1 flex-col items-center justify-center gap-8 text-center">
          <p className="max-w-sm text-lg text-balance">{t("voice.tutor.subtitle")}</p>
          <MicButton onClick={() => void session.start()}>{t("voice.tutor.start")}</MicButton>
          <p className="max-w-sm text-sm text-balance text-muted-foreground">
            {t("voice.tutor.startHint")}
          </p>
        </div>
      </Page>
    );
  }
  if (phase === "requesting_mic" || phase === "issuing_run") {
    return (
      <Page width="task" fills="window">
        {header}
        <PageSpinner
          label={t(`voice.tutor.${phase === "issuing_run" ? "issuingRun" : "requestingMic"}`)}
        />
      </Page>
    );
  }

  // The last message grows while the tutor speaks and the count stays the same, so the signal
  // needs both. With 12 messages and a last text growing from 5 to 9 characters it goes from
  // "12:5:" to "12:9:".
  const lastLength = transcript.at(-1)?.text.length ?? 0;
  return (
    <Page width="task" fills="window">
      {header}
      <div className="flex min-h-0 flex-1 flex-col">
        <ChatScrollArea
          contentSignal={`${transcript.length}:${lastLength}:${isEnded ? "report" : ""}`}
          // Whoever ends a talk wants to see how it went.
          followEpoch={isEnded ? -1 : listenEpoch}
        >
          <TalkTranscript messages={transcript} />
          {isEnded && runToken && hasSpoken(state) && (
            <SessionReportCard runToken={runToken} isClosing={isRunBusy} />
          )}
        </ChatScrollArea>
        <BottomBar className="space-y-3">
          {!isEnded && <BalanceBanners {...state} />}
          {isTalking && <TalkPanel state={state} session={session} />}
          {isEnded && <EndedPanel state={state} session={session} onExit={exit} />}
          {phase === "error" && <ErrorPanel state={state} session={session} onExit={exit} />}
        </BottomBar>
      </div>
    </Page>
  );
}

/**
 * The two banners are independent. If the first report says 50 seconds, both appear: the critical
 * one stays, and the other says 1 minute until minutesLeft is null again. Zero minutes is a value
 * to show, hence the comparison with null.
 */
function BalanceBanners({ isBalanceCritical, minutesLeft }: TutorState) {
  const { t } = useI18n();
  return (
    <>
      {isBalanceCritical && (
        <Alert variant="warning">{t("voice.tutor.balanceCriticalWarning")}</Alert>
      )}
      {minutesLeft !== null && (
        <Alert>{t("voice.tutor.balanceLowGentle", { minutes: minutesLeft })}</Alert>
      )}
    </>
  );
}
