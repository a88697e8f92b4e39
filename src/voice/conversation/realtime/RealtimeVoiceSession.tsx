/*
 * Joins one realtime session to the page and picks what is shown from its `phase`: start, spinner,
 * live talk, then report or failure. The parts get the same `state` and `session`; they call the
 * session, and its store renders this component again. Along the way the phase also drives the
 * learning activity and the screen lock, both of which count only the connected time. Leaving
 * closes the session before it steps back.
 */
import { useEffect, useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useLearningActivity } from "@/session/activity/LearningActivityProvider";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { useStepBack } from "../../practice/reading/useStepBack";
import type { RealtimeMode } from "../api/realtime";
import { TalkHeader } from "../shared/TalkHeader";
import { useScreenAwake } from "../shared/useScreenAwake";
import { EndedTalk } from "./EndedTalk";
import { FailedTalk } from "./FailedTalk";
import { LiveTalk } from "./LiveTalk";
import { USUAL_DIRECTION } from "./realtimeState";
import { REALTIME_TEXTS } from "./realtimeTexts";
import { TalkOptions } from "./TalkOptions";
import { TalkStart } from "./TalkStart";
import { normalizeLanguageCode } from "./translationLanguages";
import { useRealtimeSession } from "./useRealtimeSession";

interface RealtimeVoiceSessionProps {
  mode: RealtimeMode;
  roleProfileId: string | null;
  /** The role's own languages, by any of their names. */
  translationDefaults?: Record<"source" | "target", string | null | undefined>;
}

/**
 * Holds just the three phases between the press and the connected talk; the check that shows the
 * spinner must name the same three, or the lookup finds no text.
 */
const CONNECTING_TEXTS = {
  requesting_mic: "requestingMic",
  issuing_run: "issuingRun",
  fetching_ticket: "fetchingTicket",
} as const;

/** A live talk, from the first press to its report. */
export function RealtimeVoiceSession(props: RealtimeVoiceSessionProps) {
  const { mode, roleProfileId, translationDefaults } = props;
  const { t } = useI18n();
  const session = useRealtimeSession(mode, roleProfileId);
  const state = useSyncExternalStore(session.state.subscribe, session.state.get);
  const stepBack = useStepBack("/voice");
  // `runToken` decides between the two endings. A talk that breaks off after it was connected
  // keeps its token and gets the ended view; one that fails while connecting has none and gets the
  // failed view.
  const { phase, runToken, isAiSpeaking } = state;
  const texts = REALTIME_TEXTS[mode];
  // A name that cannot be normalized falls back by itself: a known source with an unknown target
  // keeps the source and takes only the usual target.
  const source = normalizeLanguageCode(translationDefaults?.source) ?? USUAL_DIRECTION.source;
  const target = normalizeLanguageCode(translationDefaults?.target) ?? USUAL_DIRECTION.target;

  // `phase` is among the dependencies because the session takes a suggestion as its direction only
  // while idle. Languages that load during a talk are therefore suggested again once it is back at
  // the start.
  useEffect(() => session.suggestDirection({ source, target }), [session, source, target, phase]);
  useLearningActivity({
    activityType: "voice",
    enabled: phase === "connected",
    sourceRef: mode,
    // Each answer follows upon something that was said.
    spoken: isAiSpeaking,
  });
  useScreenAwake(phase === "connected");

  const exit = () => {
    // Closing comes first, so the microphone, camera and connection are given up whatever the step
    // back does.
    session.close();
    stepBack();
  };
  const view = { state, session, texts };
  return (
    <Page width="task" fills="window">
      <TalkHeader
        roleProfileId={roleProfileId}
        title={t(`${texts}.title`)}
        exitLabel={t(`${texts}.exit`)}
        onExit={exit}
      />
      {mode === "free_conversation" && <TalkOptions state={state} session={session} />}
      {phase === "idle" && <TalkStart {...view} />}
      {(phase === "requesting_mic" || phase === "issuing_run" || phase === "fetching_ticket") && (
        <PageSpinner label={t(`${texts}.${CONNECTING_TEXTS[phase]}`)} />
      )}
      {phase === "connected" && <LiveTalk {...view} />}
      {(phase === "ended" || phase === "error") &&
        (runToken ? <EndedTalk {...view} onExit={exit} /> : <FailedTalk {...view} onExit={exit} />)}
    </Page>
  );
}
