/*
 * Posts a system message when a project has a new requirement version or reaches a new stage. A
 * ref remembers what was last said, so rerun effects stay silent, and changing it causes no
 * render. The returned function resets that memory and has to be called before another project is
 * shown, or an equal stage there would go unannounced.
 */
import { useEffect, useRef, useState } from "react";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import type { PostMessage } from "../chat/chatTypes";
import { describeRequirement } from "./describeRequirement";
import type { ProjectContent } from "./useProjectContent";

export type ContentStage = "subscenes" | "generated" | "passage_made" | "passage_ready";

function contentStage({
  status,
  subscenes,
  passage,
}: Pick<ProjectContent, "status" | "subscenes" | "passage">): ContentStage | "" {
  // A passage comes first, since its progress is told by its audio and not by the project status.
  if (passage) return passage.audio_url ? "passage_ready" : "passage_made";
  if (status === "dialogues_ready") return "generated";
  return subscenes.length > 0 ? "subscenes" : "";
}

const stageText = (stage: ContentStage, count: number, t: Translate) =>
  ({
    subscenes: t("chat.custom.stage.subscenes", { count }),
    generated: t("chat.custom.stage.generated"),
    passage_made: t("chat.custom.stage.passageMade"),
    passage_ready: t("chat.custom.stage.passageReady"),
  })[stage];

const NOTHING_SAID = { requirement: "", stage: "", isFromLibrary: false };

/** Says what has been understood and made, each thing once, however often effects run. */
export function useAnnouncements(content: ProjectContent, post: PostMessage) {
  const { t } = useI18n();
  const said = useRef(NOTHING_SAID);
  /** The same project may be opened again, with nothing new about it. */
  const [visit, setVisit] = useState(0);
  const { requirement, subscenes } = content;
  const stage = contentStage(content);
  const count = subscenes.length;

  useEffect(() => {
    const version = requirement ? `${requirement.id} ${requirement.version}` : "";
    if (!requirement || version === said.current.requirement) return;
    // The version is recorded before the library check, so a skipped summary counts as said and
    // does not turn up later.
    said.current = { ...said.current, requirement: version };
    if (said.current.isFromLibrary) return;
    post("system", describeRequirement(requirement, t));
    const questions = requirement.open_questions_json?.filter(Boolean).join("；");
    if (questions) post("system", t("chat.custom.openQuestions", { questions }));
  }, [requirement, post, t, visit]);

  // This effect has to stay below the one above. Effects run in order, and this one clears
  // isFromLibrary; when requirement and stage arrive together, the summary would otherwise be
  // posted for a library project.
  useEffect(() => {
    if (!stage || stage === said.current.stage) return;
    const { isFromLibrary } = said.current;
    said.current = { ...said.current, stage, isFromLibrary: false };
    post("system", isFromLibrary ? t("chat.custom.practicePrompt") : stageText(stage, count, t));
  }, [stage, count, post, t, visit]);

  /** Before another project, or none. One from the library needs no summary. */
  return (isFromLibrary: boolean) => {
    said.current = { ...NOTHING_SAID, isFromLibrary };
    // Changing the ref reruns nothing. The new visit number does, even when the same project is
    // opened again with unchanged content.
    setVisit((visits) => visits + 1);
  };
}
