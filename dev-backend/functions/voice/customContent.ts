import { flag, fields, list, text } from "../../readers";
import { Refusal } from "../../refusal";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";
import { PASSAGE_LINES, SCENES, SPEAKERS } from "./customTexts";
import { bookVoicePoints } from "./wallet";

interface Requirement {
  id: string;
  version: number;
  requirement_json: {
    topic: string;
    content_mode: "dialogue" | "passage";
    situation: string;
    conversation_roles: readonly string[];
  };
  open_questions_json: string[];
}

interface Project {
  id: string;
  user_id: string;
  title: string;
  status: string;
  content_mode: "dialogue" | "passage" | null;
  requirement: Requirement | null;
  subscenes: (ReturnType<typeof subscene> & { selected: boolean })[];
  dialogues: ReturnType<typeof dialogueDraft>[];
  passages: ReturnType<typeof passageDraft>[];
}

const DIALOGUE_JOB_MS = 1000;
/** Of a sound made by `audio.ts`. */
const NOTE_MS = 250;

const subscene = (world: World, index: number) => {
  const { title_en, title_zh, description_zh } = SCENES[index]!;
  return {
    id: world.newId("subscene"),
    local_key: `s${index}`,
    title_en,
    title_zh,
    description_zh,
  };
};

function dialogueDraft(world: World, sceneKey: string) {
  const { title_en, title_zh, lines } = SCENES[Number(sceneKey.slice(1))]!;
  return {
    id: world.newId("dialogue"),
    created_at: new Date().toISOString(),
    title_en,
    title_zh,
    turns: lines.map(([text_en, text_zh], index) => ({
      id: world.newId("turn"),
      speaker_role: SPEAKERS[index % SPEAKERS.length],
      text_en,
      text_zh,
    })),
  };
}

const passageDraft = (world: World, isLong: boolean) => ({
  id: world.newId("passage"),
  created_at: new Date().toISOString(),
  status: "ready",
  title_en: "Moving day",
  title_zh: "搬家那天",
  audio_url: "",
  sentences: PASSAGE_LINES.slice(0, isLong ? undefined : 7).map(([text_en, text_zh], index) => ({
    id: world.newId("sentence"),
    global_ordinal: index + 1,
    text_en,
    text_zh,
    spoken_text: text_en,
    start_ms: null as number | null,
    end_ms: null as number | null,
  })),
});

const projects = worldState(() => new Map<string, Project>());

function projectOf({ project_id }: Payload, { world, requireUser }: Context): Project {
  const user = requireUser();
  const project = projects(world).get(text(project_id));
  if (project?.user_id !== user.id) throw new Refusal(404, { error: "project_not_found" });
  return project;
}

/** All that was written for the learner. */
export function draftsOf({ world, requireUser }: Context) {
  const user = requireUser();
  const own = [...projects(world).values()].filter(({ user_id }) => user_id === user.id);
  return {
    dialogues: own.flatMap(({ dialogues }) => dialogues),
    passages: own.flatMap(({ passages }) => passages),
  };
}

/** Steps come in order, and none is taken twice. */
function expectStatus(project: Project, ...allowed: string[]): void {
  if (allowed.includes(project.status)) return;
  throw new Refusal(409, { error: "wrong_step", error_code: "WRONG_STEP", status: project.status });
}

