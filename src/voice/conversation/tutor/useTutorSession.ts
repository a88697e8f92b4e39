/*
 * Connects a tutor session to the browser, the backend calls and React, and returns it to the
 * page. The session, its judge and the one audio element are created once per mounted component
 * and live through its renders. `openEars` joins stream, recorder and turn listener into the
 * microphone that the session opens and closes. Effects report to the session when the page is
 * left or shown again, and close it with the component.
 */
import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { isMemberTier } from "@/session/roles";
import { voiceConfigQuery } from "../../practice/api/wallet";
import { createLastingTap } from "../../practice/capture/lastingTap";
import { openMicrophone, RecorderError, stopTracks } from "../../practice/capture/microphone";
import { createPcmRecorder } from "../../practice/capture/pcmRecorder";
import {
  createTutorRun,
  fetchTutorRunStatus,
  fetchTutorTurnAudio,
  revokeTutorRun,
  submitTutorTurn,
} from "../api/tutor";
import { onPageLeft } from "../shared/onPageLeft";
import { createTurnJudge } from "../turn/turnJudge";
import { createTurnListener } from "../turn/turnListener";
import { createTutorSession, type TutorSession } from "./createTutorSession";
import { createSpokenLine } from "./spokenLine";
import type { Ears } from "./tutorDependencies";

async function openEars(): Promise<Ears> {
  const stream = await openMicrophone();
  const tap = createLastingTap();
  // The recorder gets the stream that is already open, so `close` can stop the very tracks it
  // records from.
  const recorder = createPcmRecorder(tap, () => Promise.resolve(stream));
  const listener = createTurnListener(recorder);
  // What was said before the headset was unplugged is still answered.
  recorder.onLost(listener.finish);
  return {
    ...listener,
    // Must stand after the spread, or the listener's own `listen` would replace it.
    async listen(options) {
      const turn = await listener.listen(options);
      const isTaken = stream.getTracks().every(({ muted }) => muted);
      // Silence from a microphone whose tracks are all muted is reported as an error, not as a
      // learner who says nothing. A turn that has a recording is still returned, and so is null.
      if (turn && !turn.recording && isTaken)
        throw new RecorderError("MICROPHONE_NOT_AVAILABLE", "taken by a call or another program");
      return turn;
    },
    close() {
      tap.close();
      stopTracks(stream);
    },
  };
}

/** The talk of one page with one role. */
export function useTutorSession(roleProfileId: string): TutorSession {
  const { t } = useI18n();
  const client = useQueryClient();
  const { offerMembership } = useMembershipOffer();
  const { user } = useAuth();
  const { data: config } = useQuery(voiceConfigQuery());
  const isJudged = config?.turn_detection_enabled === true;
  const [judge] = useState(createTurnJudge);
  const [session] = useState(() => {
    const voice = new Audio();
    return createTutorSession({
      roleProfileId,
      t,
      // Reads the query cache at each call, so a session created once still sees a configuration
      // that arrives or changes later.
      readConfig: () => client.getQueryData(voiceConfigQuery().queryKey),
      isPageHidden: () => document.hidden,
      openEars,
      judge: (recorder) => judge.judge(recorder),
      // Safari lets an element speak at any later time only when a press has loaded it.
      unlockVoice: () => voice.load(),
      // Each line uses the same element, the one that `unlockVoice` loaded during a press.
      createLine: (sound) => createSpokenLine(voice, sound),
      createRun: createTutorRun,
      fetchRunStatus: fetchTutorRunStatus,
      revokeRun: revokeTutorRun,
      submitTurn: submitTutorTurn,
      fetchSound: fetchTutorTurnAudio,
      // The offer would tell members to become one; for them the page has a way to more points.
      onOutOfPoints: () =>
        isMemberTier(user?.membership_tier_code) ||
        offerMembership(t("voice.tutor.error.insufficientPoints")),
    });
  });

  useEffect(() => {
    // The judge is prepared only once the configuration has arrived and turns detection on.
    if (isJudged) judge.warmUp();
  }, [isJudged, judge]);

  useEffect(() => {
    const stopWatching = onPageLeft(() => session.pageLeft());
    // The event also fires when the page is hidden, so this passes on just the return.
    const look = () => !document.hidden && session.pageShown();
    document.addEventListener("visibilitychange", look);
    return () => {
      // The page's events are disconnected first, so none of them reaches a session that is
      // already closed.
      stopWatching();
      document.removeEventListener("visibilitychange", look);
      session.close();
      judge.close();
    };
  }, [session, judge]);

  return session;
}
