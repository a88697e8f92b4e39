import { maybe, type Maybe, readLike } from "@/api/readLike";
import { RequestError } from "@/api/request";
import { isNativeShell } from "@/platform/shell";
import { wordV2, type WordV2 } from "@/words/api/records";
import { blobToBase64 } from "./blobToBase64";
import { type PronunciationAssessment, pronunciationAssessment } from "./pronunciationAssessment";
import { voiceApiFetch, withPlayableAudio } from "./voiceClient";
import type { WalletSignal } from "./wallet";

const practiceQueueTarget = maybe({ word_id: "", sentence_id: "", best_score: 0 });
export type PracticeQueueTarget = typeof practiceQueueTarget;

const practiceQueue = maybe({
  targets: [practiceQueueTarget],
  /** How many of the source's candidates were practised lately. */
  practiced_count: 0,
  total_candidates: 0,
});
export type PracticeQueue = typeof practiceQueue;

const practiceRound = maybe({
  id: "",
  /** "sentence"; anything else is a word. */
  practice_type: "",
  word_id: "",
  word: wordV2,
  sentence_id: "",
  sentence: maybe({ id: "", text: "", spoken_text: "", translation: "" }),
});
export type PracticeRound = Omit<typeof practiceRound, "word"> & { word?: WordV2 | null };

const roundReply = maybe({ round_id: "", round: practiceRound });
export type PracticeRoundReply = Maybe<{ round_id: string; round: PracticeRound }> & WalletSignal;

export async function fetchPracticeQueue({
  type = "word",
  source = "recent_learning",
  limit = 10,
}: {
  type?: "word" | "sentence";
  source?: string;
  limit?: number;
} = {}): Promise<PracticeQueue> {
  const query = new URLSearchParams({ type, source, limit: String(limit) });
  const reply = await voiceApiFetch(`/practice/queue?${query}`);
  return (readLike(reply, practiceQueue) ?? {}) as PracticeQueue;
}

/** A round takes one upload; each further take needs a new round. */
async function openRound(json: Record<string, unknown>): Promise<PracticeRoundReply> {
  const reply = await voiceApiFetch("/practice/round", { method: "POST", json });
  return (readLike(reply, roundReply) ?? {}) as PracticeRoundReply;
}

/** A sentence goes before a word. */
export const createPracticeRound = ({
  wordId,
  sentenceId,
  sourceType = "recent_learning",
}: {
  wordId?: string | null;
  sentenceId?: string | null;
  sourceType?: "recent_learning" | "recent_word_examples";
}) =>
  openRound({
    ...(sentenceId ? { sentence_id: sentenceId } : { word_id: wordId }),
    source_type: sourceType,
  });

export const createPassageRound = (draftId: string, sentenceOrdinal: number) =>
  openRound({
    source_type: "custom_passage",
    draft_id: draftId,
    sentence_ordinal: sentenceOrdinal,
  });

/** One line of a script, in the run that gave it. */
export interface DialogueLine {
  runToken: string;
  turnId: string;
  sentenceId?: string | null;
  sentenceRef?: string | null;
  /** Made by the client, one for each take. */
  captureId: string;
}

const lineFields = ({ runToken, sentenceId, sentenceRef, captureId }: DialogueLine) => ({
  practice_run_token: runToken,
  sentence_id: sentenceId,
  sentence_ref: sentenceRef,
  client_capture_id: captureId,
});

export const createSceneDialogueRound = (line: DialogueLine) =>
  openRound({
    source_type: "scene_dialogue",
    dialogue_turn_id: line.turnId,
    ...lineFields(line),
  });

export const createCustomDialogueRound = (line: DialogueLine) =>
  openRound({ source_type: "custom_dialogue", turn_id: line.turnId, ...lineFields(line) });

/** A take that names no round would be lost, and paid for. */
export function roundIdOf(reply: PracticeRoundReply): string {
  const id = reply.round_id || reply.round?.id;
  // Without a message, so that screens word it themselves.
  if (!id) throw new RequestError("", 200, reply, "ROUND_RESPONSE_INVALID");
  return id;
}

export type ReferenceAudio = { audio_url: string } & WalletSignal;

/** The model voice of a round. It may cost points. */
export const fetchRoundReferenceAudio = async (roundId: string): Promise<ReferenceAudio> =>
  withPlayableAudio(
    await voiceApiFetch<ReferenceAudio>("/practice/reference-audio", {
      method: "POST",
      json: { round_id: roundId },
    }),
  );

export interface Take {
  roundId: string;
  /** The same for each attempt to send the same take: it is assessed, and paid for, once. */
  requestId: string;
  /** A WAV file of 16 kHz. */
  blob: Blob;
  durationMs?: number | null;
}

export type AssessmentReply = Maybe<{ assessment: PronunciationAssessment }> & WalletSignal;

export async function submitPronunciationAssessment(take: Take): Promise<AssessmentReply> {
  const reply = await voiceApiFetch("/practice/assess", {
    method: "POST",
    ...(isNativeShell() ? await asJson(take) : asFile(take)),
  });
  return (readLike(reply, { assessment: pronunciationAssessment }) ?? {}) as AssessmentReply;
}

const asFile = ({ roundId, requestId, blob, durationMs }: Take) => ({
  body: blob,
  headers: {
    "Content-Type": "audio/wav",
    "x-voice-request-id": requestId,
    "x-voice-round-id": roundId,
    "x-voice-duration-ms": String(durationMs ?? ""),
  },
});

/** The shell's bridge carries no raw bytes. */
const asJson = async ({ roundId, requestId, blob, durationMs }: Take) => ({
  json: {
    audio_base64: await blobToBase64(blob),
    request_id: requestId,
    round_id: roundId,
    duration_ms: durationMs,
  },
});
