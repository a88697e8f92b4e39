/*
 * Leads a practice from the chosen source to a score and on to the next target, with what the page
 * draws held in one store. Changes of phase pass through `dispatch`, where the reducer may refuse
 * them, and the learner's own steps mostly through `moveOn`. A source gives a queue, its current
 * target a round, and a take is uploaded for that round and ends in a score, another try or a
 * shortage. `isSpeaking` and `spentRound` sit beside the store, so changing them notifies nobody.
 * `createListening` works on the same round and the same `dispatch`.
 */
import { errorBody, errorCode } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";
import { newRequestId } from "@/platform/ids";
import { createStore } from "@/platform/store";
import {
  createPracticeRound,
  fetchPracticeQueue,
  roundIdOf,
  submitPronunciationAssessment,
  type PracticeQueueTarget,
  type PracticeRound,
} from "../api/rounds";
import { isOutOfPoints, remainingVoicePointsOf } from "../api/wallet";
import type { PcmRecording } from "../capture/pcmRecorder";
import { takeProblem } from "../capture/takeProblem";
import { celebrationMilestone, type CelebrationTier } from "../celebration/milestones";
import { silenceVoices } from "../player/takeFloor";
import { getBestSentenceScore } from "./coachMessages";
import { createListening } from "./createListening";
import {
  READY_PHASES,
  SUPPORTED_PRACTICE_SOURCES,
  VOICE_PRACTICE_INITIAL_STATE,
  voicePracticeReducer,
  type PracticeSource,
  type VoicePracticeAction,
  type VoicePracticeState,
} from "./practiceState";
import { isSentenceRound, sentenceIdOf, targetOf } from "./practiceTarget";
import {
  isRefusal,
  isRoundOver,
  patiently,
  UPLOAD_DEADLINE_MS,
  uploadFailureText,
} from "./uploadFailure";

const BATCH_SIZE = 10;
const BALANCE_DELAY_MS = 100;

export interface CoachState extends VoicePracticeState {
  celebration: CelebrationTier | null;
  /** The balance that was too low; null when it is not known. */
  balance: string | null;
  /** Rises with all that the learner does: he wants to see what follows. */
  followEpoch: number;
}

/** The best score of the present sentence, before and during this visit. */
export const bestScoreOf = ({ queue, queueIndex, messages, round }: VoicePracticeState): number =>
  Math.max(queue[queueIndex]?.best_score ?? 0, getBestSentenceScore(messages, sentenceIdOf(round)));

const warn = (what: string, error: unknown) =>
  console.warn(`[voice] ${what} failed`, errorCode(error) ?? (error as Error).message);

