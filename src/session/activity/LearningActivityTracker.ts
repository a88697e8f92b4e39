import { errorStatus } from "@/api/serviceError";
import { sessionRefusals } from "@/api/sessionOwner";
import {
  ACTIVITY_BEACON_PATH,
  sendLearningActivityHeartbeat,
  startLearningActivity,
  stopLearningActivity,
  stopPayload,
  type ActivityType,
} from "./activityService";

interface Registration {
  activityType: ActivityType;
  sourceRef: string | null;
  enabled: boolean;
}

const ACTIVITY_IDLE_LIMIT_MS = 90_000;
const ACTIVITY_HEARTBEAT_MS = 30_000;
const ACTIVITY_RECHECK_MS = 5000;
const ACTIVITY_INPUT_EVENTS = ["pointerdown", "keydown", "touchstart", "scroll"] as const;

const learningActivityKey = ({ activityType, sourceRef }: Registration) =>
  `${activityType}:${sourceRef ?? ""}`;

const isPagePresent = () =>
  typeof document !== "undefined" &&
  document.visibilityState === "visible" &&
  document.hasFocus() &&
  navigator.onLine;

/**
 * Reports study time as sessions: one runs while a study page is in use and the learner is there.
 * Pages only register what they are doing; the tracker decides when sessions start and stop.
 */
export class LearningActivityTracker {
  private readonly registrations = new Map<string, Registration>();
  private activeId: string | null = null;
  private state: "idle" | "starting" | "running" = "idle";
  private sessionId: string | null = null;
  private sequence = 0;
  private runningKey: string | null = null;
  private lastActivityAt = Date.now();
  private heartbeatTimer: ReturnType<typeof setInterval> | undefined;
  private operations: Promise<void> = Promise.resolve();
  private isEvaluationWaiting = false;
  private generation = 0;
  private isRefused = false;
  private auth: { isAuthenticated: boolean; email: string | null } = {
    isAuthenticated: false,
    email: null,
  };

  setAuth(isAuthenticated: boolean, email: string | null): void {
    this.auth = { isAuthenticated, email };
    this.evaluate();
  }

  register(
    id: string,
    activityType: ActivityType,
    sourceRef: string | null,
    enabled: boolean,
  ): void {
    this.registrations.set(id, { activityType, sourceRef, enabled });
    if (enabled) this.activeId = id;
    else if (this.activeId === id) this.activateLatest();
    this.evaluate();
  }

  unregister(id: string): void {
    this.registrations.delete(id);
    if (this.activeId === id) this.activateLatest();
    this.evaluate();
  }

  /** Brings the session in line with what the learner does now. Steps run one after another. */
  evaluate(): void {
    // One waiting step sees all that came before it. A step for each scroll event would otherwise
    // go on calling a service that is down long after the scrolling has ended.
    if (this.isEvaluationWaiting) return;
    this.isEvaluationWaiting = true;
    const step = () => {
      this.isEvaluationWaiting = false;
      return this.evaluateNow();
    };
    this.operations = this.operations.then(step).catch(() => undefined);
  }

  /** The learner is there. */
  noteInput(): void {
    this.lastActivityAt = Date.now();
    this.evaluate();
  }

  attachGlobalListeners(): () => void {
    const listeners = new AbortController();
    const { signal } = listeners;
    const evaluate = () => this.evaluate();
    const noteInput = () => this.noteInput();
    for (const type of ACTIVITY_INPUT_EVENTS) {
      window.addEventListener(type, noteInput, { passive: true, signal });
    }
    for (const type of ["focus", "blur", "online", "offline"]) {
      window.addEventListener(type, evaluate, { signal });
    }
    document.addEventListener("visibilitychange", evaluate, { signal });
    window.addEventListener("pagehide", () => void this.stop(true), { signal });
    const recheckTimer = setInterval(evaluate, ACTIVITY_RECHECK_MS);
    return () => {
      listeners.abort();
      clearInterval(recheckTimer);
      clearInterval(this.heartbeatTimer);
    };
  }

  private activateLatest(): void {
    const enabled = [...this.registrations].filter(([, registration]) => registration.enabled);
    this.activeId = enabled.at(-1)?.[0] ?? null;
  }

  private wantedRegistration(): Registration | null {
    const registration = this.activeId ? this.registrations.get(this.activeId) : undefined;
    // Every further refusal would bring back the notice that the learner has just put away.
    const isSignedOut = this.isRefused && sessionRefusals.get() > 0;
    const present =
      !isSignedOut &&
      this.auth.isAuthenticated &&
      this.auth.email &&
      isPagePresent() &&
      Date.now() - this.lastActivityAt <= ACTIVITY_IDLE_LIMIT_MS;
    return present && registration?.enabled ? registration : null;
  }

  private async evaluateNow(): Promise<void> {
    const wanted = this.wantedRegistration();
    if (!wanted) {
      if (this.state !== "idle") await this.stop(false);
      return;
    }
    if (this.state === "running" && learningActivityKey(wanted) !== this.runningKey) {
      await this.stop(false);
      return this.evaluateNow();
    }
    if (this.state === "idle") await this.start(wanted);
  }

  private async start(registration: Registration): Promise<void> {
    this.state = "starting";
    const generation = ++this.generation;
    const { activityType, sourceRef } = registration;
    try {
      const reply = await startLearningActivity(activityType, sourceRef, this.auth.email);
      if (generation !== this.generation) return;
      this.isRefused = false;
      this.sessionId = reply.session_id ?? null;
      this.sequence = 0;
      this.runningKey = learningActivityKey(registration);
      this.state = "running";
      clearInterval(this.heartbeatTimer);
      this.heartbeatTimer = setInterval(() => void this.beat(), ACTIVITY_HEARTBEAT_MS);
    } catch (error) {
      this.isRefused = errorStatus(error) === 401;
      if (generation === this.generation) this.state = "idle";
    }
  }

  private async beat(): Promise<void> {
    if (this.state !== "running" || !this.sessionId) return;
    const generation = this.generation;
    this.sequence += 1;
    try {
      const { session_status: status } = await sendLearningActivityHeartbeat(
        this.sessionId,
        this.sequence,
        this.auth.email,
      );
      if (generation === this.generation && status && status !== "active") this.forgetSession();
    } catch (error) {
      if (errorStatus(error) !== 401) return;
      this.isRefused = true;
      this.forgetSession();
    }
  }

  private forgetSession(): void {
    clearInterval(this.heartbeatTimer);
    this.sessionId = null;
    this.sequence = 0;
    this.runningKey = null;
    this.state = "idle";
  }

  private async stop(pageIsLeaving: boolean): Promise<void> {
    const { sessionId } = this;
    const { email } = this.auth;
    this.forgetSession();
    if (!sessionId || (pageIsLeaving && this.sendStopBeacon(sessionId, email))) return;
    await stopLearningActivity(sessionId, email).catch(() => undefined);
  }

  /** A normal request may not finish while the page is being left. */
  private sendStopBeacon(sessionId: string, email: string | null): boolean {
    try {
      const body = JSON.stringify({ payload: stopPayload(sessionId, email) });
      return navigator.sendBeacon(
        ACTIVITY_BEACON_PATH,
        new Blob([body], { type: "application/json" }),
      );
    } catch {
      return false;
    }
  }
}
