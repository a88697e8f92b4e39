import { withDeadline } from "@/api/deadline";
import type { Payload } from "@/api/localApi";
import { callService } from "@/api/serviceReply";
import { getTimeZone } from "@/platform/timeZone";

export type ActivityType = "learn" | "review" | "reinforcement" | "word_detail" | "voice";

const SERVICE = "learningActivityService";

export const ACTIVITY_BEACON_PATH = `/api/local/functions/${SERVICE}/invoke`;

/** Sessions follow one another: a call that stays without an answer would hold up all later ones. */
const report = <T extends object>(payload: Payload) =>
  withDeadline(callService<T>(SERVICE, payload));

export const startLearningActivity = (
  activityType: ActivityType,
  sourceRef: string | null,
  userEmail: string | null,
) =>
  report<{ session_id: string }>({
    action: "start",
    activity_type: activityType,
    source_ref: sourceRef || null,
    timezone: getTimeZone(),
    user_email: userEmail,
  });

export const sendLearningActivityHeartbeat = (
  sessionId: string,
  sequence: number,
  userEmail: string | null,
) =>
  report<{ session_status: string }>({
    action: "heartbeat",
    session_id: sessionId,
    sequence,
    user_email: userEmail,
  });

export const stopPayload = (sessionId: string, userEmail: string | null) => ({
  action: "stop",
  session_id: sessionId,
  user_email: userEmail,
});

export const stopLearningActivity = (sessionId: string, userEmail: string | null) =>
  report(stopPayload(sessionId, userEmail));

export const getMyLearningActivitySummary = (userEmail: string) =>
  callService(
    SERVICE,
    {
      action: "getMyLearningActivitySummary",
      user_email: userEmail,
      timezone: getTimeZone(),
    },
    { today_seconds: 0, week_seconds: 0 },
  );