/** Runs the practice of one visit. `onReply` gets all that may name the balance. */
export function createCoach(onReply: (payload: unknown) => void) {
  const store = createStore<CoachState>({
    ...VOICE_PRACTICE_INITIAL_STATE,
    celebration: null,
    balance: null,
    followEpoch: 0,
  });
  /** The button is down. */
  let isSpeaking = false;
  /** It may have had its one upload: the next take gets a round of its own. */
  let spentRound: PracticeRound | null = null;

  /** Tells whether the action was in place. */
  const dispatch = (action: VoicePracticeAction): boolean => {
    // The reducer refuses an action by returning the very object it was given, hence the test by
    // identity. Spreading `after` over `before` keeps the coach's own fields in the store.
    const before = store.get();
    const after = voicePracticeReducer(before, action);
    if (after === before) return false;
    store.set({ ...before, ...after });
    return true;
  };
  // Has to run before the shortage itself is dispatched, so that the notice finds the new balance
  // when the phase changes.
  const noteShortage = (error: unknown) => {
    const body = errorBody(error);
    store.set({ ...store.get(), balance: remainingVoicePointsOf(body) });
    onReply(body);
  };

  /** A step of the learner, away from what there was. */
  const moveOn = (action: VoicePracticeAction): boolean => {
    // A refused step must leave the voices and the celebration alone, so the action is tried
    // first. The state is read only afterwards, because `dispatch` has replaced it.
    if (!dispatch(action)) return false;
    silenceVoices();
    const state = store.get();
    store.set({ ...state, celebration: null, followEpoch: state.followEpoch + 1 });
    return true;
  };

  async function openRound(target: PracticeQueueTarget): Promise<PracticeRound> {
    // A target with both ids is opened as a sentence.
    const { sentence_id: sentenceId, word_id: wordId } = target;
    const sourceType = sentenceId ? "recent_word_examples" : "recent_learning";
    const open = () => createPracticeRound({ sentenceId, wordId, sourceType });
    const reply = await patiently(open);
    // Later checks compare rounds by identity, here with `spentRound` and in `createListening`
    // with the voice already fetched. Copying a round on its way through the state would make it
    // look like a new one.
    const round = { ...reply.round, id: roundIdOf(reply) };
    // A round has to carry the text for its own kind. Throwing leaves the outcome to the caller:
    // `showTarget` ends in FATAL, `explainUpload` carries on without a new round.
    if (!(isSentenceRound(round) ? round.sentence : round.word)) throw new Error("nothing to read");
    return round;
  }

  async function showTarget(target: PracticeQueueTarget, introKey?: MessageKey): Promise<void> {
    try {
      const round = await openRound(target);
      dispatch({ type: "ROUND_READY", round, ...(introKey && { introKey }) });
    } catch (error) {
      warn("round create", error);
      dispatch({ type: "FATAL" });
    }
  }

  async function showCurrentTarget(): Promise<void> {
    const { queue, queueIndex } = store.get();
    // An index past the end means the queue is done: with ten targets the last index is 9, and 10
    // finds nothing.
    const target = queue[queueIndex];
    if (target) await showTarget(target);
    else dispatch({ type: "QUEUE_FINISHED" });
  }

  async function chooseSource(source: PracticeSource): Promise<void> {
    if (!moveOn({ type: "SELECT_SOURCE", source })) return;
    const type = SUPPORTED_PRACTICE_SOURCES[source];
    try {
      const queue = await patiently(() => fetchPracticeQueue({ type, limit: BATCH_SIZE }));
      const { targets, practiced_count, total_candidates } = queue;
      // A missing list and an empty one are treated alike; the counts go along for the message to
      // the learner.
      if (!targets?.length) {
        const counts = {
          practicedCount: practiced_count ?? 0,
          totalCandidates: total_candidates ?? 0,
        };
        dispatch({ type: "QUEUE_EMPTY", queueType: type, counts });
        return;
      }
      dispatch({ type: "QUEUE_LOADED", targets });
    } catch (error) {
      warn("queue load", error);
      dispatch({ type: "FATAL" });
      return;
    }
    // Stands outside the `try` because `showTarget` deals with its own failures.
    await showCurrentTarget();
  }

  async function submitTake(take: PcmRecording): Promise<void> {
    // Comes before the early returns. Left at true, it would make `explainUpload` believe that the
    // learner is still speaking, and no new round would be shown.
    isSpeaking = false;
    const { round } = store.get();
    if (!round || !dispatch({ type: "ASSESS_STARTED" })) return;
    // Found before the upload, so a bad take does not use up the round.
    const problem = takeProblem(take);
    if (problem) {
      dispatch({ type: "ASSESS_RETRYABLE", textKey: problem });
      return;
    }
    try {
      // The replacement round serves this upload only. The store keeps the old one, which stays
      // equal to `spentRound`, so a further take on the same card gets yet another round.
      const { id } = round === spentRound ? await openRound(targetOf(round)) : round;
      // Built once, outside `submit`: however often `patiently` calls it, the same request id is
      // sent.
      const upload = { roundId: id ?? "", requestId: newRequestId(), ...take };
      const submit = () => submitPronunciationAssessment(upload);
      const reply = await patiently(submit, UPLOAD_DEADLINE_MS);
      showAssessment(round, reply.assessment);
      // The score is what the learner waits for; the balance may follow.
      setTimeout(onReply, BALANCE_DELAY_MS, reply);
    } catch (error) {
      await explainUpload(round, error);
    }
  }

  function showAssessment(
    round: PracticeRound,
    assessment: Awaited<ReturnType<typeof submitPronunciationAssessment>>["assessment"],
  ): void {
    // A reply without a valid assessment has still used the round. The learner may try again on
    // the same card, and the next take opens a new one.
    if (assessment?.ok !== true) {
      spentRound = round;
      dispatch({ type: "ASSESS_RETRYABLE", textKey: "voice.noSpeech" });
      return;
    }
    // Taken before ASSESS_OK, since `bestScoreOf` also looks at the takes in the chat and would
    // otherwise measure the new score against itself. With 72 from the queue and 65 in the chat,
    // the score to beat is 72.
    const previousBest = bestScoreOf(store.get());
    dispatch({ type: "ASSESS_OK", assessment });
    const celebration = isSentenceRound(round)
      ? celebrationMilestone(assessment, previousBest)
      : null;
    if (celebration) store.set({ ...store.get(), celebration });
  }

  // Also receives the failure to open a replacement round, as that happens in the same `try`. A
  // shortage leaves the round unspent, so it can be used once there are points.
  async function explainUpload(round: PracticeRound, error: unknown): Promise<void> {
    if (isOutOfPoints(error)) {
      noteShortage(error);
      dispatch({ type: "ASSESS_INSUFFICIENT" });
      return;
    }
    dispatch({ type: "ASSESS_FAILED", textKey: uploadFailureText(error) });
    // After a timeout, say, nobody knows whether the upload arrived, so the round counts as spent.
    // A plain refusal leaves it usable, unless it says that the round is over.
    if (isRoundOver(error) || !isRefusal(error)) spentRound = round;
    if (!isRoundOver(error)) return;
    // If this fails too, the old card simply stays; its round is spent, so the next take tries to
    // open one again.
    const next = await openRound(targetOf(round)).catch(() => null);
    // Whoever is speaking again meanwhile must not be interrupted; that take gets its own round. And
    // what was skipped does not come back.
    const { round: current, phase } = store.get();
    const isWaiting = !isSpeaking && current === round && READY_PHASES.includes(phase);
    if (next && isWaiting) {
      dispatch({ type: "ROUND_READY", round: next, introKey: "voice.tryAgainIntro" });
    }
  }

  const listening = createListening({
    roundOf: () => store.get().round,
    dispatch,
    noteShortage,
    onReply,
  });

  return {
    state: { subscribe: store.subscribe, get: store.get },
    chooseSource,
    next: () => {
      if (moveOn({ type: "NEXT_REQUESTED" })) void showCurrentTarget();
    },
    skip: () => {
      if (moveOn({ type: "SKIP_REQUESTED" })) void showCurrentTarget();
    },
    tryAgain: () => {
      // Read before the action, so that the target is known whatever the reducer does to the
      // round.
      const { round } = store.get();
      if (round && moveOn({ type: "RETRY_REQUESTED" })) {
        void showTarget(targetOf(round), "voice.tryAgainIntro");
      }
    },
    leave: () => moveOn({ type: "LEAVE_PRACTICE" }),
    // Goes past `moveOn`: closing the notice does not raise `followEpoch`.
    dismissShortage: () => dispatch({ type: "DISMISS_INSUFFICIENT" }),
    endCelebration: () => store.set({ ...store.get(), celebration: null }),
    ...listening,
    /** For `useHeldTake`. */
    take: {
      onPress: () => {
        // Set at the press, before recording has begun, so a round arriving in between does not
        // replace the card. `onTake`, `onAbort` and `onFailed` each clear it again; a new way for
        // a press to end must do the same.
        isSpeaking = true;
        silenceVoices();
      },
      onRecording: () => moveOn({ type: "RECORD_STARTED" }),
      onTake: submitTake,
      onAbort: () => {
        isSpeaking = false;
        dispatch({ type: "ASSESS_RETRYABLE", textKey: "voice.tooShort" });
      },
      onFailed: (textKey: MessageKey) => {
        isSpeaking = false;
        dispatch({ type: "RECORD_FAILED", textKey });
      },
    },
  };
}

export type Coach = ReturnType<typeof createCoach>;
