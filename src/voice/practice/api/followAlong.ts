/*
 * Gives the learner's own content its practice calls: the best scores of a passage, and a client
 * for reading a custom dialogue line by line. `issueRun` exchanges a draft id for a run token,
 * which then stands for the dialogue when its script, a line's voice or a round is asked for.
 * Scores are fetched by draft id instead, so they need no run.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import {
  type DialogueHistory,
  type DialogueRun,
  type FollowAlongClient,
  readDialogueScript,
} from "./dialogues";
import { pronunciationAssessment } from "./pronunciationAssessment";
import { createCustomDialogueRound, type ReferenceAudio } from "./rounds";
import { voiceApiFetch, withPlayableAudio } from "./voiceClient";

/**
 * Spread into both examples below, so that takes of passages and of dialogues are read by the same
 * fields.
 */
const bestTake = { assessment: pronunciationAssessment, score: 0 };
const passageScores = maybe({ sentences: [maybe({ sentence_ordinal: 0, ...bestTake })] });
export type PassageScores = NonNullable<typeof passageScores.sentences>;
const dialogueScores = maybe({ turns: [maybe({ turn_id: "", ...bestTake })] });

/**
 * Encoded, since an "&" or "#" in the id would cut the parameter short.
 */
const scoresOf = <Scores>(family: string, draftId: string) =>
  voiceApiFetch<Scores>(`/practice/${family}/scores?draft_id=${encodeURIComponent(draftId)}`);

/** The best take of each sentence of a passage. */
export const passageScoresQuery = (draftId: string) =>
  queryOptions({
    queryKey: ["custom-passage-scores", draftId],
    queryFn: async () => {
      const reply = await scoresOf<typeof passageScores>("custom-passage", draftId);
      // A query function must not resolve to undefined, so a reply without sentences becomes an
      // empty list.
      return readLike(reply, passageScores)?.sentences ?? [];
    },
  });

const post = <Reply>(call: string, json: object) =>
  voiceApiFetch<Reply>(`/practice/custom-dialogue/${call}`, { method: "POST", json });

interface CustomDialogueRun {
  /** The same for each attempt at the same start. */
  requestId: string;
  draftId: string;
  learnerRoleKey?: string;
  practiceStyle?: "follow_along";
}

export const issueCustomDialogueRun = (run: CustomDialogueRun): Promise<DialogueRun> =>
  post("run", {
    request_id: run.requestId,
    draft_id: run.draftId,
    learner_role_key: run.learnerRoleKey,
    practice_style: run.practiceStyle,
  });

/** What the lines of a dialogue of the learner's own need, in whichever way it is practised. */
export const customDialogueLines = {
  // The token comes with each call and none is kept here, so one object can serve every run.
  getScript: async ({ runToken }: { runToken: string }) =>
    readDialogueScript(await post("dialogue-script", { run_token: runToken })),
  fetchReferenceAudio: async (line: { runToken: string; sentenceRef: string }) =>
    withPlayableAudio(
      await post<ReferenceAudio>("reference-audio", {
        run_token: line.runToken,
        sentence_ref: line.sentenceRef,
      }),
    ),
  createRound: createCustomDialogueRound,
};

export const customFollowAlongClient = (draftId: string): FollowAlongClient => ({
  ...customDialogueLines,
  issueRun: ({ requestId }) =>
    issueCustomDialogueRun({ requestId, draftId, practiceStyle: "follow_along" }),
  // A history that can't be read becomes an empty object, which simply has no earlier takes.
  getHistory: async () =>
    readLike(await scoresOf<DialogueHistory>("custom-dialogue", draftId), dialogueScores) ?? {},
});
