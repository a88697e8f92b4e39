/*
 * Holds the coach's practice as one state and works out the next one from each action, without
 * loading, playing or recording anything itself. A visit runs from the choice of a source through
 * a queue to a round, whose card is then listened to, recorded and assessed; a retry, a skip or
 * the next target leads back to "loading_target". A table of phases first turns away actions that
 * come at the wrong time, then the reducer's switch builds the new phase and chat. The loading
 * phases end only when the caller sends the outcome as a further action.
 */
import type { MessageKey } from "@/i18n/translate";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import type { PracticeQueueTarget, PracticeRound } from "../api/rounds";
import {
  createChoiceMessage,
  createErrorTextMessage,
  createGuidanceMessage,
  createInstructionMessage,
  createPracticeTaskMessage,
  dropTransientMessages,
  lastTaskOf,
  updateLastTaskMessage,
  type VoicePracticeChatMessage,
} from "./coachMessages";
import { isSentenceRound } from "./practiceTarget";

export type VoicePracticePhase =
  | "welcome"
  | "selecting_source"
  | "loading_queue"
  | "loading_target"
  | "target_ready"
  | "playing_reference"
  | "waiting_recording"
  | "recording"
  | "assessing"
  | "showing_result"
  | "insufficient_points";

export interface VoicePracticeState {
  phase: VoicePracticePhase;
  /** Oldest first. */
  messages: readonly VoicePracticeChatMessage[];
  /** The targets of the present batch, and which of them has its turn. */
  queue: readonly PracticeQueueTarget[];
  /**
   * Skipping and going on add one without looking at the queue's length: with two targets it runs
   * 0, 1, 2, and 2 means that the batch is used up.
   */
  queueIndex: number;
  /**
   * Stays in place while the next round is loading, and is replaced by ROUND_READY. Finishing the
   * queue or leaving the practice sets it to null.
   */
  round: PracticeRound | null;
}

/** What the learner's queues are made of. */
export const SUPPORTED_PRACTICE_SOURCES = {
  recent_words: "word",
  recent_sentences: "sentence",
} as const;
export type PracticeSource = keyof typeof SUPPORTED_PRACTICE_SOURCES;
/** Those that the page deals with in chats of their own. */
type OtherSource = "scene_dialogue" | "custom";
/**
 * Forms the last part of the `voice.empty.…` text keys, so a new kind of queue needs both of those
 * texts as well.
 */
type QueueType = (typeof SUPPORTED_PRACTICE_SOURCES)[PracticeSource];

interface QueueCounts {
  practicedCount: number;
  totalCandidates: number;
}

export type VoicePracticeAction =
  | { type: "SELECT_SOURCE"; source: PracticeSource | OtherSource }
  | { type: "QUEUE_EMPTY"; queueType: QueueType; counts: QueueCounts }
  | { type: "QUEUE_LOADED"; targets: readonly PracticeQueueTarget[] }
  | { type: "ROUND_READY"; round: PracticeRound; introKey?: MessageKey }
  | { type: "PLAY_STARTED" | "PLAY_ENDED" | "PLAY_FAILED" | "PLAY_INSUFFICIENT" }
  | { type: "SKIP_REQUESTED" | "RETRY_REQUESTED" | "NEXT_REQUESTED" | "QUEUE_FINISHED" }
  | { type: "RECORD_STARTED" | "ASSESS_STARTED" | "ASSESS_INSUFFICIENT" }
  | { type: "RECORD_FAILED" | "ASSESS_RETRYABLE" | "ASSESS_FAILED"; textKey: MessageKey }
  | { type: "ASSESS_OK"; assessment: PronunciationAssessment }
  | { type: "DISMISS_INSUFFICIENT" | "LEAVE_PRACTICE" | "FATAL" };

/**
 * Built once, when the module loads. The welcome is the first message, and later ones are added
 * after it.
 */
