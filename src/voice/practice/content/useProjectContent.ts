import { useMutationState, useQuery } from "@tanstack/react-query";
import {
  customContentBootstrapQuery,
  customContentProjectQuery,
  dialogueDraftsQuery,
  EDITABLE_REQUIREMENT_STATUSES,
  isDiscarded,
  passageDraftsQuery,
  SUBSCENE_STATUSES,
} from "../api/customContent";
import { CONTENT_STEPS, type ContentStep } from "../api/customContentSteps";

/** All that the backend has of a project, and what is being done with it. */
export function useProjectContent(projectId: string, active: boolean) {
  const isOpen = active && projectId !== "";
  const bootstrap = useQuery({ ...customContentBootstrapQuery(), enabled: active });
  const current = useQuery({ ...customContentProjectQuery(projectId), enabled: isOpen });
  const { project, requirement, subscenes = [] } = current.data ?? {};
  const status = project?.status ?? "";
  const dialogueDrafts = useQuery({
    ...dialogueDraftsQuery(projectId),
    enabled: isOpen && status === "dialogues_ready",
  });
  const passageDrafts = useQuery({
    ...passageDraftsQuery(projectId),
    enabled: isOpen && status === "passage_ready",
  });
  const steps = useMutationState({
    filters: { mutationKey: CONTENT_STEPS, status: "pending" },
    select: ({ options, state }) => ({
      name: options.mutationKey?.at(-1) as ContentStep,
      projectId: (state.variables as { projectId: string }).projectId,
    }),
  });

  const dialogues = status === "dialogues_ready" ? (dialogueDrafts.data ?? []) : [];
  const passage = passageDrafts.data?.find((draft) => !isDiscarded(draft));
  const locked = Boolean(project) && !EDITABLE_REQUIREMENT_STATUSES.includes(status);
  const choosing = subscenes.length > 0 && SUBSCENE_STATUSES.includes(status);
  // One that can still be revised is of no use as it was: something else may have been understood since.
  const isLost = isOpen && current.isError && !locked;
  return {
    status,
    requirement,
    subscenes,
    dialogues,
    passage,
    locked,
    choosing,
    isLoading:
      (active && (bootstrap.isPending || (isOpen && current.isPending))) ||
      (isLost && current.isFetching) ||
      dialogueDrafts.isLoading ||
      passageDrafts.isLoading,
    /** What is typed before one knows how far the project is would be lost. */
    isKnown: projectId === "" || Boolean(project),
    isLost,
    /** Past the requirement, with nothing to show and nothing under way. */
    isStalled:
      locked &&
      !choosing &&
      dialogues.length === 0 &&
      !passage &&
      ![current, dialogueDrafts, passageDrafts].some(({ isFetching }) => isFetching),
    /** Also when it was begun on an earlier visit to the page. */
    step: projectId ? steps.find((running) => running.projectId === projectId)?.name : undefined,
    readAgain: () => void current.refetch(),
  };
}

export type ProjectContent = ReturnType<typeof useProjectContent>;
