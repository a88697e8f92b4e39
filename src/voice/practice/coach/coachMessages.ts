/*
 * Makes and changes the messages of the practice chat. Messages are treated as immutable: each
 * change returns a new list, and a task's progress is recorded by replacing its message. Texts are
 * held as keys, so nothing here depends on the language. The number given to each new message
 * serves as its place and, with a prefix, as its id.
 */
import type { MessageKey } from "@/i18n/translate";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import type { PracticeRound } from "../api/rounds";
import { metricScore } from "../assessment/scores";
import { isSentenceRound, sentenceIdOf } from "./practiceTarget";

interface TaskMessage {
  kind: "task";
  round: PracticeRound;
  status: "active" | "skipped" | "completed";
  /** Of a completed task. */
  assessment: PronunciationAssessment | null;
}

/**
 * `link` is null for guidance that leads nowhere; the view then draws the text alone. This kind is
 * dropped by `dropTransientMessages`.
 */
interface GuidanceMessage {
  kind: "status_text";
  textKey: MessageKey;
  link: { to: string; labelKey: MessageKey } | null;
}

type MessageContent =
  | { kind: "system_text" | "error_text" | "user_text"; textKey: MessageKey }
  | GuidanceMessage
  | TaskMessage;

/** What the coach and the learner have said; `seq` is the place in the chat. */
export type VoicePracticeChatMessage = MessageContent & { id: string; seq: number };
export type PracticeTask = TaskMessage & { id: string; seq: number };

/**
 * Belongs to the module, not to a coach, so numbers go on rising over several visits and no id is
 * given twice while the app stays loaded.
 */
let lastSeq = 0;

/** Numbers all that is said on the page, by whichever part of it, in one row. */
export function nextMessageSeq(): number {
  lastSeq += 1;
  return lastSeq;
}

function createChatMessage(content: MessageContent): VoicePracticeChatMessage {
  const seq = nextMessageSeq();
  return { ...content, id: `m${seq}`, seq };
}

export const createInstructionMessage = (textKey: MessageKey) =>
  createChatMessage({ kind: "system_text", textKey });

export const createErrorTextMessage = (textKey: MessageKey) =>
  createChatMessage({ kind: "error_text", textKey });

export const createChoiceMessage = (textKey: MessageKey) =>
  createChatMessage({ kind: "user_text", textKey });

export const createGuidanceMessage = (guidance: Omit<GuidanceMessage, "kind">) =>
  createChatMessage({ kind: "status_text", ...guidance });

/**
 * A task starts without an assessment; `updateLastTaskMessage` adds it later.
 */
export const createPracticeTaskMessage = (round: PracticeRound) =>
  createChatMessage({ kind: "task", round, status: "active", assessment: null });

/** What was true only until the next step. */
export const dropTransientMessages = (messages: readonly VoicePracticeChatMessage[]) =>
  messages.filter(({ kind }) => kind !== "status_text" && kind !== "error_text");

/**
 * Undefined as long as no task was set.
 */
export const lastTaskOf = (messages: readonly VoicePracticeChatMessage[]) =>
  messages.findLast((message) => message.kind === "task");

/**
 * Only the newest task can change. With a completed task, a text and an active task in the list,
 * `{ status: "skipped" }` touches the third alone. Without any task the result is an equal copy,
 * as no message matches undefined.
 */
export function updateLastTaskMessage(
  messages: readonly VoicePracticeChatMessage[],
  changes: Partial<Pick<TaskMessage, "status" | "assessment">>,
): VoicePracticeChatMessage[] {
  const last = lastTaskOf(messages);
  return messages.map((message) => (message === last ? { ...last, ...changes } : message));
}

/** The best of the takes that the chat shows. */
export const getBestSentenceScore = (
  messages: readonly VoicePracticeChatMessage[],
  sentenceId: string | null,
): number =>
  Math.max(
    0,
    ...messages.map((message) =>
      message.kind === "task" &&
      sentenceId &&
      isSentenceRound(message.round) &&
      sentenceIdOf(message.round) === sentenceId
        ? (metricScore(message.assessment, "pronunciation") ?? 0)
        : 0,
    ),
  );
