import type { QueryClient } from "@tanstack/react-query";
import { unhurriedWrite } from "@/api/write";
import { newRequestId } from "@/platform/ids";
import { askBeforeUnload } from "@/ui/useLeaveGuard";
import {
  callCustomContentProjectService,
  customContentBootstrapQuery,
  customContentProjectQuery,
  EDITABLE_REQUIREMENT_STATUSES,
  isDiscarded,
  listDialogueDrafts,
  listPassageDrafts,
  SUBSCENE_STATUSES,
  type ContentRequirement,
} from "./customContent";
import { voiceWalletQuery } from "./wallet";

export const CONTENT_STEPS = ["custom-content-step"] as const;
export type ContentStep = "plan" | "confirm" | "write" | "voice";

/** What is there now. A lost reply or a second window may have left the screen behind. */
const readNow = (client: QueryClient, projectId: string) =>
  client.fetchQuery({ ...customContentProjectQuery(projectId), staleTime: 0 });

type ProjectNow = Awaited<ReturnType<typeof readNow>>;

/** Whether there is something to go on with, which need not be written and paid for again. */
async function hasContent({ project: { id, status }, subscenes }: ProjectNow): Promise<boolean> {
  if (status === "dialogues_ready") return (await listDialogueDrafts(id)).length > 0;
  if (status === "passage_ready") return !(await listPassageDrafts(id)).every(isDiscarded);
  return SUBSCENE_STATUSES.includes(status) && subscenes.length > 0;
}

const staleContent = () => [
  customContentBootstrapQuery().queryKey,
  ["custom-content-project"],
  ["custom-content-dialogue-drafts"],
  ["custom-content-passages"],
  ["custom-content", "library"],
  voiceWalletQuery().queryKey,
];

/**
 * A step of a project, by which a page that comes later can tell that it is still being taken. One that
 * was loaded anew cannot, and would have the learner pay for it twice.
 */
const step = <Input extends { projectId: string }>(
  name: ContentStep,
  send: (input: Input, client: QueryClient) => Promise<unknown>,
) => {
  const take = (input: Input, client: QueryClient) => {
    const stopAsking = askBeforeUnload();
    return send(input, client).finally(stopAsking);
  };
  return { ...unhurriedWrite(take, staleContent), mutationKey: [...CONTENT_STEPS, name] };
};

interface Plan {
  /** Empty for the first message, which begins a project. */
  projectId: string;
  message: string;
}

/** `onCreated` gets the id of a new project, which stays even when the message then fails. */
export const planWrite = (title: string, onCreated: (projectId: string) => void) =>
  step("plan", async (plan: Plan) => {
    if (!plan.projectId) {
      const example = { project: { id: "" } };
      const { project } = await callCustomContentProjectService(
        "create_project",
        { title },
        example,
      );
      if (!project?.id) throw new Error("Local API has made no project");
      // From here on it is a step of this project, also for a page that comes later.
      plan.projectId = project.id;
      onCreated(project.id);
    }
    await callCustomContentProjectService("plan_requirement", {
      project_id: plan.projectId,
      message: plan.message,
      request_id: newRequestId(),
    });
  });

interface Confirmation {
  projectId: string;
  requirement: ContentRequirement | undefined;
}

/** Takes the requirement as it is and has the passage or the subscenes written; also after a failure. */
export const confirmationWrite = () =>
  step("confirm", async ({ projectId, requirement }: Confirmation, client) => {
    const now = await readNow(client, projectId);
    const fields = { project_id: projectId };
    if (EDITABLE_REQUIREMENT_STATUSES.includes(now.project.status)) {
      const requirement_id = requirement?.id;
      await callCustomContentProjectService("confirm_requirement", { ...fields, requirement_id });
    } else if (await hasContent(now)) {
      return;
    }
    const isPassage = requirement?.requirement_json?.content_mode === "passage";
    const action = isPassage ? "generate_passage" : "generate_subscenes";
    await callCustomContentProjectService(action, { ...fields, request_id: newRequestId() });
  });

interface Selection {
  projectId: string;
  subscenes: readonly { id: string; selected: boolean }[];
}

/** Has a dialogue written for each selected subscene. */
export const dialoguesWrite = () =>
  step("write", async ({ projectId, subscenes }: Selection, client) => {
    const now = await readNow(client, projectId);
    if (now.project.status === "dialogues_ready" && (await hasContent(now))) return;
    const fields = { project_id: projectId };
    await callCustomContentProjectService("save_subscene_selection", {
      ...fields,
      selections: subscenes.map(({ id, selected }) => ({
        subscene_id: id,
        selected,
        dialogue_count: 1,
      })),
    });
    await callCustomContentProjectService("confirm_generation_plan", fields);
    const { job } = await callCustomContentProjectService(
      "start_dialogue_generation",
      { ...fields, request_id: newRequestId() },
      { job: { id: "" } },
    );
    await callCustomContentProjectService("run_dialogue_job", { ...fields, job_id: job?.id });
  });

interface Voicing {
  projectId: string;
  draftId: string;
}

export const voicingWrite = () =>
  step("voice", async ({ projectId, draftId }: Voicing) => {
    const drafts = await listPassageDrafts(projectId);
    if (drafts.some(({ id, audio_url }) => id === draftId && audio_url)) return;
    const fields = { project_id: projectId, draft_id: draftId };
    await callCustomContentProjectService("select_passage_draft", { ...fields, selected: true });
    await callCustomContentProjectService("generate_passage_audio", fields);
  });