export const VOICE_PRACTICE_INITIAL_STATE: VoicePracticeState = {
  phase: "welcome",
  messages: [createInstructionMessage("voice.welcome")],
  queue: [],
  queueIndex: 0,
  round: null,
};

/** The learner has a text before him and may listen, speak or go on. */
export const READY_PHASES: readonly VoicePracticePhase[] = [
  "target_ready",
  "playing_reference",
  "waiting_recording",
];

/** In any other phase the action changes nothing. Those that are not named here always count. */
const PHASES_OF: Partial<Record<VoicePracticeAction["type"], readonly VoicePracticePhase[]>> = {
  SELECT_SOURCE: ["welcome", "selecting_source"],
  PLAY_STARTED: ["target_ready", "waiting_recording"],
  PLAY_ENDED: ["playing_reference"],
  PLAY_FAILED: READY_PHASES,
  PLAY_INSUFFICIENT: READY_PHASES,
  SKIP_REQUESTED: READY_PHASES,
  RECORD_STARTED: ["target_ready", "waiting_recording"],
  // The browser's question for the microphone may be answered when the learner has gone elsewhere.
  RECORD_FAILED: [...READY_PHASES, "recording"],
  ASSESS_RETRYABLE: [...READY_PHASES, "recording", "assessing"],
  ASSESS_STARTED: ["recording"],
  ASSESS_INSUFFICIENT: ["assessing"],
  DISMISS_INSUFFICIENT: ["insufficient_points"],
  RETRY_REQUESTED: ["showing_result"],
  NEXT_REQUESTED: ["showing_result"],
  LEAVE_PRACTICE: [...READY_PHASES, "showing_result"],
};

