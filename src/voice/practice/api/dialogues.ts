import { maybe, type Maybe, readLike } from "@/api/readLike";
import type { PronunciationAssessment } from "./pronunciationAssessment";
import type { DialogueLine, PracticeRoundReply, ReferenceAudio } from "./rounds";

const scriptTurn = {
  turn_id: "",
  ...maybe({
    speaker_role: "",
    sentence_id: "",
    /** Names the line when its model voice or a round is asked for. */
    sentence_ref: "",
    text: "",
    translation_cn: "",
    /** What is to be said, where it is not what stands there. */
    spoken_text: "",
  }),
};
/** The learner speaks a turn where `is_practice_turn` is true, and nowhere else. */
export type ScriptTurn = typeof scriptTurn & { is_practice_turn?: boolean | null };

const dialogueScript = maybe({
  /** The role of the learner. */
  practice_role: "",
  /** Only of the learner's own dialogues. */
  draft: maybe({ title_zh: "", title_en: "" }),
  dialogues: [maybe({ dialogue_id: "", turns: [scriptTurn] })],
});
export type DialogueScript = Omit<typeof dialogueScript, "dialogues"> &
  Maybe<{ dialogues: Maybe<{ dialogue_id: string; turns: ScriptTurn[] }>[] }>;

export const readDialogueScript = (reply: unknown): DialogueScript =>
  (readLike(reply, dialogueScript) ?? {}) as DialogueScript;

export interface DialogueRun {
  run_token: string;
}

interface DialogueClient {
  getScript: (run: { runToken: string }) => Promise<DialogueScript>;
  /** The model voice of a line. It may cost points. */
  fetchReferenceAudio: (line: { runToken: string; sentenceRef: string }) => Promise<ReferenceAudio>;
  createRound: (line: DialogueLine) => Promise<PracticeRoundReply>;
}

/** The best takes of earlier visits. */
export type DialogueHistory = Maybe<{
  turns: Maybe<{ turn_id: string; assessment: PronunciationAssessment; score: number }>[];
}>;

/** Where a dialogue that is read line by line comes from: a scene, or the learner's own. */
export interface FollowAlongClient extends DialogueClient {
  issueRun: (run: { requestId: string }) => Promise<DialogueRun>;
  getHistory: () => Promise<DialogueHistory>;
}

/** Where a dialogue that is played with spoken roles comes from. Keep the same object while it lasts. */
export interface ImmersiveDialogueClient extends DialogueClient {
  getPreview: () => Promise<SituationPreview>;
  issueRun: (run: { requestId: string; learnerRoleKey: string }) => Promise<DialogueRun>;
}

const role = { role_key: "", ...maybe({ label_zh: "", label_en: "" }) };
export type SceneRole = typeof role;

const previewTurn = maybe({ turn_id: "", speaker_role: "", text: "", translation_cn: "" });
const situationPreview = maybe({
  situation: maybe({ title_zh: "" }),
  roles: [role],
  dialogues: [maybe({ dialogue_id: "", title_zh: "", turns: [previewTurn] })],
  total_turns: 0,
});
export type SituationPreview = typeof situationPreview &
  /** How many turns each role speaks, by its key. */
  Maybe<{ turn_counts: Record<string, number> }>;

export const readSituationPreview = (reply: unknown): SituationPreview =>
  (readLike(reply, situationPreview) ?? {}) as SituationPreview;
