/*
 * Works through recorded lines in the background, one at a time, and reports each change of a line
 * through `onItemUpdate`. `enqueue` registers a line and starts the loop in `pump`, which has
 * `assess` run one attempt and sort its outcome: scored, failed, back to the front for a retry, or
 * blocked for lack of points. A block ends the loop until `resume`, and `stop` ends it for good.
 * `drain` waits for the loop to be idle with nothing pending.
 */
import { errorCode, errorStatus } from "@/api/serviceError";
import type { PronunciationAssessment } from "../../practice/api/pronunciationAssessment";

/**
 * 500 ms pass after the first failed attempt and 1500 ms after the second. The third is the last,
 * so it needs no delay.
 */
const ASSESSMENT_RETRY_CONFIG = { maxAttempts: 3, retryDelaysMs: [500, 1500] };

/**
 * These are retried whatever their status: "PROVIDER_TIMEOUT" with a 422 is tried again,
 * "AUDIO_TOO_SHORT" with a 422 fails at once.
 */
const RETRYABLE_ASSESSMENT_CODES: readonly (string | undefined)[] = [
  "NETWORK_ERROR",
  "PROVIDER_TIMEOUT",
  "PROVIDER_UNAVAILABLE",
  "SERVICE_UNAVAILABLE",
  "BAD_GATEWAY",
  "GATEWAY_TIMEOUT",
  "RATE_LIMITED",
];

/** Pending until it is "scored" or "failed". */
export type AssessmentStatus =
  | "queued"
  | "creating_round"
  | "assessing"
  | "scored"
  | "failed"
  | "blocked_insufficient_points";

/** A recorded line, as it is handed in. */
export interface AssessmentJob {
  captureId: string;
  runToken: string;
  turnId: string;
  sentenceId: string | null | undefined;
  sentenceRef: string | null | undefined;
  /** The same for each attempt: the line is assessed, and paid for, once. */
  requestId: string;
}

interface AssessmentOutcome {
  summary: PronunciationAssessment["scores"] | null;
  details: PronunciationAssessment | null;
}

/** What is told about a line. */
export interface AssessmentQueueItem extends AssessmentOutcome {
  captureId: string;
  turnId: string;
  status: AssessmentStatus;
  attempts: number;
  requestId: string;
  roundId: string | null;
  errorCode: string | null;
  errorMessage: string | null;
}

export interface AssessmentQueueSnapshot {
  admissionBlocked: boolean;
  stopped: boolean;
  running: boolean;
  /**
   * Leaves out the line being assessed, but counts one that waits for its retry.
   */
  pendingCount: number;
  /** Every line that was ever handed in. */
  items: readonly AssessmentQueueItem[];
  /**
   * A status that no line has is absent, not 0.
   */
  counts: Partial<Record<AssessmentStatus, number>>;
}

export interface AssessmentAttempt {
  /** Of an earlier attempt: a line needs one round only. */
  roundId: string | null;
  /**
   * To be called as soon as the round exists, so that the next attempt finds it even if this one
   * fails later.
   */
  noteRound: (roundId: string) => void;
}

interface AssessmentQueueOptions {
  processItem: (job: AssessmentJob, attempt: AssessmentAttempt) => Promise<AssessmentOutcome>;
  onItemUpdate: (item: AssessmentQueueItem) => void;
  onAdmissionBlocked: (error: unknown) => void;
}

export type ImmersiveAssessmentQueue = ReturnType<typeof createImmersiveAssessmentQueue>;

const isInsufficientPointsError = (error: unknown) =>
  errorCode(error) === "INSUFFICIENT_VOICE_POINTS" || errorStatus(error) === 402;

/**
 * `attempts` includes the one that has just failed.
 */
function isRetryableAssessmentError(error: unknown, attempts: number): boolean {
  if (attempts >= ASSESSMENT_RETRY_CONFIG.maxAttempts) return false;
  const status = errorStatus(error) ?? 0;
  return status >= 500 || status === 429 || RETRYABLE_ASSESSMENT_CODES.includes(errorCode(error));
}

const failureOf = (error: unknown, code: string) => ({
  errorCode: errorCode(error) ?? code,
  errorMessage: error instanceof Error ? error.message : String(error),
});

/**
 * Assesses recorded lines one after another while the dialogue goes on. Without points it holds them
 * all until `resume`.
 */
