/*
 * Gives a page one live-talk session, wired to the real microphone, camera, playback and relay
 * calls. It stays the same across renders, is hung up when the page is left and is closed on
 * unmount.
 */
import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import { createLastingTap } from "../../practice/capture/lastingTap";
import { openMicrophone } from "../../practice/capture/microphone";
import {
  fetchRealtimeTicket,
  issueRealtimeRun,
  openRealtimeSocket,
  type RealtimeMode,
} from "../api/realtime";
import { onPageLeft } from "../shared/onPageLeft";
import { createCameraGrabber } from "./cameraGrabber";
import { createRealtimeSession, type RealtimeSession } from "./createRealtimeSession";
import { createRealtimeCapture } from "./realtimeCapture";
import { createRealtimePlayback } from "./realtimePlayback";

/** The live talks of one page with one role. */
export function useRealtimeSession(
  mode: RealtimeMode,
  roleProfileId: string | null,
): RealtimeSession {
  const { pathname } = useLocation();
  const [tap] = useState(createLastingTap);
  // Made once: a later change of mode, role or path does not reach this session, so another role
  // needs a fresh mount.
  const [session] = useState(() =>
    createRealtimeSession({
      mode,
      roleProfileId,
      path: pathname,
      openMicrophone,
      issueRun: issueRealtimeRun,
      fetchTicket: fetchRealtimeTicket,
      openSocket: openRealtimeSocket,
      capture: createRealtimeCapture(tap),
      playback: createRealtimePlayback(),
      openCamera: createCameraGrabber,
      isPageHidden: () => document.hidden,
    }),
  );

  useEffect(() => {
    const stopWatching = onPageLeft(() => session.hangUp());
    return () => {
      // Watching ends first, so that leaving the page cannot hang up a session already closed.
      stopWatching();
      session.close();
      tap.close();
    };
  }, [session, tap]);

  return session;
}
