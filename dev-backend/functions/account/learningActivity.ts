import { number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { byAction, type Payload } from "../types";

interface Activity {
  id: string;
  email: string;
  type: string;
  startedAt: number;
  lastSeenAt: number;
  active: boolean;
}

/** A session without a heartbeat for this long has ended where it was last heard of. */
const SILENCE_MS = 90_000;

const activitiesOf = worldState((): Activity[] => []);

/** Counts the time between the start, the heartbeats and the stop of a learner's sessions. */
export const learningActivityService = byAction({
  start: (payload, { world, requireUser, now }) => {
    const { email } = requireUser();
    const at = now().getTime();
    const id = world.newId("activity");
    const activities = activitiesOf(world);
    for (const other of activities) if (other.email === email) end(other, at);
    activities.push({
      id,
      email,
      type: text(payload.activity_type),
      startedAt: at,
      lastSeenAt: at,
      active: true,
    });
    return { session_id: id, session_status: "active" };
  },

  heartbeat: (payload, { world, requireUser, now }) => {
    const activity = ownActivity(activitiesOf(world), payload, requireUser().email);
    const at = now().getTime();
    if (at - activity.lastSeenAt > SILENCE_MS) activity.active = false;
    if (activity.active) activity.lastSeenAt = at;
    return {
      session_status: activity.active ? "active" : "ended",
      sequence: number(payload.sequence),
    };
  },

  stop: (payload, { world, requireUser, now }) => {
    end(ownActivity(activitiesOf(world), payload, requireUser().email), now().getTime());
    return { session_status: "ended" };
  },

  getMyLearningActivitySummary: (_payload, { world, requireUser, now }) => {
    const { email } = requireUser();
    const today = now();
    today.setHours(0, 0, 0, 0);
    const monday = new Date(today);
    monday.setDate(today.getDate() - ((today.getDay() + 6) % 7));
    const secondsSince = (from: Date) =>
      Math.round(
        activitiesOf(world)
          .filter((activity) => activity.email === email)
          .reduce((sum, activity) => sum + overlap(activity, from.getTime()), 0) / 1000,
      );
    return { today_seconds: secondsSince(today), week_seconds: secondsSince(monday) };
  },
});

function ownActivity(activities: Activity[], payload: Payload, email: string): Activity {
  const id = text(payload.session_id);
  const activity = activities.find((entry) => entry.id === id && entry.email === email);
  if (!activity) throw new Refusal(404, { error: "session_not_found" });
  return activity;
}

function end(activity: Activity, at: number): void {
  if (activity.active && at - activity.lastSeenAt <= SILENCE_MS) activity.lastSeenAt = at;
  activity.active = false;
}

const overlap = ({ startedAt, lastSeenAt }: Activity, from: number) =>
  Math.max(0, lastSeenAt - Math.max(startedAt, from));
