/*
 * Covers the scene side of dialogue practice: the catalogue of packs, the preview of a situation,
 * and the runs in which a situation is played. Packs and previews are offered as query options,
 * while the two clients bind a fixed place to the calls of a run. Both clients share the same line
 * calls, which are keyed by a run token and not by pack and situation, so a run has to be issued
 * before its script or sounds can be asked for.
 */
import { queryOptions } from "@tanstack/react-query";
import { queryKeys } from "@/api/queryKeys";
import { maybe, readLike } from "@/api/readLike";
import {
  readDialogueScript,
  readSituationPreview,
  type DialogueRun,
  type FollowAlongClient,
  type ImmersiveDialogueClient,
} from "./dialogues";
import { createSceneDialogueRound, type ReferenceAudio } from "./rounds";
import { voiceApiFetch, withPlayableAudio } from "./voiceClient";

/**
 * Serves twice: as the pattern handed to `readLike` and as the source of the exported type. A
 * field added here reaches both.
 */
const sceneSituation = { id: "", ...maybe({ title_en: "", title_zh: "" }) };
export type SceneSituation = typeof sceneSituation;

const scenePack = {
  id: "",
  ...maybe({ title_en: "", title_zh: "", situations: [sceneSituation] }),
};
export type ScenePack = typeof scenePack & { locked?: boolean | null };

/** A situation of a pack. `preview` also finds what is not published yet, for administrators. */
interface ScenePlace {
  packId: string;
  situationId: string;
  preview?: boolean;
}

/**
 * `Reply` is only the caller's word for the shape; nothing is checked here.
 */
const post = <Reply>(path: string, json: object) =>
  voiceApiFetch<Reply>(`/practice/scene/${path}`, { method: "POST", json });

async function fetchScenePacks(): Promise<ScenePack[]> {
  const reply = await voiceApiFetch<{ packs?: unknown } | null>("/practice/scene/packs");
  // Where `readLike` finds nothing, the list is empty, so screens always get an array. A failed
  // request still rejects.
  return (readLike(reply?.packs, [scenePack]) ?? []) as ScenePack[];
}

export const scenePacksQuery = () =>
  queryOptions({ queryKey: queryKeys.sceneCatalog(), queryFn: fetchScenePacks });

const fetchSituationPreview = async ({ packId, situationId, preview = false }: ScenePlace) =>
  readSituationPreview(
    await post("situation-preview", { pack_id: packId, situation_id: situationId, preview }),
  );

/**
 * Leaves `preview` at its default of false. The key holds only the pack and the situation, so an
 * administrator's preview fetched under it would share the cache entry with the published one.
 */
export const situationPreviewQuery = (packId: string, situationId: string) =>
  queryOptions({
    queryKey: queryKeys.sceneSituationPreview(packId, situationId),
    queryFn: () => fetchSituationPreview({ packId, situationId }),
  });

interface SceneRunRequest extends ScenePlace {
  /** The same for each attempt at the same start. */
  requestId: string;
  learnerRoleKey?: string;
  practiceStyle?: "follow_along";
}

/**
 * A missing role is sent as null, while the practice style stays undefined unless the run is a
 * follow-along.
 */
const issueSceneRun = ({ preview = false, ...run }: SceneRunRequest): Promise<DialogueRun> =>
  post("run", {
    request_id: run.requestId,
    pack_id: run.packId,
    mode: "dialogue",
    situation_id: run.situationId,
    learner_role_key: run.learnerRoleKey ?? null,
    practice_style: run.practiceStyle,
    preview,
  });

/** What the lines of a scene need, in whichever way it is played. */
const sceneLines = {
  getScript: async ({ runToken }: { runToken: string }) =>
    readDialogueScript(await post("dialogue-script", { run_token: runToken })),
  // The address in the reply goes through `withPlayableAudio`, so callers get a string even where
  // the service sent none.
  fetchReferenceAudio: async ({
    runToken,
    sentenceRef,
  }: {
    runToken: string;
    sentenceRef: string;
  }) =>
    withPlayableAudio(
      await post<ReferenceAudio>("reference-audio", {
        run_token: runToken,
        sentence_ref: sentenceRef,
      }),
    ),
  createRound: createSceneDialogueRound,
};

/** A scene to be read line by line. It remembers no earlier scores. */
export const sceneFollowAlongClient = (place: ScenePlace): FollowAlongClient => ({
  ...sceneLines,
  issueRun: ({ requestId }) =>
    issueSceneRun({ ...place, requestId, practiceStyle: "follow_along" }),
  // Answers at once and without a request.
  getHistory: () => Promise.resolve({ turns: [] }),
});

/** A scene to be played with one of its roles. */
export const sceneImmersiveClient = (place: ScenePlace): ImmersiveDialogueClient => ({
  ...sceneLines,
  getPreview: () => fetchSituationPreview(place),
  // `place` carries its `preview` flag into the run as well, so what was previewed can also be
  // played.
  issueRun: (run) => issueSceneRun({ ...place, ...run }),
});
