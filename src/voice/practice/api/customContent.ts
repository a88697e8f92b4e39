import { queryOptions } from "@tanstack/react-query";
import { queryKeys } from "@/api/queryKeys";
import { isRecord, maybe } from "@/api/readLike";
import { callForContent, refuseFailure, unwrapServiceReply } from "@/api/serviceReply";
import { resolvePlayableAudioUrl } from "@/platform/resolvePlayableAudioUrl";

/** "dialogue" or "passage" in `content_mode`. */
const project = { id: "", status: "", ...maybe({ content_mode: "" }) };

const requirement = {
  id: "",
  ...maybe({
    version: "",
    requirement_json: maybe({
      topic: "",
      content_mode: "",
      situation: "",
      conversation_roles: [""],
    }),
    /** What the backend would like to know as well. */
    open_questions_json: [""],
  }),
};
export type ContentRequirement = typeof requirement;

const subscene = {
  id: "",
  ...maybe({ local_key: "", title_zh: "", title_en: "", description_zh: "" }),
};
export type Subscene = typeof subscene;

const turn = { id: "", ...maybe({ speaker_role: "", text_en: "", text_zh: "" }) };
const dialogueDraft = {
  id: "",
  ...maybe({ title_zh: "", title_en: "", turns: [turn] }),
};
export type DialogueDraft = typeof dialogueDraft;

const sentence = {
  id: "",
  ...maybe({
    global_ordinal: 0,
    text_en: "",
    text_zh: "",
    spoken_text: "",
    /** Where the sentence stands in the passage's recording. */
    start_ms: 0,
    end_ms: 0,
  }),
};
export type PassageSentence = typeof sentence;

const passageDraft = {
  id: "",
  ...maybe({
    /** "discarded": a newer draft has taken its place. */
    status: "",
    title_zh: "",
    title_en: "",
    /** Empty until it is voiced. */
    audio_url: "",
    sentences: [sentence],
  }),
};
export type PassageDraft = typeof passageDraft;

/** Drafts are read in Chinese lists, whatever the language of the screens. */
export const draftTitle = ({ title_zh, title_en }: Pick<DialogueDraft, "title_zh" | "title_en">) =>
  title_zh || title_en || "";

const libraryItem = {
  project_id: "",
  ...maybe({
    created_at: "",
    content_mode: "",
    title: "",
    project_topic: "",
    scene: "",
    project_title: "",
  }),
};
export type LibraryItem = typeof libraryItem;

const SERVICE = "customContentProjectService";

/** Unlike the others it may also put its answer, or its refusal, into a `result` of its own. */
export async function callCustomContentProjectService<T extends object>(
  action: string,
  fields: Record<string, unknown> = {},
  example?: T,
): Promise<Partial<T>> {
  const content = await callForContent(SERVICE, { action, ...fields });
  const isWrapped = isRecord(content) && isRecord(content.result);
  const data = isWrapped ? refuseFailure(content.result, SERVICE) : content;
  return unwrapServiceReply({ data }, example);
}

export const customContentBootstrapQuery = () =>
  queryOptions({
    queryKey: ["custom-content-bootstrap"],
    queryFn: () => callCustomContentProjectService("bootstrap"),
  });

export const customContentProjectQuery = (id: string) =>
  queryOptions({
    queryKey: queryKeys.customContentProject(id),
    queryFn: async () => {
      const reply = await callCustomContentProjectService(
        "get_project",
        { project_id: id },
        { project, requirements: [requirement], subscenes: [subscene] },
      );
      // An empty place would be taken for a new project, and what is typed there would be lost.
      if (!reply.project?.id) throw new Error("Local API has no such project");
      return {
        project: reply.project,
        requirement: reply.requirements?.[0],
        subscenes: reply.subscenes ?? [],
      };
    },
  });

export async function listDialogueDrafts(projectId: string): Promise<DialogueDraft[]> {
  const reply = await callCustomContentProjectService(
    "list_dialogue_drafts",
    { project_id: projectId },
    { drafts: [dialogueDraft] },
  );
  return reply.drafts ?? [];
}

export const dialogueDraftsQuery = (projectId: string) =>
  queryOptions({
    queryKey: queryKeys.customContentDialogueDrafts(projectId),
    queryFn: () => listDialogueDrafts(projectId),
  });

export async function listPassageDrafts(projectId: string): Promise<PassageDraft[]> {
  const reply = await callCustomContentProjectService(
    "list_passage_drafts",
    { project_id: projectId },
    { drafts: [passageDraft] },
  );
  return (reply.drafts ?? []).map((draft) => ({
    ...draft,
    audio_url: resolvePlayableAudioUrl(draft.audio_url),
  }));
}

export const passageDraftsQuery = (projectId: string) =>
  queryOptions({
    queryKey: queryKeys.customContentPassages(projectId),
    queryFn: () => listPassageDrafts(projectId),
  });

/** The newest pieces alone could leave out whole projects. */
const LIBRARY_LIMIT = 200;

async function listCustomContentLibrary(): Promise<LibraryItem[]> {
  const reply = await callCustomContentProjectService(
    "list_library",
    { limit: LIBRARY_LIMIT },
    { items: [libraryItem] },
  );
  return reply.items ?? [];
}

export const customContentLibraryQuery = () =>
  queryOptions({
    queryKey: queryKeys.customContentLibrary(),
    queryFn: listCustomContentLibrary,
  });

/** While a project has one of these, its requirement can still be revised. */
export const EDITABLE_REQUIREMENT_STATUSES: readonly string[] = [
  "collecting_request",
  "clarifying_requirement",
  "requirement_ready",
];

/** In these, subscenes wait for the learner's selection. */
export const SUBSCENE_STATUSES: readonly string[] = [
  "subscenes_ready",
  "subscenes_confirmed",
  "dialogue_counts_confirmed",
];

export const isDiscarded = ({ status }: PassageDraft) => status === "discarded";