export const customContentFunctions: FunctionTable = {
  customContentProjectService: byAction({
    bootstrap: (_, { requireUser }) => {
      requireUser();
      return {};
    },

    create_project: ({ title }, { world, requireUser }) => {
      const project: Project = {
        id: world.newId("project"),
        user_id: requireUser().id,
        title: text(title),
        status: "collecting_request",
        content_mode: null,
        requirement: null,
        subscenes: [],
        dialogues: [],
        passages: [],
      };
      projects(world).set(project.id, project);
      return { project: { id: project.id, status: project.status } };
    },

    get_project: (payload, context) => {
      const { id, status, title, content_mode, requirement, subscenes } = projectOf(
        payload,
        context,
      );
      return {
        project: { id, status, title, content_mode },
        requirements: requirement ? [requirement] : [],
        subscenes,
      };
    },

    plan_requirement: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "collecting_request", "requirement_ready");
      const message = text(payload.message);
      const content_mode = /passage|短文|文章/i.test(message) ? "passage" : "dialogue";
      project.requirement = {
        id: project.requirement?.id ?? context.world.newId("requirement"),
        version: (project.requirement?.version ?? 0) + 1,
        requirement_json: {
          topic: message,
          content_mode,
          situation: content_mode === "passage" ? "周末，一家人搬进新房子" : "在店里和店员商量",
          conversation_roles: content_mode === "passage" ? [] : SPEAKERS,
        },
        open_questions_json: message.length < 8 ? ["对话发生在哪里？", "你想练得多难？"] : [],
      };
      Object.assign(project, { content_mode, status: "requirement_ready" });
      return { requirement: project.requirement };
    },

    confirm_requirement: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "requirement_ready");
      project.status = "requirement_confirmed";
      return {};
    },

    generate_subscenes: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "requirement_confirmed");
      const balance = bookVoicePoints(context, 1);
      project.subscenes = SCENES.map((_, index) => ({
        ...subscene(context.world, index),
        selected: true,
      }));
      project.status = "subscenes_ready";
      return balance;
    },

    save_subscene_selection: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "subscenes_ready", "subscenes_confirmed", "dialogue_counts_confirmed");
      for (const selection of list(payload.selections).map(fields)) {
        const found = project.subscenes.find(({ id }) => id === selection.subscene_id);
        if (found) found.selected = flag(selection.selected);
      }
      project.status = "subscenes_confirmed";
      return {};
    },

    confirm_generation_plan: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "subscenes_confirmed");
      project.status = "dialogue_counts_confirmed";
      return {};
    },

    start_dialogue_generation: (payload, context) => {
      expectStatus(projectOf(payload, context), "dialogue_counts_confirmed");
      return { job: { id: context.world.newId("job") } };
    },

    run_dialogue_job: async (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "dialogue_counts_confirmed");
      const balance = bookVoicePoints(context, 2);
      await new Promise((resolve) => setTimeout(resolve, DIALOGUE_JOB_MS));
      const chosen = project.subscenes.filter(({ selected }) => selected);
      project.dialogues = chosen.map(({ local_key }) => dialogueDraft(context.world, local_key));
      project.status = "dialogues_ready";
      return balance;
    },

    generate_passage: (payload, context) => {
      const project = projectOf(payload, context);
      expectStatus(project, "requirement_confirmed", "passage_ready");
      const balance = bookVoicePoints(context, 1);
      for (const draft of project.passages) draft.status = "discarded";
      const isLong = /long|长/i.test(project.requirement?.requirement_json.topic ?? "");
      project.passages.push(passageDraft(context.world, isLong));
      project.status = "passage_ready";
      return balance;
    },

    select_passage_draft: (payload, context) => {
      projectOf(payload, context);
      return {};
    },

    generate_passage_audio: (payload, context) => {
      const draft = projectOf(payload, context).passages.find(({ id }) => id === payload.draft_id);
      if (!draft) throw new Refusal(404, { error: "draft_not_found" });
      const balance = bookVoicePoints(context, 2);
      const notes = draft.sentences.length * 2;
      const tune = draft.id.replace(/\D/g, "").padStart(16, "0");
      draft.audio_url = `/api/audio/speech.${tune}-${notes}-1.wav`;
      draft.sentences.forEach((sentence, index) => {
        sentence.start_ms = index * 2 * NOTE_MS;
        sentence.end_ms = (index + 1) * 2 * NOTE_MS;
      });
      return balance;
    },

    list_dialogue_drafts: (payload, context) => ({
      drafts: projectOf(payload, context).dialogues,
    }),
    list_passage_drafts: (payload, context) => ({ drafts: projectOf(payload, context).passages }),

    list_library: ({ limit }, { world, requireUser }) => {
      const user = requireUser();
      const own = [...projects(world).values()].filter(({ user_id }) => user_id === user.id);
      const items = own.flatMap((project) =>
        [...project.dialogues, ...project.passages].map(({ id, created_at, title_zh }) => ({
          id,
          project_id: project.id,
          created_at,
          content_mode: project.content_mode,
          title: title_zh,
          project_topic: project.requirement?.requirement_json.topic,
          project_title: project.title,
        })),
      );
      return { items: items.slice(0, Number(limit) || undefined) };
    },
  }),
};