export function createImmersiveAssessmentQueue(options: AssessmentQueueOptions) {
  const { processItem, onItemUpdate, onAdmissionBlocked } = options;
  // Entries are never removed. That is how a line handed in twice is recognised, and the map keeps
  // the order in which lines came.
  const entries = new Map<string, { job: AssessmentJob; item: AssessmentQueueItem }>();
  let pending: string[] = [];
  let isRunning = false;
  let isBlocked = false;
  let isStopped = false;
  let waiting: ((snapshot: AssessmentQueueSnapshot) => void)[] = [];

  function getSnapshot(): AssessmentQueueSnapshot {
    const items = [...entries.values()].map(({ item }) => item);
    const counts: AssessmentQueueSnapshot["counts"] = {};
    for (const { status } of items) counts[status] = (counts[status] ?? 0) + 1;
    return {
      admissionBlocked: isBlocked,
      stopped: isStopped,
      running: isRunning,
      pendingCount: pending.length,
      items,
      counts,
    };
  }

  function update(captureId: string, changes: Partial<AssessmentQueueItem>): void {
    const entry = entries.get(captureId);
    if (!entry) return;
    // Replaced, not changed in place, so items already reported or held in a snapshot stay as they
    // were.
    entry.item = { ...entry.item, ...changes };
    onItemUpdate(entry.item);
  }

  function releaseWaiting(): void {
    if (isStopped) pending = [];
    // A blocked line is put back into `pending`, so this also keeps `drain` waiting while points
    // are missing.
    if (isRunning || pending.length > 0) return;
    for (const resolve of waiting.splice(0)) resolve(getSnapshot());
  }

  async function assess(captureId: string): Promise<void> {
    // `item` is the state before this attempt. Its `roundId` therefore comes from an earlier
    // attempt, and later updates do not show in it.
    const { job, item } = entries.get(captureId)!;
    const attempts = item.attempts + 1;
    update(captureId, { attempts, status: item.roundId ? "assessing" : "creating_round" });
    try {
      const { summary, details } = await processItem(job, {
        roundId: item.roundId,
        noteRound: (roundId) => update(captureId, { roundId, status: "assessing" }),
      });
      const noError = { errorCode: null, errorMessage: null };
      update(captureId, { status: "scored", summary, details, ...noError });
    } catch (error) {
      if (isInsufficientPointsError(error)) {
        isBlocked = true;
        // Back to the front, so that after `resume` this line still goes before those recorded
        // later.
        pending.unshift(captureId);
        const failure = failureOf(error, "INSUFFICIENT_VOICE_POINTS");
        update(captureId, { status: "blocked_insufficient_points", ...failure });
        onAdmissionBlocked(error);
      } else if (isRetryableAssessmentError(error, attempts)) {
        pending.unshift(captureId);
        update(captureId, { status: "queued", ...failureOf(error, "ASSESSMENT_FAILED") });
        const delayMs = ASSESSMENT_RETRY_CONFIG.retryDelaysMs[attempts - 1];
        // The loop waits here too. Lines behind this one do not overtake it, and `isRunning` stays
        // true, so no second loop can start.
        await new Promise((resolve) => setTimeout(resolve, delayMs));
      } else {
        update(captureId, { status: "failed", ...failureOf(error, "ASSESSMENT_FAILED") });
      }
    }
  }

  async function pump(): Promise<void> {
    // Both `enqueue` and `resume` call this at any time. A loop that is already running picks up
    // new lines by itself.
    if (isRunning) return;
    isRunning = true;
    while (!isStopped && !isBlocked && pending.length > 0) {
      // One at a time, in the order of the dialogue.
      // oxlint-disable-next-line no-await-in-loop
      await assess(pending.shift()!);
    }
    // Must come before `releaseWaiting`, which does nothing while the queue is running.
    isRunning = false;
    releaseWaiting();
  }

  return {
    getSnapshot,

    /** A line that is handed in again stays as it is. Returns its status. */
    enqueue(job: AssessmentJob): AssessmentStatus {
      const { captureId, turnId, requestId } = job;
      const known = entries.get(captureId);
      if (known) return known.item.status;
      const item: AssessmentQueueItem = {
        captureId,
        turnId,
        requestId,
        status: "queued",
        attempts: 0,
        roundId: null,
        summary: null,
        details: null,
        errorCode: null,
        errorMessage: null,
      };
      entries.set(captureId, { job, item });
      pending.push(captureId);
      onItemUpdate(item);
      // Runs up to its first await before returning, so an idle queue has already begun the line
      // by the time "queued" is returned.
      void pump();
      return "queued";
    },

    /** Resolves when every line has its result, so not while points are missing. */
    drain: () =>
      new Promise<AssessmentQueueSnapshot>((resolve) => {
        waiting.push(resolve);
        // Resolves at once if the queue is already idle, even if no line was ever handed in.
        releaseWaiting();
      }),

    /** There are points again. */
    resume(): void {
      if (!isBlocked) return;
      isBlocked = false;
      // The refused line is already first in `pending`, so just its status has to change.
      for (const { item } of entries.values()) {
        if (item.status === "blocked_insufficient_points") {
          update(item.captureId, { status: "queued" });
        }
      }
      void pump();
    },

    /** The line under way is finished, all others are dropped. */
    stop(): void {
      // Set before the call below, which then empties `pending`. That includes a line waiting for
      // its retry, and it lets `drain` resolve even while points are missing.
      isStopped = true;
      releaseWaiting();
    },
  };
}
