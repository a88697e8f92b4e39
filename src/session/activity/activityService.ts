import { callService } from "@/api/serviceReply";
import { getTimeZone } from "@/platform/timeZone";

export type ActivityType = "learn" | "review" | "reinforcement" | "word_detail" | "voice";

const SERVICE = "learningActivityService";

export const ACTIVITY_BEACON_PATH = `/api/local/functions/${SERVICE}/invoke`;

export const startLearningActivity = (
  activityType: ActivityType,
  sourceRef: string | null,
  userEmail: string | null,
) =>
  callService<{ session_id: string }>(SERVICE, {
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
  callService<{ session_status: string }>(SERVICE, {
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
  callService(SERVICE, stopPayload(sessionId, userEmail));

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
