import { createContext, useContext, useEffect, useState, type ReactNode } from "react";
import { useAuth } from "../AuthProvider";
import type { ActivityType } from "./activityService";
import { LearningActivityTracker } from "./LearningActivityTracker";

const LearningActivityContext = createContext<LearningActivityTracker | null>(null);

export function LearningActivityProvider({ children }: { children: ReactNode }) {
  const { isAuthenticated, user } = useAuth();
  const [tracker] = useState(() => new LearningActivityTracker());
  const email = user?.email ?? null;

  useEffect(() => tracker.attachGlobalListeners(), [tracker]);
  useEffect(() => tracker.setAuth(isAuthenticated, email), [tracker, isAuthenticated, email]);

  return <LearningActivityContext value={tracker}>{children}</LearningActivityContext>;
}

interface LearningActivity {
  activityType: ActivityType;
  enabled: boolean;
  sourceRef?: string | null | undefined;
  /** Changes when the learner has spoken: in a talk, no press tells that he is there. */
  spoken?: unknown;
}

/** Declares what the learner does on the calling page while it is shown. */
export function useLearningActivity(activity: LearningActivity): void {
  const { activityType, enabled, sourceRef, spoken } = activity;
  const tracker = useContext(LearningActivityContext);
  const [id] = useState(() => `la_reg_${Math.random().toString(36).slice(2)}`);

  useEffect(() => {
    if (!tracker) return undefined;
    tracker.register(id, activityType, sourceRef || null, enabled);
    return () => tracker.unregister(id);
  }, [tracker, id, activityType, sourceRef, enabled]);

  useEffect(() => {
    if (spoken !== undefined) tracker?.noteInput();
  }, [tracker, spoken]);
}
