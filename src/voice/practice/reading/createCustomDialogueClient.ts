/*
 * Lets a learner's draft be acted out by the role-play player, by shaping it as the preview that a
 * dialogue client returns. The preview is built from the draft in memory; only the run is issued
 * by a call.
 */
import type { DialogueDraft } from "../api/customContent";
import type { ImmersiveDialogueClient, SituationPreview } from "../api/dialogues";
import { customDialogueLines, issueCustomDialogueRun } from "../api/followAlong";

/** Its roles are called as its speakers are. */
export function previewOf({ title_zh, title_en, turns }: DialogueDraft): SituationPreview {
  // Blank speakers stay in as "", so that `speakers[index]` still fits the turn at that index.
  const speakers = (turns ?? []).map(({ speaker_role }) => speaker_role?.trim() ?? "");
  // Drops blanks and repeats, in order of first appearance. Speakers "A", "", "B", "A" give roles
  // A and B, a total of 4 turns, and counts of 2 for A and 1 for B.
  const roles = new Set(speakers.filter(Boolean));
  return {
    situation: { title_zh: title_zh || title_en || "" },
    roles: [...roles].map((name) => ({ role_key: name, label_zh: name, label_en: name })),
    dialogues: [
      {
        turns: (turns ?? []).map(({ text_en, text_zh }, index) => ({
          speaker_role: speakers[index],
          text: text_en,
          translation_cn: text_zh ?? null,
        })),
      },
    ],
    total_turns: speakers.length,
    turn_counts: Object.fromEntries(
      speakers.map((speaker) => [speaker, speakers.filter((other) => other === speaker).length]),
    ),
  };
}

/** A dialogue of the learner's own, to be acted out in one of its roles. */
export const createCustomDialogueClient = (draft: DialogueDraft): ImmersiveDialogueClient => ({
  ...customDialogueLines,
  getPreview: () => Promise.resolve(previewOf(draft)),
  issueRun: (run) => issueCustomDialogueRun({ draftId: draft.id, ...run }),
});
