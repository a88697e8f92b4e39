import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { RequestError } from "@/api/request";
import { unhurriedWrite } from "@/api/write";
import { newRequestId } from "@/platform/ids";
import type { DialogueHistory, FollowAlongClient, ScriptTurn } from "../api/dialogues";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { metricScore } from "../assessment/scores";
import { assessTake } from "./assessTake";
import type { ReadingLine } from "./readingLine";
import type { LineTake } from "./useReading";

/** The best take of each line, by its turn. */
type BestTakes = Readonly<Record<string, { assessment: PronunciationAssessment; score: number }>>;

const bestTakesOf = ({ turns }: DialogueHistory): BestTakes =>
  Object.fromEntries(
    (turns ?? []).flatMap(({ turn_id, assessment, score }) =>
      turn_id && assessment ? [[turn_id, { assessment, score: score ?? 0 }]] : [],
    ),
  );

/** The newer of two equal takes stays. */
export function withTake(
  bests: BestTakes,
  turnId: string,
  assessment: PronunciationAssessment,
): BestTakes {
  const score = metricScore(assessment, "pronunciation") ?? 0;
  const isBest = score >= (bests[turnId]?.score ?? 0);
  return isBest ? { ...bests, [turnId]: { assessment, score } } : bests;
}

export interface FollowAlongRun {
  runToken: string;
  title: string;
  turns: readonly ScriptTurn[];
  bests: BestTakes;
}

const RUNS = ["follow-along-run"];
const HISTORY_DEADLINE_MS = 8000;

/** One visit to a dialogue. Asked for again with the same id, it is the same run. */
export const followAlongRunQuery = (client: FollowAlongClient, requestId: string) =>
  queryOptions({
    queryKey: [...RUNS, requestId],
    queryFn: async (): Promise<FollowAlongRun> => {
      // One can read without the earlier scores, and need not wait long for them.
      const scores = withDeadline(client.getHistory(), HISTORY_DEADLINE_MS);
      const history = scores.catch((): DialogueHistory => ({}));
      const run = await client.issueRun({ requestId });
      // Without a message, so that the screen words it.
      if (!run?.run_token) throw new RequestError("", 200, run, "RUN_RESPONSE_INVALID");
      const { draft, dialogues } = await client.getScript({ runToken: run.run_token });
      return {
        runToken: run.run_token,
        title: draft?.title_zh || draft?.title_en || "",
        turns: dialogues?.[0]?.turns ?? [],
        bests: bestTakesOf(await history),
      };
    },
    staleTime: Infinity,
  });

export interface TurnLine extends ReadingLine {
  turn: ScriptTurn;
}

export const turnLines = (turns: readonly ScriptTurn[], bests: BestTakes): TurnLine[] =>
  turns.map((turn, index) => ({
    // Not its sentence, which may come twice.
    id: turn.turn_id,
    turn,
    position: index + 1,
    primary: turn.text ?? "",
    secondary: turn.translation_cn,
    speaker: turn.speaker_role,
    spokenText: turn.spoken_text,
    assessment: bests[turn.turn_id]?.assessment,
    best: bests[turn.turn_id]?.score ?? 0,
  }));

/** Keeps the score with each run: the learner may have left the one that was read and begun another. */
export const turnTakeWrite = (client: FollowAlongClient, runToken: string) =>
  unhurriedWrite(async ({ line, recording }: LineTake<TurnLine>, queries) => {
    const { turn_id: turnId, sentence_id: sentenceId, sentence_ref: sentenceRef, text } = line.turn;
    const round = { runToken, turnId, sentenceId, sentenceRef, captureId: newRequestId() };
    const assessment = await assessTake(() => client.createRound(round), recording);
    // The turns of another dialogue may have the same ids.
    const hasLine = ({ turns }: FollowAlongRun) =>
      turns.some((turn) => turn.turn_id === turnId && turn.text === text);
    queries.setQueriesData<FollowAlongRun>({ queryKey: RUNS }, (run) =>
      run && hasLine(run) ? { ...run, bests: withTake(run.bests, turnId, assessment) } : run,
    );
    return assessment;
  });

/** The model voice of a line. It may cost points, so it is asked for once. */
export const turnAudioQuery = (client: FollowAlongClient, runToken: string, sentenceRef: string) =>
  queryOptions({
    queryKey: ["follow-along-audio", runToken, sentenceRef],
    queryFn: async () => {
      const { audio_url } = await client.fetchReferenceAudio({ runToken, sentenceRef });
      if (!audio_url) throw new Error("");
      return audio_url;
    },
    staleTime: Infinity,
    retry: false,
  });