export function voicePracticeReducer(
  state: VoicePracticeState,
  action: VoicePracticeAction,
): VoicePracticeState {
  const phases = PHASES_OF[action.type];
  // Returns the very same object, so a comparison by reference sees no change. An action without
  // an entry in the table gives undefined here and passes.
  if (phases && !phases.includes(state.phase)) return state;

  const { queueIndex, round } = state;
  // An error message goes with the next step that builds on this list. Cases that spread `state`
  // without it, such as PLAY_STARTED, leave the chat as it stands.
  const lasting = dropTransientMessages(state.messages);
  /** Goes on to a phase, with something to say about it. */
  const enter = (
    phase: VoicePracticePhase,
    ...added: VoicePracticeChatMessage[]
  ): VoicePracticeState => ({ ...state, phase, messages: [...lasting, ...added] });

  // There is no default: under strict null checks an action type without a case fails to compile,
  // because the function could then end without a state.
  switch (action.type) {
    case "SELECT_SOURCE": {
      const choice = createChoiceMessage(`voice.source.${action.source}`);
      // A source without a queue, such as "custom", is answered in the chat and the phase stays,
      // so another choice can follow at once.
      return Object.hasOwn(SUPPORTED_PRACTICE_SOURCES, action.source)
        ? enter("loading_queue", choice)
        : enter(state.phase, choice, createErrorTextMessage("voice.source.comingSoon"));
    }
    case "QUEUE_EMPTY":
      return enter("welcome", getEmptyQueueMessage(action.queueType, action.counts));
    // A new batch starts at its first target. The chat is kept, and the old round too until
    // ROUND_READY brings another.
    case "QUEUE_LOADED":
      return { ...state, phase: "loading_target", queue: action.targets, queueIndex: 0 };
    case "QUEUE_FINISHED":
      return { ...enter("welcome", createInstructionMessage("voice.queueDone")), round: null };
    // `introduce` gets the state from before this round, since it has to see whether the chat
    // already holds a card.
    case "ROUND_READY":
      return { ...enter("target_ready", ...introduce(state, action)), round: action.round };

    case "PLAY_STARTED":
      return { ...state, phase: "playing_reference" };
    // Both lead back to the same card, where recording or playing can start again; the chat is
    // left alone.
    case "PLAY_ENDED":
    case "DISMISS_INSUFFICIENT":
      return { ...state, phase: "waiting_recording" };
    case "PLAY_FAILED":
      return enter("waiting_recording", createErrorTextMessage("voice.playFailed"));
    // Queue, index and round stay untouched, so dismissing the notice goes on with the same
    // target.
    case "PLAY_INSUFFICIENT":
    case "ASSESS_INSUFFICIENT":
      return enter("insufficient_points");

    case "RECORD_STARTED":
      return enter("recording");
    case "ASSESS_STARTED":
      return { ...state, phase: "assessing" };
    // The score is stored in the card itself, not beside it, so earlier results stay in the chat
    // when the next round comes.
    case "ASSESS_OK": {
      const { assessment } = action;
      const messages = updateLastTaskMessage(lasting, { status: "completed", assessment });
      return { ...state, phase: "showing_result", messages };
    }
    // The card stays active and the phase admits RECORD_STARTED, so the learner can speak again
    // without a new round.
    case "RECORD_FAILED":
    case "ASSESS_RETRYABLE":
    case "ASSESS_FAILED":
      return enter("waiting_recording", createErrorTextMessage(action.textKey));

    // The card is marked before the learner's choice is added, which keeps the choice below the
    // card it refers to.
    case "SKIP_REQUESTED": {
      const messages = updateLastTaskMessage(lasting, { status: "skipped" });
      return {
        ...state,
        phase: "loading_target",
        queueIndex: queueIndex + 1,
        messages: [...messages, createChoiceMessage("voice.skip")],
      };
    }
    case "NEXT_REQUESTED": {
      // The wording follows the round just finished, which is still in the state at this point.
      const text = isSentenceRound(round) ? "voice.nextSentence" : "voice.nextWord";
      return { ...enter("loading_target", createChoiceMessage(text)), queueIndex: queueIndex + 1 };
    }
    // The index stays, so the same target has its turn again. The finished card keeps its result,
    // and the new round adds a card below it.
    case "RETRY_REQUESTED":
      return enter("loading_target", createChoiceMessage("voice.tryAgain"));
    // The batch is dropped but the chat is not; an unfinished card stays there as it was.
    case "LEAVE_PRACTICE":
      return { ...enter("selecting_source"), queue: [], queueIndex: 0, round: null };
    // Not in the table of phases, so it counts at any time and leads back to where a source can be
    // chosen.
    case "FATAL":
      return enter("welcome", createErrorTextMessage("voice.loadFailed"));
  }
}

/** The first card of a visit is explained; those that follow speak for themselves. */
function introduce(
  { messages }: VoicePracticeState,
  { round, introKey }: { round: PracticeRound; introKey?: MessageKey },
): VoicePracticeChatMessage[] {
  // Judged by the whole chat, not by the batch: after leaving and choosing another source, the
  // next card goes unexplained, because an earlier one is still there.
  const isFirst = !lastTaskOf(messages);
  const firstIntro = isSentenceRound(round) ? "voice.targetIntroSentence" : "voice.targetIntro";
  // A given `introKey` wins over the standard text, even for the first card. The closing
  // "voice.nowRepeat" depends on `isFirst` alone.
  const intro = introKey ?? (isFirst ? firstIntro : null);
  return [
    ...(intro ? [createInstructionMessage(intro)] : []),
    createPracticeTaskMessage(round),
    ...(isFirst ? [createInstructionMessage("voice.nowRepeat")] : []),
  ];
}

function getEmptyQueueMessage(type: QueueType, { practicedCount, totalCandidates }: QueueCounts) {
  // With 0 of 0 the second condition holds as well; the first one keeps that case from being
  // praised as all practised and sends it on to the link.
  if (totalCandidates > 0 && practicedCount >= totalCandidates) {
    return createGuidanceMessage({ textKey: `voice.empty.allPracticed.${type}`, link: null });
  }
  return createGuidanceMessage({
    textKey: `voice.empty.noCandidates.${type}`,
    link: { to: "/learn", labelKey: "voice.empty.goLearn" },
  });
}
