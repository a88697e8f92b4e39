/*
 * Gets the recorded lines of a run scored while the dialogue goes on. A line is stored by its
 * capture id and put in a queue, whose news comes back as actions stamped with the run token and
 * queue generation. One queue is held at a time: a line with another identity replaces it, and
 * before the first line there is none.
 */
import { assessCapture, type Assessor, type PendingCapture } from "./assessCapture";
import {
  type AssessmentJob,
  type AssessmentQueueItem,
  createImmersiveAssessmentQueue,
  type ImmersiveAssessmentQueue,
} from "./assessmentQueue";
import type { ImmersiveAction, QueueIdentity } from "./immersiveActions";

const NEWS = {
  queued: "ASSESSMENT_QUEUED",
  creating_round: "ASSESSMENT_STARTED",
  assessing: "ASSESSMENT_STARTED",
  scored: "ASSESSMENT_SCORED",
  failed: "ASSESSMENT_FAILED",
  blocked_insufficient_points: "ASSESSMENT_ADMISSION_BLOCKED",
} as const satisfies Record<AssessmentQueueItem["status"], ImmersiveAction["type"]>;

interface LineAssessorOptions extends Omit<Assessor, "findCapture"> {
  dispatch: (action: ImmersiveAction) => void;
  onRefused: (error: unknown) => void;
}

/** Has the recorded lines of a run assessed, and holds their sound. */
export function createLineAssessor({ dispatch, onRefused, ...assessor }: LineAssessorOptions) {
  const captures = new Map<string, PendingCapture>();
  let held: (QueueIdentity & { queue: ImmersiveAssessmentQueue }) | null = null;

  const isHeld = ({ runToken, queueGeneration }: QueueIdentity) =>
    held?.runToken === runToken && held.queueGeneration === queueGeneration;

  function openQueue({ runToken, queueGeneration }: QueueIdentity): ImmersiveAssessmentQueue {
    // The captures stay when the queue is replaced, since assess has already stored the new line
    // among them.
    held?.queue.stop();
    const queue = createImmersiveAssessmentQueue({
      processItem: (job, attempt) =>
        assessCapture({ ...assessor, findCapture: (id) => captures.get(id) }, job, attempt),
      // The identity is that of this queue, not of the held one, so late news of a replaced queue
      // no longer matches the state and is ignored by the reducer.
      onItemUpdate: (item) =>
        dispatch({ type: NEWS[item.status], runToken, queueGeneration, item }),
      onAdmissionBlocked: onRefused,
    });
    held = { runToken, queueGeneration, queue };
    return queue;
  }

  return {
    assess(run: QueueIdentity, job: AssessmentJob, capture: PendingCapture): void {
      // Stored before the job is queued, because processItem looks the sound up by this id.
      captures.set(job.captureId, capture);
      const queue = held && isHeld(run) ? held.queue : openQueue(run);
      queue.enqueue(job);
    },

    /** Null when no line of the run was recorded. */
    drain: (run: QueueIdentity) => (held && isHeld(run) ? held.queue.drain() : null),

    /** There are points again. */
    resume(): void {
      if (!held) return;
      const { queue, runToken, queueGeneration } = held;
      // Sent before the queue goes on, so that a new refusal sets the blocked mark again instead
      // of being wiped out by this action.
      dispatch({ type: "ASSESSMENT_ADMISSION_RESTORED", runToken, queueGeneration });
      queue.resume();
    },

    /** Drops what is not assessed yet. */
    drop(): void {
      held?.queue.stop();
      held = null;
      captures.clear();
    },
  };
}
